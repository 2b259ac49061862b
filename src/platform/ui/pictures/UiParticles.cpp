/*
 * Plays bursts of sprites without keeping any state per particle: Draw works out each place, size
 * and colour from the age of the burst. Play enters the object in a list shared by the whole run,
 * AdvanceAll walks that list once a frame to age the bursts and send their events, and Clear takes
 * an object out of it. Since drawing changes nothing, the events don't depend on it.
 */
#include "platform/ui/pictures/UiParticles.h"

#include "platform/core/Log.h"
#include "platform/core/RunState.h"
#include "platform/host/Clock.h"
#include "platform/scene/SceneObject.h"
#include "platform/ui/drawing/UiBatch.h"

#include <algorithm>
#include <utility>

namespace Platform {

namespace {

constexpr float GoldenAngle = 2.39996f; // successive turns by it never bunch up
constexpr float BurstShare = 0.35f; // of a life

struct PlayingParticles {
    std::vector<Link<UiParticles>> InOrderOfStart; // those that have stopped leave a gap until the next frame
};

/// Evenly spread numbers from 0 to 1 that take nothing from the game's source of chance.
float Spread(int particle, int64_t seed)
{
    // The remainder keeps the sum small, so that a float still has digits left for the fraction:
    // particle 1 with seed 98 gives 2 * 0.618034 = 1.236, hence 0.236.
    return glm::fract(static_cast<float>(particle + seed % 97) * 0.618034f);
}

} // namespace

void UiParticles::Play()
{
    // Takes out the entry of a burst that still plays, so that the object is never listed twice.
    Clear();
    if (!IsWorking())
        return;
    _isPlaying = true;
    _hasArrived = false;
    _age = 0;
    _startFrame = FrameTime().Index;
    RunState<PlayingParticles>().InOrderOfStart.emplace_back(this);
}

void UiParticles::Clear()
{
    // The entry is set to null and not erased, because a handler may call this while AdvanceAll
    // walks the list by index.
    if (std::exchange(_isPlaying, false))
        std::ranges::replace(RunState<PlayingParticles>().InOrderOfStart, Link<UiParticles>(this), nullptr);
}

void UiParticles::Enabled()
{
    if (PlayWhenEnabled)
        Play();
}

void UiParticles::AdvanceAll()
{
    auto& playing = RunState<PlayingParticles>().InOrderOfStart;
    std::erase_if(playing, [](const Link<UiParticles>& particles) { return !particles; });
    // Handlers may call Play, which appends and can move the list's storage, so the size and the
    // entry are read anew at each step.
    for (size_t index = 0; index < playing.size(); ++index)
        if (UiParticles* particles = playing[index].Get())
            particles->Advance();
}

void UiParticles::Advance()
{
    // A burst keeps age 0 throughout its first frame, whether Play ran before or during
    // AdvanceAll.
    if (FrameTime().Index == _startFrame)
        return;
    _age += Unscaled ? FrameTime().Unscaled : FrameTime().Scaled;

    // Particle 0 is born at age 0, so it arrives at Life. The flag is set before the call, which
    // makes this one event per burst.
    if (Attractor && _age >= Life && !std::exchange(_hasArrived, true))
        Guarded("UiParticles.FirstArrived", [this] { FirstArrived.Call(); });
    // The handler above may have cleared or restarted the burst, hence the second look at the
    // flag. With the default values the last particle ends at 0.3 + 0.9 = 1.2 seconds.
    if (_isPlaying && _age >= BirthOf(Count - 1) + Life) {
        // Comes before the event, so that a handler can call Play and the new burst stays listed.
        Clear();
        Guarded("UiParticles.Stopped", [this] { Stopped.Call(); });
    }
}

float UiParticles::BirthOf(int particle) const
{
    return Count > 1 ? EmitSeconds * static_cast<float>(particle) / static_cast<float>(Count - 1) : 0;
}

void UiParticles::Draw(UiBatch& batch, const Rect&) const
{
    if (!_isPlaying || !_sprite)
        return;
    const Vec2 goal = Attractor ? Object().PointToLocal(Attractor->Object().Position()) : Vec3(0);

    for (int particle = Count - 1; particle >= 0; --particle) {
        const float lived = (_age - BirthOf(particle)) / Life;
        // Put as a negation so that a NaN, as from 0 / 0 when Life is 0, is skipped too.
        if (!(lived > 0 && lived < 1))
            continue;

        const float chance = Spread(particle, _startFrame);
        const float angle = static_cast<float>(particle + _startFrame % 13) * GoldenAngle;
        // The square root spreads the particles evenly over the disc's area: with 8 of them and a
        // Scatter of 140, the distances run from 35 to about 136.
        const float reach = Scatter * std::sqrt((static_cast<float>(particle) + 0.5f) / static_cast<float>(Count));
        const float burst = 1 - std::pow(1 - Clamp01(Attractor ? lived / BurstShare : lived), 3.0f);
        // Stays 0 during the burst. At 0.675 of a life it is 0.5, and its square puts the particle
        // a quarter of the way to the goal.
        const float flight = Clamp01((lived - BurstShare) / (1 - BurstShare));
        Vec2 place = Vec2(std::cos(angle), std::sin(angle)) * reach * burst;

        Colour colour = ShownColour();
        if (Attractor)
            place = glm::mix(place, goal, flight * flight);
        else
            colour.A *= 1 - flight * flight;

        const float size = glm::mix(Size, EndSize, flight) * Clamp01(lived * 8);
        batch.UseSprite(*_sprite, colour);
        batch.AddTurnedQuad(
            place, _sprite->Size / _sprite->Size.x * size, Spin * (chance * 2 - 1) * lived, _sprite->Texels);
    }
}

} // namespace Platform
