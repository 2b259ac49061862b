#pragma once

#include "app/Prelude.h"
#include "framework/config/ConfigBase.h"
#include "platform/core/OrderedMap.h"

namespace AppLogic {

/// What sets one build apart. The keys and tokens are filled in by whoever publishes it, and are never logged.
struct AppConfig final : GameConfig<AppConfig> {
    std::string packageName;
    std::string version = "1.0.0";
    int bundleVersionCode = 100;
    std::string appleDeveloperTeamID;
    std::string iOSManualProvisioningProfileID;

    std::string protocolURL; // the terms of service
    std::string privacyURL;
    std::string GDPRMail;
    std::string supportMail;
    std::string storePageURL; // the application id is appended
    std::string writeReviewURL; // likewise

    std::string mediationName;
    std::string mediationSdkKey;
    std::string mediationRewardId;
    std::string mediationInterId;
    std::string mediationBannerId;
    std::string mediationSplashId;
    std::string mediationNativeId;
    std::string attributionId;
    std::string hubAppId;
    std::string GameCodeAppKey;

    // Events of the attribution service; one without a token isn't sent
    std::string videoWatchedToken;
    std::string diamondGachaToken;
    std::string diamondUseToken;
    OrderedMap<int, std::string> revenueTokens; // by threshold, in cents
    OrderedMap<int, std::string> levelReachTokens; // by global rating

    bool useDevelopmentHandlers = false; // answer locally instead of asking the phone
    bool acceptEveryRedemptionCode = false; // lets the development handler pay for any code

    template <class F> void Fields(F& f)
    {
        FIELDS(f, packageName, version, bundleVersionCode, appleDeveloperTeamID, iOSManualProvisioningProfileID,
            protocolURL, privacyURL, GDPRMail, supportMail, storePageURL, writeReviewURL, mediationName,
            mediationSdkKey, mediationRewardId, mediationInterId, mediationBannerId, mediationSplashId,
            mediationNativeId, attributionId, hubAppId, GameCodeAppKey, videoWatchedToken, diamondGachaToken,
            diamondUseToken, revenueTokens, levelReachTokens, useDevelopmentHandlers, acceptEveryRedemptionCode);
    }
};

} // namespace AppLogic
