#pragma once

#include "app/ads/AdEventBtnCtrl.h"
#include "platform/tasks/Task.h"

#include <functional>
#include <map>
#include <string>
#include <string_view>
#include <vector>

namespace cfg {
struct AdEventInfo;
}

namespace AppLogic {

struct AdWatchedEvent { }; // a video was watched; its reward follows
struct AdVideoRewardAcquireEvent { }; // a reward was applied, however it was paid for

enum class AdEventError { None, UnknownPlacement, NoVideoReady };

struct AdEventModel {
    AdEventId Id{};
    const AdEventInfo* Info = nullptr;
    int AdTicketCost = 1;
};

/// Every reward that a video can earn goes through here, and is paid with no-ads, with tickets, or with the video.
class AdEventManager {
public:
    void Init();
    void Update(float frameTime);

    /// True when the reward was granted at once or its video has started. A video's reward comes frames later, or
    /// never: let `onVideoRewardGrant` hold `Ref`s only.
    bool TryCallAdEvent(AdEventId id, std::function<void()> onVideoRewardGrant, AdEventError* outError = nullptr);

    AdEventState GetAdEventState(AdEventId id) const;
    int GetAdTicketCost(AdEventId id) const; // 0 for an id without a row
    const AdEventModel* GetAdEventModel(AdEventId id) const;
    bool IsSdkAdVideoReady() const;

    /// The placement of the last request.
    AdEventId GetVideoSceneIdNow() const { return _sid; }
    static AdEventId GetSid(std::string_view name) { return ParseEnum<AdEventId>(name).value_or(AdEventId::ExtraCash); }
    static std::string GetVid(AdEventId id) { return ToString(id); }

    /// For a placement that is shown without an ad button.
    void CallAdEventDisplayManually(AdEventId id);
    void RegisterAdEventBtnInDisplay(AdEventBtnCtrl& button);
    void UnRegisterAdEventBtnInDisplay(AdEventBtnCtrl& button);

private:
    AdEventError CallAdEvent(AdEventId id, std::function<void()> onVideoRewardGrant);
    void OnVideoWatched(AdEventId id);
    Task<> PayForVideo(AdEventId id);
    void ApplyAdEventReward(AdEventId id);
    void DrawDebugPanel();

    std::vector<AdEventModel> _adEventModelList;
    std::map<AdEventId, std::function<void()>> _inProcessAdEvents;
    std::vector<AdEventBtnCtrl*> _adEventBtnsInDisplay;
    AdEventId _sid{};
    float _timer = 0;

    AdEventId _debugSelection{};
    AdEventError _debugResult = AdEventError::None;
};

} // namespace AppLogic
