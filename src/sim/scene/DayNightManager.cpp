/*
 * Turns the minute of the day into global shader values and a day or night state, and builds the
 * mask that keeps rooms lit at night. Lights and rooms register themselves in the shared `Sky`,
 * which needs no manager to exist. Entering the level builds the mask and shows the first minute;
 * before that, `LateUpdate` does nothing. Afterwards it rebuilds the mask when rooms have changed,
 * and shows a minute only when it differs from the last.
 */
#include "sim/scene/DayNightManager.h"

#include "app/analytics/AnalyticsManager.h"
#include "framework/utility/GameSettingsPrefs.h"
#include "platform/core/Log.h"
#include "platform/core/Numbers.h"
#include "platform/core/RunState.h"
#include "platform/graphics/Graphics.h"
#include "platform/graphics/PropertyValues.h"
#include "platform/graphics/Texture.h"
#include "platform/scene/BoxShape.h"
#include "platform/scene/SceneObject.h"
#include "sim/SimManager.h"

#include <algorithm>

namespace AppLogic {
namespace {

constexpr std::string_view SettingKey = "DayNightSettingType";

constexpr int Midnight = 0, Noon = 12 * 60, MinutesPerDay = 24 * 60;
// Both ends count as day: 4:48 is minute 288 and 19:12 is minute 1152, or 0.2 and 0.8 of the day.
constexpr int FirstMinuteOfDaylight = 4 * 60 + 48, LastMinuteOfDaylight = 19 * 60 + 12;

const PropertyId NightRatio = PropertyIdOf("_NightRatio");
const PropertyId NightRatioFX = PropertyIdOf("_NightRatioFX");
const PropertyId NightColor = PropertyIdOf("_NightColor");
const PropertyId MaskMap = PropertyIdOf("_MaskMap");
const PropertyId MaskHalfLength = PropertyIdOf("_MaskHalfLength");
const PropertyId MaskOffset = PropertyIdOf("_WorldPosOffset");

// The state behind the static methods. It doesn't own the lights and rooms, so each must
// unregister before it is destroyed.
struct Sky {
    Ref<DayNightManager> Current;
    DayNightState State = DayNightState::Undefined;
    std::vector<NightLightController*> NightLights;
    std::vector<const RoomLamplight*> Rooms;
    bool HaveRoomsChanged = false;
};

bool IsKnownSetting(int value)
{
    // This range test relies on the three settings being consecutive numbers.
    return value >= DayNightManager::FollowClock && value <= DayNightManager::AlwaysNight;
}

int MinuteOnTheClock()
{
    const SimManager& sim = SimManager::Instance();
    return sim.SimTimeHour() * 60 + sim.SimTimeMinute();
}

} // namespace

DayNightManager* DayNightManager::Current()
{
    return RunState<Sky>().Current.Get();
}

DayNightState DayNightManager::CurrentState()
{
    return RunState<Sky>().State;
}

void DayNightManager::RegisterNightLight(NightLightController& light)
{
    RunState<Sky>().NightLights.push_back(&light);
    // Lights are otherwise told only when the state changes, so a new one must get the current
    // state here. While the state is undefined, it is switched off.
    light.SetLightEnable(IsNight());
}

void DayNightManager::UnregisterNightLight(NightLightController& light)
{
    std::erase(RunState<Sky>().NightLights, &light);
}

void DayNightManager::UpdateAllNightLight()
{
    for (NightLightController* light : std::vector(RunState<Sky>().NightLights)) // a copy: a light may hold others
        light->SetLightEnable(IsNight());
}

void DayNightManager::RegisterRoom(const RoomLamplight& room)
{
    RunState<Sky>().Rooms.push_back(&room);
    // The rebuild waits for `LateUpdate`, so many rooms changing in one frame cost a single
    // rebuild.
    RunState<Sky>().HaveRoomsChanged = true;
}

void DayNightManager::UnregisterRoom(const RoomLamplight& room)
{
    std::erase(RunState<Sky>().Rooms, &room);
    RunState<Sky>().HaveRoomsChanged = true;
}

int DayNightManager::DayNightSettingType()
{
    return GameSettingsPrefs::GetInt(SettingKey, FollowClock);
}

void DayNightManager::SetDayNightSetting(int value)
{
    const int oldValue = DayNightSettingType();
    if (value == oldValue)
        return;
    if (!IsKnownSetting(value)) {
        Log::Error("DayNightSetting Out Of Range");
        return;
    }
    AnalyticsManager::OnDaySwitch(oldValue, value);
    GameSettingsPrefs::SetInt(SettingKey, value);
}

void DayNightManager::Created()
{
    RunState<Sky>().Current = this;
}

void DayNightManager::OnEnterGameLevelPost()
{
    PropertyValues& globals = Graphics::Current().Globals();
    globals.SetFloat(MaskHalfLength, maskHalfLength);
    globals.SetVector(MaskOffset, Vec4(WorldPosOffset, 0));
    SpreadLamplight();
    // This shows the clock's minute even under a fixed setting; the next `LateUpdate` replaces it
    // if the setting calls for another. It also sets `_shownMinute`, which lets `LateUpdate`
    // begin.
    ShowMinute(MinuteOnTheClock());
}

void DayNightManager::LateUpdate()
{
    if (!_shownMinute)
        return;
    if (RunState<Sky>().HaveRoomsChanged)
        SpreadLamplight();
    const int setting = DayNightSettingType();
    if (!IsKnownSetting(setting))
        return;
    // A fixed choice is just a minute that stands still, so it takes the same path as the clock.
    const int minute = setting == AlwaysDay ? Noon : setting == AlwaysNight ? Midnight : MinuteOnTheClock();
    if (minute != *_shownMinute)
        ShowMinute(minute);
}

void DayNightManager::ShowMinute(int minuteOfDay)
{
    _shownMinute = minuteOfDay;
    // Noon gives 720 / 1440 = 0.5. Without the cast, the integer division would give 0 all day.
    const float timeOfDay = static_cast<float>(minuteOfDay) / MinutesPerDay;
    PropertyValues& globals = Graphics::Current().Globals();
    globals.SetColour(NightColor, EvaluateColor(timeOfDay));
    globals.SetFloat(NightRatio, nightRatioCurve.Evaluate(timeOfDay));
    globals.SetFloat(NightRatioFX, timeOfDay);

    const bool isNight = minuteOfDay < FirstMinuteOfDaylight || minuteOfDay > LastMinuteOfDaylight;
    const DayNightState state = isNight ? DayNightState::Night : DayNightState::Day;
    // The new state must be stored before the lights are told, because they are set from
    // `IsNight()`. Coming from the undefined state counts as a change too.
    if (std::exchange(RunState<Sky>().State, state) != state)
        UpdateAllNightLight();
}

void DayNightManager::SpreadLamplight()
{
    // Cleared before the early return, or a map without a mask would come back here every frame.
    RunState<Sky>().HaveRoomsChanged = false;
    if (!maskMap)
        return;
    if (!_lamplight)
        _lamplight = std::make_unique<Texture>(maskMap->Width(), maskMap->Height(), maskMap->Format());
    // Each rebuild starts from the untouched `maskMap`, so a room that has gone leaves no light
    // behind.
    std::ranges::copy(maskMap->Pixels(), _lamplight->Pixels().begin());
    for (const RoomLamplight* room : RunState<Sky>().Rooms) {
        if (const BoxShape* walls = room->Object().OnSelfOrAbove<BoxShape>()) {
            const Bounds box{walls->Centre - walls->Size / 2.0f, walls->Centre + walls->Size / 2.0f};
            LightRoom(box.Transformed(walls->Object().ToWorld()));
        }
    }
    _lamplight->Upload();
    Graphics::Current().Globals().SetTexture(MaskMap, _lamplight.get());
}

// Lights the room's footprint fully and fades in a straight line to nothing 2.5 metres beyond its
// walls. The index counts one byte per texel, so the mask needs a format of that size.
void DayNightManager::LightRoom(const Bounds& room)
{
    constexpr float brightness = 0.87f * 255; // as of the rooms in `maskMap`
    constexpr float metresBeyondWalls = 2.5f;

    // A mask 1200 texels wide with a half length of 600 has one texel per metre, and
    // `WorldPosOffset` then lies at texel (600, 600).
    const float texelsPerMetre = static_cast<float>(_lamplight->Width()) / (2 * maskHalfLength);
    const auto texelAt = [&](const Vec3& place) {
        const Vec3 fromCorner = place - WorldPosOffset + maskHalfLength;
        return Vec2(fromCorner.x, fromCorner.z) * texelsPerMetre;
    };
    const Vec2 from = texelAt(room.Min), to = texelAt(room.Max);
    const float reach = metresBeyondWalls * texelsPerMetre;
    const int endOfRows = std::min(_lamplight->Height(), Ceiling(to.y + reach));
    const int endOfColumns = std::min(_lamplight->Width(), Ceiling(to.x + reach));
    // The bounds are clipped to the mask, so a room wholly outside it gives an empty loop.
    for (int y = std::max(0, Floor(from.y - reach)); y < endOfRows; ++y) {
        for (int x = std::max(0, Floor(from.x - reach)); x < endOfColumns; ++x) {
            const Vec2 texel = Vec2(x, y) + 0.5f;
            // The distance from the texel's centre to the box, 0 inside. With the box ending at x
            // = 10 and a reach of 5, texel 12 is 2.5 away and gets half of 221.85, cut to 110.
            const float away = glm::length(glm::max(glm::max(from - texel, texel - to), 0.0f));
            uint8_t& light = _lamplight->Pixels()[y * _lamplight->Width() + x];
            // Taking the maximum keeps overlapping rooms from adding up, and never darkens what
            // `maskMap` already lights.
            light = std::max(light, static_cast<uint8_t>(Truncate(brightness * Clamp01(1 - away / reach))));
        }
    }
}

Colour DayNightManager::EvaluateColor(float timeOfDay) const
{
    if (skyColor.empty())
        return {};
    const float place = Clamp01(timeOfDay) * static_cast<float>(skyColor.size());
    // Rounding up and stepping back keeps the index in range at the end of the day. With 12
    // colours, 0.5 gives place 6, so index 5 blends fully into 6; 1.0 gives place 12, so index 11
    // blends fully into 0, the colour of midnight.
    const int before = std::max(0, Ceiling(place) - 1);
    return Blend(skyColor[before], skyColor[(before + 1) % skyColor.size()], place - static_cast<float>(before));
}

void NightLightController::SetLightEnable(bool isOn)
{
    if (LightRoot)
        LightRoot->SetActive(isOn);
}

} // namespace AppLogic
