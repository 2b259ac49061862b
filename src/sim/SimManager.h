#pragma once

#include "app/account/GlobalRating.h"
#include "config/enums/FacilityType.h"
#include "config/enums/ZoneEnums.h"
#include "framework/messages/MessageSystem.h"
#include "platform/tasks/Task.h"
#include "records/IRecorderHandler.h"
#include "records/layout/SimRecords.h"
#include "sim/SimAlarms.h"
#include "sim/SimFormulas.h"
#include "sim/zones/DevZoneRatingModel.h"
#include "sim/zones/Registry.h"

#include <map>
#include <memory>
#include <optional>

namespace Platform {
class SceneObject;
class UiRect;
class VirtualCamera;
} // namespace Platform

namespace cfg {
struct DevZoneInfo;
struct FacilityInfo;
} // namespace cfg

namespace AppLogic {

class CrowdManager;
class DevZone;
class DevZoneModel;
class DevZoneUnlockProcess;
class Facility;
class FacilityModel;
class InteractionPointOwner;
class OpeningTutorialCinematicController;
class SimMainCamera;
class SimObjectModel;
class TriggeredEventOfflineEarning;
struct SimLevelConfig;
struct UpgradeFailures;

namespace Sim {
/// A switch goes Running, LeaveLevel, None, EntryLevel, Running. Nothing sets the other three.
NAMED_ENUM(SimState, int, None, SwitchingLevel, EntryLevel, Running, Background, Pause, LeaveLevel);
} // namespace Sim

// Between saves, the state of every map lives in the very records that are saved
using SimLevelRecordState = SimLevelRecord;
using DevZoneArchive = DevZoneRecord;
using FacilityArchive = FacilityRecord;

/// The offer for the time away. Times are real seconds.
struct OfflineEarningsInfo {
    int64_t BaseCashIncome = 0;
    double OfflineTime = 0; // as far as it counts
    double RealOfflineTime = 0;
    double MaxOfflineTime = 0;
};

/// The running map: its clock, its zones and what they earn; and the saved state of all maps.
class SimManager final : public IGlobalRatingProvider, public IRecorderHandler {
public:
    SimManager();
    ~SimManager() override;

    static SimManager& Instance();
    static int Layer();
    static uint32_t CullingMask();

    Task<void> Init();
    void InitHighlight();
    void Update();

    CrowdManager& Crowd() const { return *_crowd; }

    // Maps
    Sim::SimState State() const { return _state; }
    bool IsLevelValid() const; // a map is set up: it ticks and may be saved
    /// For what is paid from outside: between two maps, its cash would be lost.
    static Task<> UntilLevelIsValid();
    int TargetLevelId() const { return _targetLevelId; }
    bool HasEnteredLevel(int levelId) const { return _levelRecordStates.contains(levelId); } // in any run
    const SimLevelConfig& TargetLevelConfig() const { return *_targetLevelConfig; }
    SimLevelRecordState& TargetLevelRecordState() const { return *_targetLevelRecordState; }
    /// Leaves the current map, if any, for that one. Throws, with the current one untouched, when it isn't configured.
    Task<void> EntryLevel(int levelId);

    // The map's camera
    Ref<SimMainCamera> MainCamera;
    Ref<VirtualCamera> MainVirtualCamera;
    /// Frames a zone or facility between the lower edge of `viewArea` and the top bar.
    void FocusCameraAtSimObject(const SimObjectModel& model, const UiRect& viewArea);
    Task<void> PlayCameraZoomIn(float fromSize, float toSize, float duration, float startDelay);
    OpeningTutorialCinematicController* OpeningTutorialCinematic() const
    {
        return _openingTutorialCinematicController.Get();
    }

    // The clock, in seconds
    double SimTime() const { return _targetLevelRecordState->SimTime; } // never wraps
    double RealTime() const { return _targetLevelRecordState->RealTime; } // how long the map has run
    double SimTimeTotalDay() const { return SimTime() / SimFormulas::SecondsPerDay; }
    double RealTimeTotalDay() const { return RealTime() / SimFormulas::SecondsPerDay; }
    int SimTimeHour() const;
    int SimTimeMinute() const;
    float DeltaSimTime() const { return _deltaSimTime; }
    float RealTimeDelta() const { return _realTimeDelta; }
    float InteractionTime() const { return _interactionTime; } // scaled, since the process started
    float InteractionTimeDelta() const { return _interactionTimeDelta; }
    static float GetInteractionTime() { return Instance().InteractionTime(); }
    static float GetInteractionTimeDelta() { return Instance().InteractionTimeDelta(); }
    double SimTimeScale() const; // simulated seconds in a real one, at the present time scale
    double SimTimeToRealTime(double simTime) const; // 0 while the game is paused
    double RealTimeToSimTime(double realTime) const { return SimTimeScale() * realTime; }
    double GetSimTimeOneDayRealTime() const { return SimTimeToRealTime(SimFormulas::SecondsPerDay); }
    void AddSimTimeAlarm(int hour, int minute, std::function<void()> onAlarm);

    // Zones and facilities of the current map: models in table order, scene controllers in order of id
    const Registry<DevZoneModel, DevZoneType>& DevZoneModels() const { return _devZoneModels; }
    const Registry<FacilityModel, FacilityType>& FacilityModels() const { return _facilityModels; }
    const Registry<DevZone, DevZoneType>& DevZoneControllers() const { return _devZoneControllers; }
    const Registry<Facility, FacilityType>& FacilityControllers() const { return _facilityControllers; }
    int MaxStandCountCache() const { return _maxStandCount; }
    int TotalPowerGenerationCache() const { return _totalPowerGeneration; }
    int TotalElectricityConsumptionCache() const { return _totalElectricityConsumption; }
    int SurplusElectricityCache() const { return _surplusElectricity; }
    bool CheckDevZoneLevel(int devZoneId, int targetLevel) const;
    int GetUnlockProcessBarShowDevZoneID() const; // -1 when all are built

    // Zones and facilities of any map
    std::span<const DevZoneInfo* const> GetTargetLevelDevZoneInfo(int simLevelId) const;
    const DevZoneArchive* GetDevZoneArchive(int devZoneId) const; // none until its first upgrade
    const FacilityArchive* GetFacilityArchive(int facilityId) const;
    int SavedLevel(const DevZoneInfo& zone) const; // without an archive, the level that it comes with
    int SavedLevel(const FacilityInfo& facility) const;
    DevZoneState GetDevZoneCurrentState(int devZoneId) const;
    bool IsMeetDevZoneDependent(const DevZoneInfo& devZoneInfo) const;
    int GetTerminalZoneUnlockSimLevelScore(int terminalZoneId) const; // -1 for what is no terminal

    // Choosing a zone
    void SelectDevZone(DevZoneModel& devZoneModel, int facilityId = -1, bool pushToStack = false);
    void SelectDevZone(int devZoneId, int facilityId = -1, bool pushToStack = false);
    /// The zones of its switch group in their order; empty without a group.
    std::span<DevZoneModel* const> SwitchGroupOf(const DevZoneModel& devZoneModel) const;
    /// The zone's neighbour in the switch group, round the ends; none without a group.
    DevZoneModel* TryGetAdjoinDevZoneModel(const DevZoneModel& devZoneModel, bool isLeft) const;
    static void PlayDevZoneSound(const DevZoneModel& zone);

    // Upgrades. False: nothing was paid, and `outFailures` holds what the first failed check found.
    bool CanUpgradeSimObject(const SimObjectModel& simObjectModel, UpgradeFailures* outFailures = nullptr) const;
    bool TryUpgradeSimObject(SimObjectModel& simObjectModel, UpgradeFailures* outFailures = nullptr);
    bool TryUpgradeFacility(
        FacilityModel& facilityModel, bool isCost, bool checkCondition, UpgradeFailures* outFailures = nullptr);
    bool TryStartUpgradeDevZone(DevZoneModel& devZoneModel, UpgradeFailures* outFailures = nullptr);
    bool TryStartUpgradeDevZone(int devZoneId);
    void UpdateAllSimObjectUnlockCondition();
    bool DebugUpgradeMode = false; // for developers: every check passes, and nothing is paid
    void DebugLevelAllDevZoneAndFacilityUntilMax();

    // Shortening a running upgrade
    bool TryAccelerateDevZoneUpgrade(int devZoneId); // asks for the ad; its reward may come later
    float GetDevZoneUpgradeAccelerateTime(float remainTime) const;
    void DoAccelerateDevZoneUpgrade(int devZoneId, float seconds, bool countAccelerated);
    int EvaluateDevZoneUpgradeCompleteAtOnceCost(float upgradeTimeRemain) const; // diamonds
    bool CompleteDevZoneUpgradeAtOnce(int devZoneId); // offers diamonds when they are short

    // Trade and tips
    static IncomeBoosts CurrentBoosts();
    int EvaluateTradeIncome(const InteractionPointOwner& target) const;
    /// One served passenger pays. None when there was nothing to pay.
    std::optional<int> OnTradeSettlement(InteractionPointOwner& target);
    int TotalTip() const { return _totalTip; }
    int EvaluateTipIncome() const;

    // What a simulated day would earn at full counters; refreshed every 5 seconds
    void LevelInit_DataStatistics();
    void UpdateIncomeData();
    int64_t DayAircraftIncome() const { return _dayAircraftIncome.Total; }
    int64_t DayTradeIncome() const { return _dayTradeIncome.Total; }
    int64_t DayTipIncome() const { return _dayTipIncome.Total; }
    int64_t DayTotalIncome() const;
    int64_t DayTotalIncomeWithoutDoubleIncome() const;
    DayIncome EvaluateDayTradeIncome() const;
    DayIncome EvaluateDayTipIncome() const;
    int64_t EvaluateDynamicCashByRealTime(float minutes) const;
    int EvaluateExtraCashAmount() const;

    // Passengers in a simulated day; `isLog` tells the developer how the figure came about
    int64_t GetPassengerAmount(bool isLog = false) const;
    int64_t GetCheckinAmount(bool isLog = false) const;
    int64_t GetSecurityAmount(bool isLog = false) const;

    // Offline earnings
    void StampLastUpdate(); // the time away counts from the last stamp
    void UpdateOfflineEarningsTimeData();
    bool IsOfflineEarningDue() const;
    void TryTriggerCurrentSimLevelOfflineEarning();
    double GetMaxOfflineTime() const;
    double LastAbsence() const { return _lastAbsence; } // the seconds that the latest return added
    OfflineEarningsInfo GetOfflineEarningsInfo() const;
    void SettlementOfflineEarnings(float incomeMultiplier, SceneObject& flyStartTransform);
    void SettlementOfflineEarnings_Order();
    void SetOfflineEarningTriggeredEvtComplete();

    // Ratings and the upgrade counter
    int GetRating() const override;
    std::string GetProviderName() const override { return "模拟经营"; }
    void OnGMConsoleDraw() override;
    int ExtraGlobalRating070() const;
    DevZoneRatingModel EvaluateDevZoneRatingAndScore(int devZoneId) const; // from the tables and the saved levels
    void ReEvaluateAllSimGlobalRatingProvide();
    float GetDevZoneRatingRatio(int devZoneId) const; // towards its next star, 0 to 1
    int CurrentSimLevelUpgradeCounter() const;

    // Saving
    void Load(const GameRecord& record) override;
    void Save(GameRecord& record) override;
    bool IsAllowSave() const override { return IsLevelValid(); }

    // The player's name
    const std::string& GetPlayerName(); // makes one up when there is none
    static std::string GenerateRandomName();
    bool ChangePlayerName(std::string newPlayerName, bool isCountNum); // false when it can't be paid
    bool IsCanFreeChangeName() const;
    bool IsChangeCostEnough() const;

private:
    friend class DevZoneModel; // reports its changes

    void Init_Debug();
    void Update_Time();
    void Tick_DataStatistics();
    void TickDevZonePart();

    Task<void> LeaveLevel();
    Task<void> OnEntryLevelPost();
    void OnLeaveLevelPre();
    void MakeCurrent(const SimLevelConfig& map);
    void LevelInit_Camera();
    void LevelInit_OpeningTutorialCinematic();

    void RebuildSimContrastTable();
    std::span<const FacilityInfo* const> FacilitiesOf(int devZoneId) const;
    void LevelInit_DevZoneAndFacility();
    void BuildDevZoneAndFacilityModels();
    void BuildSwitchGroups();
    void BindSceneControllers();
    void OnLeaveLevel_DevZoneAndFacility();
    void TryShowUnlockProcessBar();
    void CloseUnlockProcessBar();

    void PayUpgrade(const SimObjectModel& model) const;
    void StartUpgradeDevZone(DevZoneModel& zone);
    void ApplyDevZoneUpgrade(DevZoneModel& zone);
    void OnAccelerateAdReward(const DevZoneModel& zone);

    void OnUpdatePowerGeneration(int oldValue, int newValue);
    void OnUpdateElectricityConsumption(int oldValue, int newValue);
    void UpdateSurplusElectricity();
    void OnUpdateMaxStandCount(int oldValue, int newValue) { _maxStandCount += newValue - oldValue; }
    void OnUpdateTip(int oldValue, int newValue);
    void OnDevZoneRatingChange(int devZoneId, int scoreDelta);
    void ChangeSimLevelUpgradeCounter(int levelDelta);

    void AddTipAlarms();
    void TipSettlement();

    void BuildUpDevZoneRatingModels();
    void InitSimLevelUpgradeCounterPart();
    void SetPlayerName(std::string name);

    std::unique_ptr<CrowdManager> _crowd;
    Sim::SimState _state = Sim::SimState::None;
    bool _isInit = false;
    bool _isRaisingEverything = false; // its stars are counted at the end, without a page

    int _targetLevelId = 0;
    const SimLevelConfig* _targetLevelConfig = nullptr;
    SimLevelRecordState* _targetLevelRecordState = nullptr;

    // Saved. Ids that the tables no longer know stay in here, and are written back as they came.
    std::map<int, SimLevelRecordState> _levelRecordStates;
    std::map<int, DevZoneArchive> _devZoneArchiveMap;
    std::map<int, FacilityArchive> _facilityArchiveMap;
    std::string _playerName;
    int _nameChangeCount = 0;
    bool _needExtraGlobalRating070 = false;

    float _deltaSimTime = 0;
    float _realTimeDelta = 0;
    float _interactionTime = 0;
    float _interactionTimeDelta = 0;
    SimAlarms _simAlarms;
    Subscription _ratingChanges;

    // Of all maps
    std::map<int, std::vector<const DevZoneInfo*>> _simLevelDevZoneContrastMap;
    std::map<int, std::vector<const FacilityInfo*>> _devZoneFacilityContrastMap;
    std::map<int, DevZoneRatingModel> _devZoneRatingModels;
    std::map<int, int> _simLevelUpgradeCounters;

    // Of the current map
    std::vector<std::unique_ptr<SimObjectModel>> _ownedModels;
    Registry<DevZoneModel, DevZoneType> _devZoneModels;
    Registry<FacilityModel, FacilityType> _facilityModels;
    Registry<DevZone, DevZoneType> _devZoneControllers;
    Registry<Facility, FacilityType> _facilityControllers;
    std::map<int, std::vector<DevZoneModel*>> _devZoneSwitchMap;
    std::vector<DevZoneModel*> _upgradingDevZoneModels;
    int _maxStandCount = 0;
    int _totalPowerGeneration = 0;
    int _totalElectricityConsumption = 0;
    int _surplusElectricity = 0;
    int _totalTip = 0;
    Ref<DevZoneUnlockProcess> _worldUIDevZoneUnlockProcess;
    int _lastShowProcessDevZoneID = 0;
    Ref<OpeningTutorialCinematicController> _openingTutorialCinematicController;

    DayIncome _dayAircraftIncome, _dayTradeIncome, _dayTipIncome;
    float _dataStatisticsTickTimer = 0;

    float _offlineRandomFactor = 0;
    double _lastAbsence = 0;
    double _realDoubleIncomeOfflineTime = 0; // what was left of double income when the player went away
    Ref<TriggeredEventOfflineEarning> _triggeredEventOfflineEarning;
};

} // namespace AppLogic
