/*
 * Plays back a finished draw that SetData has stored. ShowOpening presents one aircraft at a time
 * and starts a wait, during which OnPress swallows every click on the page's buttons. Next steps
 * through the slots and ends, like Skip, in ShowTenResult. From there or from a single draw, the
 * player either claims, which closes the page and leaves the scene, or pays for another draw from
 * the same box.
 */
#include "gacha/ui/GachaResultPageV2.h"

#include "app/App.h"
#include "app/utility/FormatUtility.h"
#include "config/TableManager.h"
#include "fleet/AircraftManager.h"
#include "framework/audio/AudioManager.h"
#include "framework/audio/ClickSound.h"
#include "framework/localization/UiUtility.h"
#include "gacha/boxes/GachaManagerV2.h"
#include "gacha/scene/GachaCinematicControllerV2.h"
#include "platform/tasks/Waits.h"
#include "platform/ui/UiGroup.h"
#include "platform/ui/UiTweens.h"
#include "platform/ui/controls/Button.h"
#include "platform/ui/pictures/Picture.h"
#include "platform/ui/text/Label.h"
#include "ui/pieces/AircraftCard.h"
#include "ui/pieces/CellList.h"

namespace AppLogic {
namespace {

constexpr double RiseSeconds = 1.84;

GachaManagerV2& Boxes()
{
    return App::Instance().GachaManagerV2();
}

// The reward id must belong to a known aircraft, as the pointer is dereferenced unchecked.
const AircraftModel& AircraftOf(const GachaV2::GachaSlotCinematicData& opening)
{
    return *App::Instance().AircraftManager().GetAircraftModel(opening.RewardItemId);
}

void ShowExtra(Picture& icon, Label& value, const GameCurrencyNum& extra)
{
    icon.SetSprite(extra.GetCurrencySprite());
    value.SetText("X" + FormatUtility::FormatNumber(static_cast<double>(extra.Num)));
}

} // namespace

void AircraftGachaCellPrefab::SetData(const GachaV2::GachaSlotCinematicData& opening)
{
    const AircraftModel& aircraft = AircraftOf(opening);
    _card->ShowAsPrize(aircraft, /*isDuplicate=*/!opening.IsNew);
    _card->SetNew(opening.IsNew);
    // The clamp comes before the cast because a negative rank would turn into a huge size_t. A
    // rank above the quality's maximum shows the maximum.
    const int stars = std::clamp(aircraft.Rank, 0, AircraftManager::GetMaxRank(aircraft.QualityType()));
    _stars->SetCount(static_cast<size_t>(stars));
    if (const auto* row = TableManager::Tables().TbGachaDuplicateRefundV2.GetOrDefault(aircraft.QualityType()))
        _refund->SetSprite(row->RefundContent.GetCurrencySprite(GameCurrencySpriteType::Few));
}

void GachaResultPageV2::Created()
{
    UIPage::Created();
    // With ten slots, index 8 leads to slot 9, and index 9 leads to the summary.
    OnPress(*BtnNext, [this] { _index + 1 < _data.SlotDatas.size() ? ShowOpening(_index + 1) : ShowTenResult(); });
    OnPress(*BtnSkip, [this] { ShowTenResult(); });
    OnPress(*BtnClaim, [this] { Claim(); });
    OnPress(*BtnTenClaim, [this] { Claim(); });
    OnPress(*BtnPay->Object().Get<Button>(), [this] { OpenAgain(/*isTenGacha=*/false); });
    OnPress(*BtnTenPay->Object().Get<Button>(), [this] { OpenAgain(/*isTenGacha=*/true); });
}

void GachaResultPageV2::OnPress(Button& button, std::function<void()> handler)
{
    // The wait is tested at the moment of the click, so a press during the rise is lost rather
    // than queued.
    OnClickWithSound(button, [this, handler = std::move(handler)] {
        if (!_animation.IsRunning())
            handler();
    });
}

void GachaResultPageV2::SetData(const GachaV2::GachaProcessData& gachaProcessData)
{
    // The page keeps its own copy, since later clicks still read the slots, the extras and the box
    // id.
    _data = gachaProcessData;
    _nextLayer->SetActive(_data.IsTenGacha);
    _endLayer->SetActive(!_data.IsTenGacha);
    SingleView->SetActive(true);
    TenView->Object().SetActive(false);

    // A draw paid with score can't be repeated for currency here, so its button is hidden and no
    // price is asked for.
    BtnPay->Object().SetActive(!_data.IsScoreGacha);
    if (!_data.IsScoreGacha)
        BtnPay->Show(Boxes().GetCurrentDrawPrice(_data.GachaModelID, /*isTen=*/false));
    // Needs at least one slot: ShowOpening reads with at(), which throws when the index is out of
    // range.
    ShowOpening(0);
}

void GachaResultPageV2::ShowOpening(size_t index)
{
    _index = index;
    const GachaV2::GachaSlotCinematicData& opening = _data.SlotDatas.at(index);
    const AircraftModel& aircraft = AircraftOf(opening);

    LargeCard->SetData(opening);
    QualityIcon->SetSprite(AircraftManager::GetQualityIcon(aircraft.QualityType()));
    QualityText->SetText(QualityNameOf(aircraft.QualityType()));
    Description->SetText(UiUtility::GetText(aircraft.Info.DescIdt));
    Specialty->SetActive(aircraft.HasSpecialty());
    // The icon and name are filled only when there is specialty data to read.
    if (const AircraftSpecialtyData* specialty = aircraft.CurrentSpecialtyData) {
        SpecialtyIcon->SetSprite(AircraftManager::GetSpecialtyIcon(specialty->Id));
        SpecialtyName->SetText(UiUtility::GetText(specialty->NameIdt));
    }
    ShowExtra(*ExtraIcon, *ExtraValue, opening.FinalExtraReward);

    // Puts the view back to the start of the clip before it plays, as the same clip runs again for
    // each slot.
    Animation->SampleAnimationFirstFrame(ClipName);
    Animation->Play(ClipName);
    Boxes().CinematicController().PlayGachaAnimation(opening);
    AudioManager::PlaySound(AudioClipName::GachaReward);
    // Ends any earlier wait, so that the buttons stay deaf for the full rise of this aircraft.
    _animation.Stop();
    _animation = StartFor(*this, AsTask(RealSeconds(RiseSeconds)));
}

void GachaResultPageV2::ShowTenResult()
{
    Boxes().CinematicController().HidePedestal();
    SingleView->SetActive(false);
    TenView->Object().SetActive(true);
    Fade(*TenView, 0, 1, {.Seconds = 0.3f, .Easing = Ease::Linear});

    // The number of cards in the layout sets the loop, so the draw must hold at least that many
    // slots; at() throws if it has fewer.
    for (size_t i = 0; i < TenCards.size(); ++i)
        TenCards[i]->SetData(_data.SlotDatas.at(i));
    BtnTenPay->Show(Boxes().GetCurrentDrawPrice(_data.GachaModelID, /*isTen=*/true));

    // Works on a copy so that the swap leaves the stored result in its order. Widgets take the
    // first place: diamonds then widgets become widgets in A and diamonds in B. With a single
    // extra, the parent of icon B is switched off. An empty list would throw at extras.at(0).
    std::vector<GameCurrencyNum> extras = _data.FinalExtraRewards;
    const bool hasTwo = extras.size() > 1;
    if (hasTwo && extras[1].Type == GameCurrencyType::Widget)
        std::swap(extras[0], extras[1]);
    ShowExtra(*ExtraIconA, *ExtraValueA, extras.at(0));
    ExtraIconB->Object().Parent()->SetActive(hasTwo);
    if (hasTwo)
        ShowExtra(*ExtraIconB, *ExtraValueB, extras[1]);
}

void GachaResultPageV2::OpenAgain(bool isTenGacha)
{
    // When the draw can't start, nothing is presented and this page stays as it is.
    if (const auto result = Boxes().TryStartGachaProcessGameCurrency(_data.GachaModelID, isTenGacha))
        Boxes().StartGachaCinematic(*result);
}

void GachaResultPageV2::Claim()
{
    CloseSelf();
    Boxes().ExitGachaCinematicScene();
}

} // namespace AppLogic
