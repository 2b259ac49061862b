/*
 * Keeps the top bar up to date and leads from it to other screens. Events drive the rating, power
 * figures and flight banner while the page is enabled, whereas the clock is polled every frame.
 * Opening fills in rating and power from the managers, so the bar does not wait for a first event.
 * Taps on a currency or on the power button are turned down while the turntable rotates; the
 * others go on to a state change or a zone selection.
 */
#include "app/pages/TopInfoPage.h"

#include "app/App.h"
#include "app/account/AccountManager.h"
#include "app/pages/widgets/BroadcastScrollBanner.h"
#include "app/states/FeatureJumps.h"
#include "fleet/flights/FlightScheduleManager.h"
#include "framework/audio/AudioManager.h"
#include "framework/audio/ClickSound.h"
#include "framework/localization/LocalizationHelper.h"
#include "framework/localization/UiUtility.h"
#include "liveops/turntable/TurntableManager.h"
#include "platform/motion/Tween.h"
#include "platform/scene/SceneObject.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/controls/Button.h"
#include "platform/ui/pictures/Picture.h"
#include "platform/ui/text/Label.h"
#include "sim/SimEvents.h"
#include "sim/SimManager.h"
#include "sim/zones/DevZoneModel.h"
#include "ui/pages/UIManager.h"
#include "ui/widgets/NumberRoller.h"

#include <utility>

namespace AppLogic {

namespace {

constexpr float FullBarRating = 2000;
constexpr float InfoAreaMargin = 26;

bool CheckCanJumpToOtherPage()
{
    return !App::Instance().TurntableManager().IsTurntableRotating();
}

void OnPowerAddBtnPressed()
{
    if (!CheckCanJumpToOtherPage())
        return;
    SimManager& sim = App::Instance().SimManager();
    // Selects the first power zone of the list; on a map without one the tap does nothing.
    if (const auto powerZones = sim.DevZoneModels().OfType(DevZoneType::Power); !powerZones.empty())
        sim.SelectDevZone(*powerZones.front());
}

void JumpToShop(int categoryId)
{
    StateMachine<AppStateId>& states = AppStateMachine::Instance();
    // With the shop already active, scrolling is enough; otherwise the category travels along as
    // the state's parameter.
    if (states.IsActive(AppStateId::ShopPageState))
        states.GetState<ShopPageState>(AppStateId::ShopPageState).ScrollToCategory(categoryId);
    else
        states.GoTo(AppStateId::ShopPageState, /*pushToStack=*/false, ShopPageState::StateParam::New(categoryId));
}

void JumpToSourceOf(GameCurrencyType type)
{
    using enum GameCurrencyType;
    switch (type) {
    case Cash:
        return JumpToShop(ShopCategory::Cash);
    case Diamond:
        return JumpToShop(ShopCategory::Diamonds);
    case Gold:
        return OrderPageState::TryGoTo(/*pushToStack=*/false);
    case Widget:
    case AdvancedWidget:
        return AppStateMachine::Instance().GoTo(AppStateId::GachaSystemState, /*pushToStack=*/false);
    case Wrench:
    case SliverWrench:
    case GoldenWrench:
        return JumpToShop(ShopCategory::Wrenches);
    // Currencies without a case lead nowhere.
    default:
        return;
    }
}

std::string BroadcastOf(const TerminalBroadcast& flight)
{
    // Without an aircraft name the text speaks of the terminal alone.
    if (flight.AircraftNameIdt.empty())
        return UiUtility::GetText("UI_TopInfoPage_ScrollerCurrentVuda", flight.TerminalNumber);

    const std::string aircraft = UiUtility::GetText(flight.AircraftNameIdt);
    // The two texts take their arguments in opposite order: terminal then aircraft for a flight
    // queueing to leave, aircraft then terminal for the other. Swapping them would put the name in
    // the number's place.
    return flight.IsQueueingToLeave
        ? UiUtility::GetText("UI_TopInfoPage_ScrollerCurrentAircraft", flight.TerminalNumber, aircraft)
        : UiUtility::GetText("UI_TopInfoPage_ScrollerNextAircraft", aircraft, flight.TerminalNumber);
}

} // namespace

TopInfoPage* TopInfoPage::IfOpen()
{
    return App::Instance().UIManager().GetPage<TopInfoPage>(UIPageId::TopInfoPage);
}

void TopInfoPage::Created()
{
    UIPage::Created();
    // The same button unfolds and folds the panel, going by the panel's own active flag.
    _btnCurrencyPanel->OnClick([this] { SetResPanelShown(!_resPanel->OwnActive()); });
    _btnCloseResourcePanel->OnClick([this] { SetResPanelShown(false); });
    OnClickWithSound(*_powerAddBtn, &OnPowerAddBtnPressed);
    _btnPlayInfo->OnClick([] { RatingHelpState::TryGoTo(/*pushToStack=*/false); });
}

void TopInfoPage::Enabled()
{
    UIPage::Enabled();
    Listen<GlobalRatingChangeEvent, EntryLevelPostEvent>([this] { UpdateGlobalRating(); });
    Listen<EntryLevelPostEvent>([this] { ShowPower(); }); // a map without power sends no change
    Listen<TotalPowerGenerationUpdateEvent>([this](const TotalPowerGenerationUpdateEvent& power) {
        _powerGeneratedText->SetTargetValue(power.NewValue, /*showEffect=*/true);
    });
    Listen<TotalElectricityConsumptionUpdateEvent>([this](const TotalElectricityConsumptionUpdateEvent& use) {
        _powerCostText->SetTargetValue(use.NewValue, /*showEffect=*/true);
    });
    // Hands over new texts without ReloadData, unlike the map and language handler below, so the
    // running line is not started anew.
    Listen<ShowActionBroadcastChangeEvent>([this] { UpdateBroadcastScrollerText(); });
    // The running line starts anew, or it would go on about the last map's flights, or in the last language.
    Listen<EntryLevelPostEvent, CurrentLanguageChangedEvent>([this] {
        UpdateBroadcastScrollerText();
        _broadcastScroll->ReloadData();
    });

    UpdateBroadcastScrollerText();
    _broadcastScroll->ReloadData();
    _broadcastScroll->StartScroll();
}

void TopInfoPage::Disabled()
{
    Listening::Disabled();
    if (_broadcastScroll)
        _broadcastScroll->StopScroll();
}

void TopInfoPage::OnOpenBefore()
{
    UIPage::OnOpenBefore();
    UpdateGlobalRating();
    ShowPower();
}

void TopInfoPage::ShowPower()
{
    const SimManager& sim = App::Instance().SimManager();
    // Takes the cached totals without the effect, which is kept for changes that come in while the
    // page is listening.
    _powerCostText->SetTargetValue(sim.TotalElectricityConsumptionCache(), /*showEffect=*/false);
    _powerGeneratedText->SetTargetValue(sim.TotalPowerGenerationCache(), /*showEffect=*/false);
}

void TopInfoPage::Update()
{
    const SimManager& sim = App::Instance().SimManager();
    const int minuteOfDay = sim.SimTimeHour() * 60 + sim.SimTimeMinute();
    // The exchange stores the new minute and returns the old one, so the label is rewritten when
    // the minute changes and not every frame. At 7:05 the value is 7 * 60 + 5 = 425. The initial
    // -1 matches no time of day, so the first frame writes the label.
    if (std::exchange(_shownMinuteOfDay, minuteOfDay) != minuteOfDay)
        _timeText->SetText(Fill("{0:00}:{1:00}", sim.SimTimeHour(), sim.SimTimeMinute()));
}

void TopInfoPage::SetCenteredState(bool isCentered)
{
    // By the anchors, so that the blocks follow a window that changes its size: 0 is the corner, 0.5 the middle
    const auto place = [this](float anchor) {
        // Offsets grow with the anchor so that the centred blocks span the canvas's least width.
        // Were that 1000, an anchor of 0.5 would put the rank block at -500 and the info area at
        // 500 - 26 = 474 from the middle; an anchor of 0 gives 0 and -26 from the corners.
        const float fromMiddle = anchor * Canvas::LeastSize.x;
        _rectRank->SetAnchors({anchor, 1}, {anchor, 1});
        _rectRank->SetX(-fromMiddle);
        _rectInfoArea->SetAnchors({1 - anchor, 1}, {1 - anchor, 1});
        _rectInfoArea->SetX(fromMiddle - InfoAreaMargin);
    };
    // Starts from the present anchor, so a call made halfway through a move goes on from there
    // without a jump.
    Vary(_rectRank->AnchorMin().x, isCentered ? 0.5f : 0, {.Seconds = 0.5f}, place).For(*this);
}

void TopInfoPage::JumpFromResourceBar(GameCurrencyType type)
{
    if (CheckCanJumpToOtherPage())
        JumpToSourceOf(type);
    // The panel folds, with its click sound, even if the turntable has blocked the jump.
    SetResPanelShown(false);
}

void TopInfoPage::SetResPanelShown(bool isShown)
{
    AudioManager::PlaySound(AudioClipName::ClickUI);
    _resPanel->SetActive(isShown);
    // Panel and close button are switched together, so the button is there just while there is
    // something to fold.
    _btnCloseResourcePanel->Object().SetActive(isShown);
}

bool TopInfoPage::OnMobileNativeBackEvent()
{
    const bool isUnfolded = _resPanel->IsActive(); // nothing behind it takes a tap then
    if (isUnfolded)
        SetResPanelShown(false);
    // False means the key was used up by folding the panel; true means that nothing was done with
    // it here.
    return !isUnfolded;
}

void TopInfoPage::UpdateGlobalRating()
{
    const int rating = App::Instance().AccountManager().GlobalRating();
    _textCurrentSimLevelScore->SetText(std::to_string(rating));
    // The bar is full at 2000: a rating of 500 fills a quarter.
    _imgCurrentSimLevelProgress->SetFillAmount(static_cast<float>(rating) / FullBarRating);
}

void TopInfoPage::UpdateBroadcastScrollerText()
{
    std::vector<std::string> texts;
    for (const TerminalBroadcast& flight : App::Instance().FlightScheduleManager().BroadcastsOfCurrentShift())
        texts.push_back(BroadcastOf(flight));
    // Replaces the whole list, which is empty when the current shift has no broadcasts.
    _broadcastScroll->SetData(std::move(texts));
}

} // namespace AppLogic
