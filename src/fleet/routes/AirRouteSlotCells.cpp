/*
 * Draws a terminal's slot and edits its day. _slotDatas is a copy of the live schedule, rebuilt by
 * BuildUpScheduleUIData and then drawn as nodes on the preview strip or as hour cells. Unassigning
 * goes by way of the page, which calls back into the cell, so that the edit window is refreshed
 * along with it. StartEditMode and EndEditMode swap the two views by a tween and block input until
 * it ends. SetData must come before whatever reads the terminal, and it puts a reused cell back
 * into its preview look.
 */
#include "fleet/routes/AirRouteSlotCells.h"

#include "app/App.h"
#include "app/utility/FormatUtility.h"
#include "config/TableManager.h"
#include "config/rows/Orders.h"
#include "fleet/AircraftManager.h"
#include "fleet/flights/FlightScheduleManager.h"
#include "fleet/routes/AirRouteManager.h"
#include "fleet/routes/AirRoutePage.h"
#include "fleet/routes/AirRouteStates.h"
#include "framework/audio/ClickSound.h"
#include "framework/localization/UiUtility.h"
#include "framework/utility/ListExtensions.h"
#include "platform/host/Clock.h"
#include "platform/motion/Sequence.h"
#include "platform/ui/UiTweens.h"
#include "sim/SimManager.h"
#include "sim/zones/DevZoneModel.h"

#include <ranges>

namespace AppLogic {
namespace {

constexpr int HourCount = FlightScheduleManager::ScheduleShiftCount;
constexpr Motion ModeChange{.Seconds = 0.3f};

FlightScheduleManager& Schedule()
{
    return App::Instance().FlightScheduleManager();
}

// The share of the day gone by, 0 at midnight. With 24 hours, 6:30 is 390 of 1440 minutes, about
// 0.27.
float EvaluateSimTimeProgress()
{
    const SimManager& sim = App::Instance().SimManager();
    return static_cast<float>(sim.SimTimeHour() * 60 + sim.SimTimeMinute()) / (HourCount * 60);
}

} // namespace

void AirRouteSchedulePreviewNode::SetData(const AirRouteScheduleSlotData& flight, float stripWidth)
{
    const AircraftModel& aircraft = *flight.AircraftModel;
    imgQualityBg->SetSprite(AircraftManager::GetFlightSchedulePageSmallBg(aircraft.QualityType()));
    imgAircraftQualityIcon->SetSprite(AircraftManager::GetQualityIcon(aircraft.QualityType()));
    imgAircraftIcon->SetSprite(AircraftManager::GetAircraftDefaultImage(aircraft.Id));

    _slotIndex = flight.SlotIndex;
    // The width is divided by the gaps between the hours, one fewer than the hours, so that the
    // first node stands at 0 and the last at the full width. With 24 hours a strip of 690 has
    // steps of 30, and hour 23 stands at 690.
    _targetPos = {stripWidth / (HourCount - 1) * static_cast<float>(_slotIndex), 0};
    // A float still under way would go on moving the node about its former place.
    _floating.Stop();
    Object().Get<UiRect>()->SetPosition(_targetPos);
}

void AirRouteSchedulePreviewNode::PlayFloatAnim()
{
    // Hour 23 starts after 1.15 s and ends at about 1.47 s, well within the 3 s that PreviewAnim
    // waits between waves. The path begins at _targetPos and not where the node happens to be, so
    // repeated waves don't add up to a drift.
    const float delay = static_cast<float>(_slotIndex) * 0.05f;
    _floating = Move(*Object().Get<UiRect>(), _targetPos, _targetPos + Vec2(0, 15),
        {.Seconds = 0.318f, .Shape = &FloatingAnimCurve, .Delay = delay, .Unscaled = true});
}

void AirRouteScheduleSlotCell::UpdateData(const AirRouteScheduleSlotData& hour, bool isSelected, int specialtyId)
{
    // The model is a local, so its address holds for this call only. A null AircraftModel marks a
    // free hour.
    const FlightScheduleSlotModel slot{.Selected = isSelected, .AircraftModel = hour.AircraftModel};
    Slot->UpdateData(&slot, /*isEditMode=*/true, specialtyId);
    textTime->SetText(FlightScheduleManager::GetDepartureTime(hour.SlotIndex));
}

void AirRouteSlotLockCell::SetData(const AirRouteSlotModel& slot)
{
    // The rating is looked up by terminal id and needs no bound zone; only the name is left empty
    // without one.
    const int rating = App::Instance().SimManager().GetTerminalZoneUnlockSimLevelScore(slot.TerminalId());
    textName->SetText(slot.BoundDevZoneModel ? UiUtility::GetText(slot.BoundDevZoneModel->NameIdt()) : "");
    textUnlockRank->SetText(std::to_string(rating));
}

void AirRouteSlotInfoCell::Created()
{
    // This opens the schedule state, not the cell's own edit mode, which is entered through
    // AirRoutePage::EnterEditMode.
    btnStartEdit->OnClick([] { AirRouteState::Get().OnBtnScheduleClick(); });
    // The handlers are set once but read _refModel and _fatherPage at the click, so they follow
    // the slot that SetData gave last.
    btnChangeLocation->OnClick([this] { AirRouteState::Get().OnBtnChangeAirRouteLocationClick(*_refModel); });
    btnLevelUpLocation->OnClick([this] { OnBtnLevelUpLocation(); });
    btnUnassignAll->OnClick([this] { _fatherPage->UnassignAllSlot(); });
    _scheduleSlotCells = EditPart->Object().AllBelow<AirRouteScheduleSlotCell>();
    // A cell's hour is its place in the order found, from 0, and each handler keeps its own copy
    // of the number.
    for (int hour = 0; const AirRouteScheduleSlotCell* cell : _scheduleSlotCells) {
        OnClickWithSound(*cell->Slot->btnClick, [this, hour] { OnSlotClick(hour); });
        cell->Slot->btnUnassign->OnClick([this, hour] { _fatherPage->TryUnassignSlot(hour); });
        ++hour;
    }
}

void AirRouteSlotInfoCell::Enabled()
{
    _onExpApply = MessageSystem::Subscribe<OnAirRouteExpApplyEventData>([this](const OnAirRouteExpApplyEventData& exp) {
        // The message names one slot, so a cell answers only to its own id. _refModel is null
        // until the first SetData.
        if (_refModel && exp.AirRouteSlotId == _refModel->Id)
            UpdateExpPart();
    });
}

void AirRouteSlotInfoCell::Disabled()
{
    // Without this a disabled cell would still react for the slot it showed last.
    _onExpApply = {};
    _previewRoutine.Stop();
}

void AirRouteSlotInfoCell::Update()
{
    constexpr float ProgressUpdateInterval = 0.5f;
    // Unscaled time keeps the pace of half a second whatever the speed of the game.
    _progressUpdateTimer += FrameTime().Unscaled;
    if (_progressUpdateTimer >= ProgressUpdateInterval) {
        _progressUpdateTimer = 0;
        UpdateTimeProgress();
    }
}

void AirRouteSlotInfoCell::SetData(const AirRouteSlotModel& slot, AirRoutePage& page)
{
    _refModel = &slot;
    _fatherPage = &page;
    RefreshLocationData();

    // The cell's last use may have ended in the middle of a change of mode.
    _modeChange.Stop();
    // From here on, all that the change of mode alters is set at once, without a tween: height,
    // input, buttons, and the alpha and activity of both parts.
    Object().Get<UiRect>()->SetHeight(ShrinkHeight);
    SetInteractive(true);
    ShowButtons(true);
    PreviewPart->Alpha = 1;
    PreviewPart->Object().SetActive(true);
    EditPart->Alpha = 0;
    EditPart->Object().SetActive(false);
    RefreshPreview();
}

// The location

void AirRouteSlotInfoCell::RefreshLocationData()
{
    rectNoLocationUnit->SetActive(!_refModel->HasTargetLocation());
    rectLocationInfoUnit->SetActive(_refModel->HasTargetLocation());
    // UpdatePropertyPart reads the location unchecked, so a slot without one must stop here.
    if (!_refModel->HasTargetLocation())
        return;
    Face->Show(*_refModel->TargetLocationModel);
    UpdateExpPart();
    UpdatePropertyPart();
}

void AirRouteSlotInfoCell::UpdateExpPart()
{
    // Checked here too, because the experience message calls this method directly, past the check
    // in RefreshLocationData.
    const AirRouteLocationModel* location = _refModel->TargetLocationModel;
    if (!location)
        return;
    if (location->IsMaxLevel())
        ExpBar->ShowMax();
    else
        ExpBar->Show(*location);
    // With 100 required, 120 gathered shows the button and 80 hides it. At the top level it is
    // hidden whatever the experience.
    btnLevelUpLocation->Object().SetActive(location->CanLevelUp());
}

// An icon follows each stroke: a guest, or a day.
void AirRouteSlotInfoCell::UpdatePropertyPart()
{
    const int bonus = _refModel->TargetLocationModel->AirRouteSlotTicketPriceBonusCurrent;
    textTicketBuff->SetText(FormatUtility::FormatMoney(bonus) + "/");
    // Unlike the bonus, which belongs to the location, income and capacity are asked for by
    // terminal.
    textEstimateIncomeOneDay->SetText(
        FormatUtility::FormatMoney(Schedule().EvaluateTerminalCashIncomeEstimate(TerminalId())) + "/");
    textExpAcquireOneDay->SetText(
        FormatUtility::FormatNumber(Schedule().EvaluateTerminalCustomerCapacity(TerminalId())) + "/");
}

void AirRouteSlotInfoCell::OnBtnLevelUpLocation()
{
    const AirRouteLocationModel* location = _refModel->TargetLocationModel;
    // A new level affects the bonus as well as the experience, so the whole location part is
    // redrawn. A refusal leaves it as it was.
    if (location && App::Instance().AirRouteManager().TryLevelUpLocation(location->Id()))
        RefreshLocationData();
}

// The day

int AirRouteSlotInfoCell::SpecialtyId() const
{
    return TableManager::Tables().TbTerminalScheduleConfig.Get(TerminalId()).SpecialtyIdRequire;
}

void AirRouteSlotInfoCell::BuildUpScheduleUIData()
{
    const auto* terminal = Schedule().CurrentSimLevelScheduleModel().Find(TerminalId());
    _slotDatas.clear();
    for (int hour = 0; hour < HourCount; ++hour) {
        // A terminal missing from the schedule counts as free at each hour. Its entries are added
        // all the same, so that _slotDatas can be indexed by hour.
        const int id =
            terminal ? terminal->ScheduleTable[static_cast<size_t>(hour)] : FlightScheduleManager::NoAircraft;
        _slotDatas.push_back({hour, App::Instance().AircraftManager().GetAircraftModel(id)});
    }
}

void AirRouteSlotInfoCell::RefreshPreview()
{
    BuildUpScheduleUIData();
    UpdatePreviewPartData();
    // The old routine is stopped before the new one starts, or two waves would run over the same
    // nodes.
    _previewRoutine.Stop();
    _previewRoutine = StartFor(*this, PreviewAnim());
}

void AirRouteSlotInfoCell::UpdatePreviewPartData()
{
    const float stripWidth = PreviewNodes->Object().Get<UiRect>()->Width();
    PreviewNodes->Show<AirRouteSchedulePreviewNode>(
        _slotDatas | std::views::filter(&AirRouteScheduleSlotData::HasOccupied),
        [&](AirRouteSchedulePreviewNode& node, const auto& flight) { node.SetData(flight, stripWidth); });

    // Specialties count from 1 and the grounds from 0: specialty 3 shows PreviewBgs[2] and hides
    // the rest. An id without a ground changes none of them.
    if (const int own = SpecialtyId() - 1; IsInRange(PreviewBgs, own)) {
        for (int index = 0; const Link<SceneObject>& ground : PreviewBgs)
            ground->SetActive(index++ == own);
    }
    UpdateTimeProgress();
}

Task<> AirRouteSlotInfoCell::PreviewAnim()
{
    // The loop has no end of its own: RefreshPreview, StartEditMode and Disabled stop it through
    // _previewRoutine. The nodes are counted anew for each wave.
    co_await RealSeconds(0.8);
    while (true) {
        for (size_t index = 0; index < PreviewNodes->Count(); ++index)
            PreviewNodes->At<AirRouteSchedulePreviewNode>(index).PlayFloatAnim();
        co_await RealSeconds(3);
    }
}

void AirRouteSlotInfoCell::UpdateTimeProgress()
{
    const float past = EvaluateSimTimeProgress();
    imgScheduleProgress->SetFillAmount(past);
    const auto barCount = static_cast<float>(scheduleProgressBars.size());
    // A bar gets what the bars before it leave over. With 4 bars and 0.6 of the day gone the
    // values are 2.4, 1.4, 0.4 and -0.6: two bars lie in the past, the third is 40% full and the
    // last is still to come.
    for (float barsBefore = 0; const Link<Picture>& bar : scheduleProgressBars)
        bar->SetFillAmount(past * barCount - barsBefore++);
}

// Editing

void AirRouteSlotInfoCell::StartEditMode()
{
    _previewRoutine.Stop();
    // No hour has the index -1, so the edit part opens with nothing selected.
    _currentSelectedSlotIndex = -1;
    UpdateEditPartData();
    if (const int own = SpecialtyId() - 1; IsInRange(GradientColours, own)) {
        const SpecialtyColours& colours = GradientColours[static_cast<size_t>(own)];
        GradientBg->Top = colours.Top;
        GradientBg->Bottom = colours.Bottom;
        GradientBg->Offset = colours.Offset;
    }

    // Input stays off until the tween ends. The edit part starts to fade in 0.25 s late and takes
    // 0.3 s, which makes about 0.55 s in all.
    SetInteractive(false);
    ShowButtons(false);
    EditPart->Object().SetActive(true);
    _modeChange = Sequence()
                      .Then(ResizeHeight(*Object().Get<UiRect>(), ExpandHeight, ModeChange))
                      .With(Fade(*PreviewPart, 0, ModeChange))
                      .With(Fade(*EditPart, 1, ModeChange), /*offsetSeconds=*/0.25f)
                      .OnEnd([this] {
                          // Switched off only at the end, since the part must stay active to be
                          // seen fading out.
                          PreviewPart->Object().SetActive(false);
                          SetInteractive(true);
                      });
}

void AirRouteSlotInfoCell::EndEditMode()
{
    _currentSelectedSlotIndex = -1;
    UpdateEditPartData();
    // StartEditMode left the preview inactive, so it has to be switched on before it can fade in.
    PreviewPart->Object().SetActive(true);
    RefreshPreview();
    RefreshLocationData(); // the day's figures follow a saved schedule

    SetInteractive(false);
    ShowButtons(true);
    _modeChange = Sequence()
                      .Then(ResizeHeight(*Object().Get<UiRect>(), ShrinkHeight, ModeChange))
                      .With(Fade(*EditPart, 0, ModeChange))
                      .With(Fade(*PreviewPart, 1, ModeChange))
                      .OnEnd([this] {
                          EditPart->Object().SetActive(false);
                          SetInteractive(true);
                      });
}

void AirRouteSlotInfoCell::ShowButtons(bool areShown)
{
    btnStartEdit->Object().SetActive(areShown);
    btnChangeLocation->Object().SetActive(areShown);
}

void AirRouteSlotInfoCell::UpdateEditPartData()
{
    BuildUpScheduleUIData();
    for (const AirRouteScheduleSlotData& hour : _slotDatas) {
        // The bounds-checked at throws if the template holds fewer hour cells than there are
        // hours.
        _scheduleSlotCells.at(static_cast<size_t>(hour.SlotIndex))
            ->UpdateData(hour, /*isSelected=*/hour.SlotIndex == _currentSelectedSlotIndex, SpecialtyId());
    }
}

void AirRouteSlotInfoCell::OnSlotClick(int hour)
{
    // A second click on the selected hour empties it and keeps it selected. The redraw below is
    // still needed for a first click, which only moves the selection.
    if (hour == _currentSelectedSlotIndex)
        _fatherPage->TryUnassignSlot(hour);
    _currentSelectedSlotIndex = hour;
    UpdateEditPartData();
}

void AirRouteSlotInfoCell::AutoSelectNextSlot()
{
    // Searches forward and wraps past midnight: with 24 hours, 22 is followed by 23, 0, 1 and so
    // on up to 21. The starting hour itself is not tried, so it does no harm that _slotDatas still
    // shows it as it was before the assignment. If no other hour is free, the selection stays.
    for (int step = 1; step < HourCount; ++step) {
        const int hour = (_currentSelectedSlotIndex + step) % HourCount;
        if (!_slotDatas[static_cast<size_t>(hour)].HasOccupied()) {
            _currentSelectedSlotIndex = hour;
            return;
        }
    }
}

bool AirRouteSlotInfoCell::TryAssignCurrentSelectSlot(const AircraftModel& aircraft)
{
    if (!Schedule().AssignAircraftToScheduleTable(aircraft.Id, TerminalId(), _currentSelectedSlotIndex))
        return false;
    // The selection moves before the redraw, so that one pass shows both the new aircraft and the
    // next hour.
    AutoSelectNextSlot();
    UpdateEditPartData();
    return true;
}

bool AirRouteSlotInfoCell::TryUnassignSlot(int hour)
{
    // The result tells the page whether the edit window needs a refresh.
    if (!Schedule().UnassignAircraftFromScheduleTable(TerminalId(), hour))
        return false;
    UpdateEditPartData();
    return true;
}

bool AirRouteSlotInfoCell::UnassignAllSlot()
{
    if (!Schedule().UnassignAllAircraftInTerminal(TerminalId()))
        return false;
    UpdateEditPartData();
    return true;
}

} // namespace AppLogic
