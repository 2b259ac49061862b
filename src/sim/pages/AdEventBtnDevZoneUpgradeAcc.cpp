/*
 * Shows whether a zone's upgrade can be shortened now, and passes taps to the page's callback. The
 * zone's remaining skips and cool-down are read afresh each time the style is updated, which
 * happens once a second and whenever the ad state changes. Nothing about the zone is stored here
 * except the reference.
 */
#include "sim/pages/AdEventBtnDevZoneUpgradeAcc.h"

#include "app/App.h"
#include "app/account/AccountManager.h"
#include "app/utility/FormatUtility.h"
#include "framework/localization/UiUtility.h"
#include "platform/host/Clock.h"
#include "platform/scene/SceneObject.h"
#include "platform/ui/GreyEffect.h"
#include "platform/ui/controls/Button.h"
#include "platform/ui/text/Label.h"
#include "sim/SimManager.h"
#include "sim/zones/DevZoneModel.h"

namespace AppLogic {

namespace {

constexpr float TickInterval = 1; // seconds

} // namespace

void AdEventBtnDevZoneUpgradeAcc::Created()
{
    AdEventBtnCtrl::Created();
    btnClick->OnClick([this] {
        if (const std::function<void()> onClick = _onClick) // a copy: the page may set it anew meanwhile
            onClick();
    });
}

void AdEventBtnDevZoneUpgradeAcc::SetData(DevZoneModel& zone, std::function<void()> onClick)
{
    // Draws nothing itself: the new zone appears with the next UpdateBtnStyle.
    _refDevZoneModel = zone;
    _onClick = std::move(onClick);
}

void AdEventBtnDevZoneUpgradeAcc::Update()
{
    // Unscaled time, so the display keeps up when the game's time is slowed or paused.
    _tickTimer += FrameTime().Unscaled;
    if (_tickTimer < TickInterval)
        return;
    _tickTimer = 0;
    UpdateBtnStyle(); // the cool-down runs, and ends
}

void AdEventBtnDevZoneUpgradeAcc::UpdateBtnStyle()
{
    const DevZoneModel* zone = _refDevZoneModel.Get();
    // Without a zone the button keeps its last look.
    if (!zone)
        return;

    // Having no skips left outranks the cool-down: with 0 skips and 30 seconds to wait, the button
    // is grey and shows the skips, not the time. The ad state matters only while the offer stands.
    const bool hasRunOut = zone->UpgradeAccelerateTimesRemain() < 1;
    const bool isCoolingDown = !hasRunOut && zone->UpgradeAccelerateCoolDownRemain() > 0;
    const bool isOnOffer = !hasRunOut && !isCoolingDown;
    const bool isLoading = isOnOffer && CurrentAdEventState() == AdEventState::SDKLoading;
    const bool takesTicket = isOnOffer && CurrentAdEventState() == AdEventState::AdTicket;

    effectBgGreyScale->Factor = isOnOffer ? 0 : 1;
    // The normal face also serves the grey states, so exactly one of the three faces is active.
    rectNormalStyle->SetActive(!isLoading && !takesTicket);
    rectAdLoadingStyle->SetActive(isLoading);
    rectAdTicketStyle->SetActive(takesTicket);
    imgAdIcon->SetActive(!App::Instance().AccountManager().IsNoAds());
    rectFunctionInfoUnit->SetActive(!isLoading);
    textTimesLeft->Object().SetActive(!isCoolingDown);
    textCDRemain->Object().SetActive(isCoolingDown);
    rectAccInfoUnit->SetActive(!hasRunOut);

    const float saving = SimManager::Instance().GetDevZoneUpgradeAccelerateTime(zone->GetUpgradeTimeRemain());
    textAcceleratedTime->SetText("-" + FormatUtility::FormatTime(saving));
    textTimesLeft->SetText(UiUtility::GetText(
        "DevZoneBuildPage_SkipsLeft", zone->UpgradeAccelerateTimesRemain(), zone->MaxUpgradeAccelerateTimesLimit()));
    textCDRemain->SetText(FormatUtility::FormatTime(zone->UpgradeAccelerateCoolDownRemain()));
    textAdTicketValue->SetText(TicketsText());
}

} // namespace AppLogic
