#pragma once

#include "app/Prelude.h"
#include "platform/content/Asset.h"
#include "platform/core/Curve.h"
#include "platform/graphics/Geometry.h"
#include "platform/graphics/Texture.h"
#include "platform/scene/Component.h"

#include <memory>
#include <optional>

namespace AppLogic {

class NightLightController;
class RoomLamplight;

enum class DayNightState { Undefined, Day, Night };

/// Lights the map by the time of day, or by the player's fixed choice.
class DayNightManager final : public Component {
public:
    // The values of the setting
    static constexpr int FollowClock = 0, AlwaysDay = 1, AlwaysNight = 2;

    std::vector<Colour> skyColor = std::vector<Colour>(12); // a ring over the day, from midnight
    Curve nightRatioCurve; // over the day, 0 to 1
    AssetLink<Texture> maskMap; // where the night always gives way
    float maskHalfLength = 600;
    Vec3 WorldPosOffset{0};

    template <class F> void Fields(F& f)
    {
        FIELDS(f, skyColor, nightRatioCurve, maskMap, maskHalfLength, WorldPosOffset);
    }

    static DayNightManager* Current(); // none between maps
    static int DayNightSettingType();
    static void SetDayNightSetting(int value);
    static DayNightState CurrentState();
    static bool IsNight() { return CurrentState() == DayNightState::Night; }

    static void RegisterNightLight(NightLightController& light);
    static void UnregisterNightLight(NightLightController& light);
    static void UpdateAllNightLight();
    static void RegisterRoom(const RoomLamplight& room);
    static void UnregisterRoom(const RoomLamplight& room);

    void OnEnterGameLevelPost();
    Colour EvaluateColor(float timeOfDay) const;

private:
    void Created() override;
    void LateUpdate() override;
    void ShowMinute(int minuteOfDay);
    void SpreadLamplight();
    void LightRoom(const Bounds& room);

    std::optional<int> _shownMinute; // none until the map is entered
    std::unique_ptr<Texture> _lamplight; // `maskMap` with the rooms that stand
};

/// Lights that are on at night.
class NightLightController final : public Component {
public:
    OptionalLink<SceneObject> LightRoot;

    template <class F> void Fields(F& f) { FIELDS(f, LightRoot); }

    void SetLightEnable(bool isOn);

private:
    void Enabled() override { DayNightManager::RegisterNightLight(*this); }
    void Disabled() override { DayNightManager::UnregisterNightLight(*this); }
};

/// The night gives way within the `BoxShape` above it, for a room that isn't there from the start.
class RoomLamplight final : public Component {
    void Enabled() override { DayNightManager::RegisterRoom(*this); }
    void Disabled() override { DayNightManager::UnregisterRoom(*this); }
};

} // namespace AppLogic
