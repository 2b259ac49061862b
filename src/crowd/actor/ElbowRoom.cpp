#include "crowd/actor/ElbowRoom.h"

#include "crowd/actor/CrowdActor.h"

#include <algorithm>

namespace AppLogic {
namespace {

constexpr float Room = 0.6f; // metres between two figures
constexpr float Reach = 0.3f; // metres aside, which is as far as guests keep from walls
constexpr float PushRate = 8; // metres a second, for each metre that they are too near
constexpr float ReturnSpeed = 0.2f; // metres a second

} // namespace

void ElbowRoom::Make(const std::vector<CrowdActor*>& actors, float seconds)
{
    _figures.clear();
    for (CrowdActor* actor : actors)
        if (actor->IsCurrentModelVisible())
            _figures.push_back({actor, actor->DrawnPosition()});
    std::ranges::sort(_figures, {}, [](const Figure& figure) { return figure.Place.x; });

    for (auto one = _figures.begin(); one != _figures.end(); ++one)
        for (auto other = one + 1; other != _figures.end() && other->Place.x - one->Place.x < Room; ++other)
            PushApart(*one, *other);

    for (const Figure& figure : _figures) {
        const Vec3 pushed = figure.Actor->Aside() + figure.Push * (PushRate * seconds);
        const Vec3 aside = MoveTowards(pushed, Vec3(0), ReturnSpeed * seconds);
        figure.Actor->DrawAside(MoveTowards(Vec3(0), aside, Reach));
    }
}

void ElbowRoom::PushApart(Figure& one, Figure& other)
{
    const Vec3 way = other.Place - one.Place;
    const float distance = glm::length(Vec2(way.x, way.z));
    if (distance >= Room || std::abs(way.y) > 1)
        return;
    const Vec3 direction = distance > 0.01f ? Vec3(way.x, 0, way.z) / distance : Vec3(1, 0, 0);

    // Who stands would slide, so a walker makes room for both.
    const bool oneWalks = one.Actor->IsMoving(), otherWalks = other.Actor->IsMoving();
    const float share = oneWalks == otherWalks ? 0.5f : oneWalks ? 1.0f : 0.0f;
    one.Push -= direction * (Room - distance) * share;
    other.Push += direction * (Room - distance) * (1 - share);
}

} // namespace AppLogic
