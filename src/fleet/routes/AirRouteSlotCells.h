#pragma once

#include "fleet/routes/AirRouteLocationPieces.h"
#include "fleet/ui/FlightScheduleCells.h"
#include "framework/messages/MessageSystem.h"
#include "platform/core/Curve.h"
#include "platform/tasks/Running.h"
#include "platform/ui/Gradient.h"
#include "platform/ui/UiGroup.h"
#include "ui/pieces/CellList.h"

namespace AppLogic {

class AirRoutePage;

/// One hour of a terminal's live schedule.
struct AirRouteScheduleSlotData {
    int SlotIndex = 0;
    AppLogic::AircraftModel* AircraftModel = nullptr;

    bool HasOccupied() const { return AircraftModel != nullptr; }
};

/// A flight on the strip of the day.
class AirRouteSchedulePreviewNode final : public Component {
public:
    Link<Picture> imgQualityBg, imgAircraftIcon, imgAircraftQualityIcon;
    Curve FloatingAnimCurve;

    template <class F> void Fields(F& f)
    {
        FIELDS(f, imgQualityBg, imgAircraftIcon, imgAircraftQualityIcon, FloatingAnimCurve);
    }

    void SetData(const AirRouteScheduleSlotData& flight, float stripWidth);
    void PlayFloatAnim(); // later hours start later, so that a wave runs through the day

private:
    void Disabled() override { _floating.Stop(); }

    int _slotIndex = 0;
    Vec2 _targetPos{0};
    TweenSlot _floating;
};

/// One hour while the schedule is edited.
class AirRouteScheduleSlotCell final : public Component {
public:
    Link<FlightScheduleSlot> Slot;
    Link<Label> textTime;

    template <class F> void Fields(F& f) { FIELDS(f, Slot, textTime); }

    void UpdateData(const AirRouteScheduleSlotData& hour, bool isSelected, int specialtyId);
};

/// The slot of a terminal that isn't built.
class AirRouteSlotLockCell final : public Component {
public:
    Link<Label> textName, textUnlockRank;

    template <class F> void Fields(F& f) { FIELDS(f, textName, textUnlockRank); }

    void SetData(const AirRouteSlotModel& slot);
};

/// The slot of a built terminal: its location above its day, which is a strip or, while edited, 24 hours.
class AirRouteSlotInfoCell final : public Component {
public:
    struct SpecialtyColours {
        Colour Top, Bottom;
        float Offset = 0;

        template <class F> void Fields(F& f) { FIELDS(f, Top, Bottom, Offset); }
    };

    float ShrinkHeight = 774, ExpandHeight = 1390;
    Link<SceneObject> rectNoLocationUnit, rectLocationInfoUnit;
    Link<AirRouteLocationFace> Face;
    Link<AirRouteExpBar> ExpBar;
    Link<Label> textTicketBuff, textEstimateIncomeOneDay, textExpAcquireOneDay;
    Link<Button> btnStartEdit, btnChangeLocation, btnLevelUpLocation;

    Link<UiGroup> PreviewPart;
    Link<Picture> imgScheduleProgress;
    Link<CellList> PreviewNodes;
    std::vector<Link<SceneObject>> PreviewBgs; // for the specialties 1, 2, …

    Link<UiGroup> EditPart;
    std::vector<Link<Picture>> scheduleProgressBars; // they share the day equally
    Link<Button> btnUnassignAll;
    Link<Gradient> GradientBg;
    std::vector<SpecialtyColours> GradientColours; // for the specialties 1, 2, …

    template <class F> void Fields(F& f)
    {
        FIELDS(f, ShrinkHeight, ExpandHeight, rectNoLocationUnit, rectLocationInfoUnit, Face, ExpBar);
        FIELDS(f, textTicketBuff, textEstimateIncomeOneDay, textExpAcquireOneDay);
        FIELDS(f, btnStartEdit, btnChangeLocation, btnLevelUpLocation);
        FIELDS(f, PreviewPart, imgScheduleProgress, PreviewNodes, PreviewBgs);
        FIELDS(f, EditPart, scheduleProgressBars, btnUnassignAll, GradientBg, GradientColours);
    }

    void SetData(const AirRouteSlotModel& slot, AirRoutePage& page);
    int TerminalId() const { return _refModel->TerminalId(); }

    /// Shows the live schedule as it is now, and starts its wave anew.
    void RefreshPreview();

    void StartEditMode();
    void EndEditMode();
    int CurrentSelectedSlotIndex() const { return _currentSelectedSlotIndex; } // -1 for none

    // These change the live schedule. A refusal changes nothing.
    bool TryAssignCurrentSelectSlot(const AircraftModel& aircraft);
    bool TryUnassignSlot(int hour);
    bool UnassignAllSlot();

private:
    void Created() override;
    void Enabled() override;
    void Disabled() override;
    void Update() override;

    void RefreshLocationData();
    void UpdateExpPart();
    void UpdatePropertyPart();
    void OnBtnLevelUpLocation();

    int SpecialtyId() const;
    void BuildUpScheduleUIData();
    void UpdatePreviewPartData();
    Task<> PreviewAnim();
    void UpdateTimeProgress();

    void UpdateEditPartData();
    void OnSlotClick(int hour);
    void AutoSelectNextSlot();
    void ShowButtons(bool areShown);
    void SetInteractive(bool isInteractive) { Object().Get<UiGroup>()->TakesInput = isInteractive; }

    const AirRouteSlotModel* _refModel = nullptr;
    Link<AirRoutePage> _fatherPage;
    std::vector<AirRouteScheduleSlotCell*> _scheduleSlotCells; // by hour
    std::vector<AirRouteScheduleSlotData> _slotDatas;
    int _currentSelectedSlotIndex = -1;
    float _progressUpdateTimer = 0;
    Running<> _previewRoutine;
    TweenSlot _modeChange;
    Subscription _onExpApply;
};

} // namespace AppLogic
