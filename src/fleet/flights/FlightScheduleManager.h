#pragma once

#include "fleet/flights/AircraftAction.h"
#include "fleet/flights/AircraftArrivalsAIFlow.h"
#include "fleet/flights/FlightEvents.h"
#include "fleet/flights/FlightShiftRunner.h"
#include "fleet/flights/SimLevelScheduleModel.h"
#include "framework/messages/MessageSystem.h"
#include "records/IRecorderHandler.h"

#include <map>
#include <string>

namespace cfg {
struct AircraftSpecialtyData;
}

namespace AppLogic {

class TerminalNumberDisplay;

/// The aircraft that a terminal serves in the current shift.
struct TerminalFlight {
    int DepartureHour = 0;
    std::string AircraftNameIdt;
    int TicketPrice = 0;
    int PassengerCapacity = 0;
};

/// What the top bar's banner says of one built terminal.
struct TerminalBroadcast {
    int TerminalNumber = 0;
    std::string AircraftNameIdt; // empty: it stands idle
    bool IsQueueingToLeave = false;
};

struct FlightIncome {
    int64_t Total = 0;
    int64_t WithoutDoubleIncome = 0;

    void operator+=(const FlightIncome& other)
    {
        Total += other.Total;
        WithoutDoubleIncome += other.WithoutDoubleIncome;
    }
};

/// The hourly flights of the running map's terminals, and the schedules of all maps.
class FlightScheduleManager final : public IRecorderHandler {
public:
    static constexpr int ScheduleShiftCount = 24;
    static constexpr int ShiftDuration = 3600; // simulated seconds
    static constexpr int TempArrivalsFlowSpawnActorCount = 10;
    static constexpr int NoAircraft = -1;
    static constexpr int CanAssignHintId = 200;
    static constexpr int NoFlightHintId = 201;

    void Init();
    void EnterSimLevel();
    void LeaveSimLevel();
    void Tick();

    void Load(const GameRecord& record) override;
    void Save(GameRecord& record) override;

    // The committed schedule, which the flights follow
    std::optional<int> TryGetTerminalSchedule(int terminalId, int shiftIndex) const;
    int GetCommittedAircraftCount(int terminalId) const;
    /// Makes the list that terminal's 24 shifts.
    void SyncSingleTerminalScheduleArchive(int simLevelId, int terminalId, std::vector<int>& list) const;

    // The live schedule, which the pages edit. A refusal changes nothing.
    const SimLevelScheduleModel& CurrentSimLevelScheduleModel() const { return _currentSimLevelScheduleModel; }
    static int MinLevelRequired(int terminalId);
    bool ValidateAssignAircraft(int terminalId, int aircraftId) const; // throws for an unknown aircraft
    bool AssignAircraftToScheduleTable(int aircraftId, int terminalId, int shiftIndex);
    bool UnassignAircraftFromScheduleTable(int terminalId, int shiftIndex);
    bool UnassignAllAircraftInTerminal(int terminalId);
    void ApplyCurrentLevelScheduleToArchive();
    void CommitEdits();
    void ResetScheduleFormArchive();
    void UpdateAllAircraftAssignState() const;
    bool CheckAnyAircraftCanBeAssigned() const;
    void TryTriggerNoFlightUIHint() const;
    int GetCurrentAssignedAircraftCount(int terminalId) const;
    std::string GetTerminalShortNameIdt(int terminalId) const; // empty without a row
    const AircraftSpecialtyData* GetTerminalSpecialtyData(int terminalId) const;
    static std::string GetDepartureTime(int shiftIndex);

    // The shifts. The current one changes as it starts its take-off; outside a map there is none, and its index is -1.
    const FlightShiftRunner* CurrentShiftRunner() const { return _currentShiftRunner.get(); }
    int CurrentShiftIndex() const { return _currentShiftRunner ? _currentShiftRunner->ShiftIndex() : -1; }
    int NextShiftIndex() const { return _nextShiftRunner ? _nextShiftRunner->ShiftIndex() : -1; }
    bool IsAircraftExist(int aircraftId) const; // from its landing until its shift closes
    bool IsAnyAircraftExist() const;
    bool IsAnyAircraftExistInShiftIndex(int shiftIndex) const { return !ActionsOf(shiftIndex).empty(); }
    std::vector<TerminalBroadcast> BroadcastsOfCurrentShift() const;
    std::optional<TerminalFlight> GetTerminalCurrentFlight(int terminalId) const;
    int GetBoardingPassengerNumber(int terminalId) const;
    std::optional<int> GetTerminalCurrentActionCapacity(int terminalId) const;

    // Income
    static int EvaluateBaseAircraftActionIncome(const AircraftModel& aircraft, int terminalId, int passengerNumber);
    static FlightIncome EvaluateFinalAircraftActionIncome(
        const AircraftModel& aircraft, int terminalId, int passengerNumber);
    int GetTerminalCurrentActionIncome(int terminalId, bool isEstimate) const;

    // One simulated day of the committed flights, all of them full
    FlightIncome EvaluateFinalAircraftIncomeEstimated() const;
    int64_t EvaluateTerminalCashIncomeEstimate(int terminalId) const { return EstimateDayOf(terminalId).Total; }
    int EvaluateTerminalCustomerCapacity(int terminalId) const;
    int GetAllScheduledAircraftPassengerCapacity() const;

private:
    friend class FlightShiftRunner; // calls the phases

    using TerminalData = SimLevelScheduleModel::TerminalData;
    using ScheduleTables = std::map<int, std::vector<int>>; // by terminal
    using ActionList = std::vector<std::unique_ptr<AircraftAction>>;

    int CommittedAircraftId(int simLevelId, int terminalId, int shiftIndex) const;
    const AircraftModel* ScheduledAircraft(int terminalId, int shiftIndex) const;
    void BuildScheduleModel();
    void CopyLiveScheduleTo(ScheduleTables& tables) const;
    void SetShift(TerminalData& terminal, int shiftIndex, int aircraftId);
    void UpdateCanAssignHint() const;

    void StartSchedule();
    void UpdateRunners();
    void UpdateRunnerOrder(double now);
    ActionList& ActionsOf(int shiftIndex) { return _terminalActions.at(static_cast<size_t>(shiftIndex)); }
    const ActionList& ActionsOf(int shiftIndex) const { return _terminalActions.at(static_cast<size_t>(shiftIndex)); }
    const AircraftAction* CurrentActionAt(int terminalId) const;

    void OnFlightLandingStart(int shiftIndex);
    void OnPassengerLeavingStart(int shiftIndex);
    void OnPassengerToQueueStart(int shiftIndex);
    void OnPassengerBoardingStart(int shiftIndex);
    void OnAircraftQueueToLeaveStart(int shiftIndex);
    void OnAircraftLeavingStart(int shiftIndex);
    void OnAircraftActionLifeCycleEnd(int shiftIndex);

    void OnEarningApply(int shiftIndex) const;
    static void ApplyAircraftEarning(const AircraftAction& action);
    FlightIncome EstimateDayOf(int terminalId) const;

    void InitTerminalNumberDisplays();
    void DrawDebugPanel() const;

    std::map<int, ScheduleTables> _simLevelFlightScheduleArchives; // by map; as saved, also what the tables don't know

    // Of the running map
    SimLevelScheduleModel _currentSimLevelScheduleModel;
    std::unique_ptr<FlightShiftRunner> _lastShiftRunner, _currentShiftRunner, _nextShiftRunner;
    std::array<ActionList, ScheduleShiftCount> _terminalActions;
    std::vector<AircraftArrivalsAIFlow> _arrivalsFlows;
    std::map<int, Ref<ArrivalsAreaCinematicController>> _arrivalsAreas;
    std::map<int, Ref<TerminalNumberDisplay>> _numberDisplays; // by terminal
    Subscription _onZoneUpgrade, _onAircraftUnlock;
};

} // namespace AppLogic
