#pragma once

#include "fleet/routes/AirRouteModels.h"
#include "records/IRecorderHandler.h"

#include <functional>
#include <set>
#include <span>

namespace AppLogic {

/// A flight has added exp to the location of this slot.
struct OnAirRouteExpApplyEventData {
    int AirRouteSlotId = 0;
};

/// The destinations that terminals fly to: they gain exp by flights, and raise the price of tickets.
///
/// The game doesn't switch them on. Until `SwitchOn` there are no models, no exp and no bonus, and the manager only
/// keeps what the save holds.
class AirRouteManager final : public IRecorderHandler {
public:
    static constexpr int MaxExp = 500'000'000;

    struct LevelData {
        int Level;
        const AirRouteLocationLevelInfo& Info;
    };

    struct LevelUp {
        int FromLevel = 0, ToLevel = 0;
    };

    using AssignResult = std::function<void(bool isAssigned)>;

    void Init() { }
    /// Takes linked models and brings them up to date. Call it after each map entry, with the route pages closed.
    void SwitchOn(AirRouteModels models);
    bool IsInited() const { return _isInited; }
    void OnSimLevelEnter();
    void OnSimLevelExit() { }

    void Load(const GameRecord& record) override;
    void Save(GameRecord& record) override;

    static int CurrentAirRouteMapId();
    AirRouteMapModel* CurrentMapModel() const { return _currentMapModel; }
    std::span<AirRouteSlotModel> GetAllAirRouteSlotModel() const; // of the current map
    AirRouteLocationModel* GetLocationModel(int locationId);

    // Exp and levels
    void ApplyAirRouteExpEarning(int terminalId, int aircraftId);
    void AddExpToLocation(int locationId, int addExpValue);
    /// Takes every level that the exp covers; none if that is not even one.
    std::optional<LevelUp> CheckAndApplyLocationLevelUp(int locationId);
    bool TryLevelUpLocation(int locationId); // also announces it
    int GetLocationExp(int locationId) const;
    LevelData GetLocationCurrentLevelData(int locationId) const; // throws without a row

    // What a ticket costs more
    int GetAirRouteSlotBonusByTerminalId(int terminalId) const;
    int MapTicketPriceBonus() const { return _currentMapModel ? _currentMapModel->MapTicketPriceBonus : 0; }
    /// Every location of the map counts: flown to or not, unlocked or not.
    int EvaluateCurrentMapTicketPriceBonus(int mapId) const;

    // Regions. One that is unlocked on one map is so on all.
    AirRouteRegionUnlockState GetRegionUnlockState(int regionId) const;
    bool TryUnlockRegion(AirRouteRegionModel& region);

    // Slots
    /// For the location's sign cost, or a video. A video that isn't watched to its end gives no answer.
    void StartAssignAirRouteLocation(int slotId, int locationId, bool isPayByAds, AssignResult onResult = {});
    void ApplyAirRouteLocationAssign(int slotId, int locationId);
    /// The player's choice, or else the slot's default unless that was chosen for another slot.
    AirRouteLocationModel* GetSlotTargetLocation(int mapId, int slotId);
    std::optional<int> GetLocationAssignedSlot(int locationId) const; // only built terminals count

private:
    struct AirRouteMapArchive {
        std::map<int, int> TargetLocationIds; // by slot
        std::set<int> UnlockedRegionIds;
    };

    struct AirRouteLocationArchive {
        int CurrentLevel = 0;
        int CurrentExp = 0;
        bool IsMaxLevelRewardApplied = false; // only kept
    };

    AirRouteSlotModel* FindSlot(int slotId) const;
    const AirRouteSlotModel* SlotOfTerminal(int terminalId) const;

    AirRouteModels _models;
    AirRouteMapModel* _currentMapModel = nullptr;
    std::map<int, const AirRouteSlotModel*> _slotsByTerminal;
    bool _isInited = false;

    std::map<int, AirRouteMapArchive> _mapArchiveDict;
    std::map<int, AirRouteLocationArchive> _locationArchiveDict;
};

} // namespace AppLogic
