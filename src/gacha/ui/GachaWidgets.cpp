/*
 * Holds what the draw pages share: the odds text, the button with up to two price lines, and the
 * single-draw button with its exclusive looks. A derived button decides in UpdateBtnStyle which
 * look fits, and ShowLook switches to it. That decision is repeated by the timer in Update and on
 * every change of the ad state.
 */
#include "gacha/ui/GachaWidgets.h"

#include "app/utility/FormatUtility.h"
#include "config/TableManager.h"
#include "config/rows/Aircraft.h"
#include "framework/audio/ClickSound.h"
#include "framework/localization/UiUtility.h"
#include "platform/core/Text.h"
#include "platform/host/Clock.h"
#include "platform/scene/SceneObject.h"
#include "platform/ui/controls/Button.h"
#include "platform/ui/pictures/Picture.h"
#include "platform/ui/text/Label.h"
#include "ui/pieces/CountDown.h"
#include "ui/pieces/PriceButton.h"

#include <map>

namespace AppLogic {

std::string QualityNameOf(AircraftQualityType quality)
{
    return UiUtility::GetText(TableManager::Tables().TbAircraftUpgrade.Get(quality).NameIdt);
}

std::string OddsTextOf(std::span<const std::vector<GachaWeightInfo>> weightSets)
{
    // The map adds up entries of equal quality and sorts the text by the enum's order.
    std::map<AircraftQualityType, double> percents;
    for (const std::vector<GachaWeightInfo>& weights : weightSets) {
        double total = 0;
        for (const GachaWeightInfo& info : weights)
            total += info.Weight;
        for (const GachaWeightInfo& info : weights) {
            // Each set is scaled to 100% and then divided by the number of sets. Weights 1 and 1
            // in one set and 1 and 3 in another give 50/2 + 25/2 = 37.5% and 25 + 37.5 = 62.5%.
            // Skipping zero weights keeps impossible qualities out of the text.
            if (info.Weight > 0)
                percents[info.AircraftQuality] += 100.0 * info.Weight / total / static_cast<double>(weightSets.size());
        }
    }

    std::string text;
    for (const auto& [quality, percent] : percents)
        text += Fill("{0}{1} {2:0.##}%", text.empty() ? "" : "   ", QualityNameOf(quality), percent);
    return text;
}

void GachaPriceButton::Show(const GachaPrice& price)
{
    // The last line is the main price, and the first gets its own row only when there are two or
    // more. Lines must not be empty, since front() and back() are read regardless.
    button->Show(price.Lines.back());
    button->SetDiscount(price.Discount ? Fill("{0}%", GachaPrice::NoDiscount - *price.Discount) : "");

    rectFirstLine->SetSiblingIndex(0); // the template can only append it
    rectFirstLine->SetActive(price.Lines.size() > 1);
    imgFirstLineIcon->SetSprite(price.Lines.front().GetCurrencySprite());
    textFirstLineValue->SetText(price.Lines.front().FormatValue());

    rectOriginPriceUnit->SetActive(price.NormalCurrencyOriginPrice.has_value());
    imgOriginPriceIcon->SetSprite(price.Lines.back().GetCurrencySprite());
    // The 0 only fills a label whose parent unit was hidden just above.
    textOriginPriceValue->SetText(FormatUtility::FormatDiamond(price.NormalCurrencyOriginPrice.value_or(0)));
}

void GachaPriceButton::OnClick(std::function<void()> handler)
{
    OnClickWithSound(*button->Btn, std::move(handler));
}

void GachaAdDrawButton::Created()
{
    AdEventBtnCtrl::Created();
    for (Button* look : Object().AllBelow<Button>()) {
        // The handler looks up OnBtnClick at the time of the click, so the owner may assign it
        // after this. It must be set before the first click, because calling an empty
        // std::function throws.
        OnClickWithSound(*look, [this] { OnBtnClick(); });
    }
}

void GachaAdDrawButton::Update()
{
    // Unscaled time keeps the countdown looks current even when game time is slowed or paused.
    _updateTimer += FrameTime().Unscaled;
    if (_updateTimer >= 1) {
        _updateTimer = 0;
        UpdateBtnStyle();
    }
}

const Link<SceneObject>& GachaAdDrawButton::VideoLook() const
{
    const AdEventState state = CurrentAdEventState();
    // A ticket comes before loading. The NoAds state never gets here from ShowAllowanceOf, which
    // handles it first.
    return state == AdEventState::AdTicket  ? rectTicketStyle
        : state == AdEventState::SDKLoading ? rectLoadingStyle
                                            : rectAdsStyle;
}

void GachaAdDrawButton::ShowLook(const Link<SceneObject>& look, std::string_view countDownIdt, double secondsLeft)
{
    for (const Link<SceneObject>& each :
        {rectAdsStyle, rectNoAdsStyle, rectLoadingStyle, rectTicketStyle, rectOtherStyle})
        each->SetActive(each.Get() == look.Get());
    textTickets->SetText(TicketsText());

    NextCD->Object().SetActive(!countDownIdt.empty());
    if (!countDownIdt.empty()) {
        textNextCDReason->SetText(UiUtility::GetText(countDownIdt));
        NextCD->Show(secondsLeft);
    }
}

} // namespace AppLogic
