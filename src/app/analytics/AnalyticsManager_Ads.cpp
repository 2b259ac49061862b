/*
 * Reports a rewarded video from the button's display to its completion, as one event name with a
 * changing status. `ListenToAds` registers the handlers for the SDK's messages, while the ad
 * manager calls the button and reward methods directly. Paid revenue goes further: into the
 * account's total, then to the threshold tokens that depend on it, and into a small cache in the
 * preferences.
 */
#include "app/analytics/AnalyticsManager.h"

#include "app/App.h"
#include "app/account/AccountManager.h"
#include "app/ads/AdEventManager.h"
#include "app/analytics/AnalyticsRecordManager.h"
#include "app/analytics/Hub.h"
#include "app/sdk/AppConfig.h"
#include "app/sdk/SdkAdManager.h"
#include "app/sdk/SdkAnalyticsManager.h"
#include "app/utility/Parsing.h"
#include "config/rows/AdEvents.h"
#include "framework/messages/MessageSystem.h"
#include "framework/time/AppTimeUtil.h"
#include "platform/core/RunState.h"
#include "platform/host/Host.h"
#include "platform/host/Preferences.h"

namespace AppLogic {

namespace {

// Placements whose button was reported since their last reset.
struct ShownAdButtons {
    std::set<AdEventId> Reported;
};

// Sends nothing for a no-ads account. A placement without a row, or with an empty page name, is
// reported under its id, and a revenue of 0 leaves the price out.
void HubVideo(AdEventId id, std::string_view status, double revenue = 0)
{
    if (App::Instance().AccountManager().IsNoAds())
        return;

    const AdEventModel* placement = App::Instance().AdEventManager().GetAdEventModel(id);
    const bool hasPageName = placement && !placement->Info->HubEventEventPageParam.empty();
    std::vector<Hub::Parameter> parameters{
        {"event_page", hasPageName ? placement->Info->HubEventEventPageParam : ToString(id)},
        {"ads_platform", SdkAdManager::RewardAdPlatform()},
        {"ads_status", status},
    };
    if (revenue > 0)
        parameters.push_back({"ads_price", revenue});
    Hub::Event("ads_video", parameters);
}

// The limit is 259,200 seconds and still counts as within. `App::Exists` is asked first so that
// `Instance` is not used without an app.
bool IsWithinThreeDays()
{
    return App::Exists() && App::Instance().AccountManager().GetTimePassFromFirstLogin() <= 3 * 86'400;
}

// The record is what makes it once: a token noted there is not sent again. Empty tokens are
// skipped.
void SendTokenOnce(const std::string& token)
{
    AnalyticsRecordManager& record = App::Instance().AnalyticsRecordManager();
    if (token.empty() || record.IsAnalyticEventTriggered(AnalyticEventPlatform::Attribution, token))
        return;

    SdkAnalyticsManager::AttributionSetEvent(token);
    record.RecordAnalyticEventTriggered(AnalyticEventPlatform::Attribution, token);
}

void OnRevenueReach_IAA_IAP()
{
    if (!IsWithinThreeDays())
        return;

    const AccountManager& account = App::Instance().AccountManager();
    // Thresholds are in cents, the account's sums in whole units: 0.30 from ads and 0.99 from
    // purchases make 129, which passes 100 but not 150. Every threshold passed is tried each time,
    // and `SendTokenOnce` drops those already sent.
    for (const auto& [cents, token] : AppConfig::Instance().revenueTokens) {
        if (cents <= (account.GetAdRevenue() + account.GetIapRevenue()) * 100)
            SendTokenOnce(token);
    }
}

/// Besides each impression, the service hears of every full cent; what is short of one waits in the preferences.
void SendAppAnalyticsRevenueEvents(double revenue)
{
    constexpr std::string_view CacheKey = "local_revenue_cache";
    const AdRevenueJsonInfo* info = SdkAdManager::LastAdRevenue();
    SdkAnalyticsManager::AppAnalyticsEvent("ad_impression", info, revenue);
    SdkAnalyticsManager::AppAnalyticsEvent("Ad_Impression_Revenue", info, revenue);

    Preferences& preferences = Host::Current().Preferences();
    // A missing or unreadable cache counts as 0. With 0.004 kept and 0.003 new, 0.007 is saved and
    // no total is sent. Another 0.005 makes 0.012, which is sent whole, and the cache starts again
    // at 0.
    double total = ParseNumber<double>(preferences.GetText(CacheKey)).value_or(0) + revenue;
    if (total >= 0.01)
        SdkAnalyticsManager::AppAnalyticsEvent("Total_Ads_Revenue_001", info, std::exchange(total, 0));
    preferences.SetText(CacheKey, FormatNumber(total));
}

void OnAdShowSucc(const SdkAdShowEvent& ad)
{
    if (ad.AdType != SdkAnalyticsManager::RewardedVideo)
        return;

    App::Instance().AnalyticsRecordManager().SetAnalyticsInfo(AnalyticsInfoType::Add, "VideoRewardTotalCount", 1);
    const AdEventId id = AdEventManager::GetSid(ad.AdId);
    HubVideo(id, "show_ad");
    // Once the video has been shown, the next display of its button counts as a new one.
    AnalyticsManager::ResetPageAdShowCount(id);
}

void OnAdClicked(const SdkAdClickEvent& ad)
{
    if (ad.AdType == SdkAnalyticsManager::RewardedVideo)
        HubVideo(AdEventManager::GetSid(ad.AdId), "click_ad");
}

void OnAdRevenuePaid(const SdkAdRevenuePaidEvent& paid)
{
    // A negative revenue is dropped altogether. Zero still sends the impression events and the
    // status, but counts neither as a watched ad nor towards the thresholds.
    if (paid.Revenue < 0)
        return;

    const App& app = App::Instance();
    if (paid.Revenue > 0) {
        app.AnalyticsRecordManager().RecordAdWatched();
        // Must come before the threshold check, which reads the account's total.
        app.AccountManager().AddAdRevenue(paid.Revenue);
        OnRevenueReach_IAA_IAP();
    }
    SendAppAnalyticsRevenueEvents(paid.Revenue);
    // The placement is the one last requested from the ad manager, not one read from the message.
    HubVideo(app.AdEventManager().GetVideoSceneIdNow(), "revenuepaid", paid.Revenue);
}

} // namespace

void AnalyticsManager::ListenToAds()
{
    MessageSystem::Register(&OnAdShowSucc);
    MessageSystem::Register(&OnAdClicked);
    MessageSystem::Register(&OnAdRevenuePaid);
}

// `insert` tells whether the id was new, so repeated displays stay silent until the reset. The id
// is noted even if `HubVideo` sends nothing.
void AnalyticsManager::OnRewardVideoBtnShow(AdEventId id)
{
    if (RunState<ShownAdButtons>().Reported.insert(id).second)
        HubVideo(id, "show_button");
}

void AnalyticsManager::ResetPageAdShowCount(AdEventId id)
{
    RunState<ShownAdButtons>().Reported.erase(id);
}

void AnalyticsManager::OnGetVideoReward(AdEventId id, bool isFake)
{
    if (isFake)
        return;

    // Sent for every completed video, without the once-only record.
    SdkAnalyticsManager::AttributionSetEvent(AppConfig::Instance().videoWatchedToken);
    HubVideo(id, "complete_ad");
    Hub::Set("last_complete_ad", AppTimeUtil::GetNowSecond());
    HubUserAdd("total_complete_ad", "1");
}

void AnalyticsManager::OnDiamondUseInThreeDays()
{
    if (IsWithinThreeDays())
        SdkAnalyticsManager::AttributionSetEvent(AppConfig::Instance().diamondUseToken);
}

void AnalyticsManager::OnDiamondGachaInThreeDays()
{
    if (IsWithinThreeDays())
        SendTokenOnce(AppConfig::Instance().diamondGachaToken);
}

} // namespace AppLogic
