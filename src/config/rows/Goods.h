#pragma once

#include "config/ConfigBean.h"
#include "config/enums/GoodsEnums.h"
#include "config/rows/Conditions.h"
#include "config/rows/Currency.h"
#include "config/rows/GameItems.h"
#include "config/rows/PushTimings.h"

#include <optional>
#include <string>
#include <vector>

namespace cfg {

/// What one purchase grants. Of an item's contents, the one with the highest priority is current.
struct GoodsContentInfo {
    static constexpr int TypeId = -1017134439;

    int Id = 0;
    std::vector<GameCurrencyNum> CurrencyContent;
    std::vector<OneOf<GameItem>> GameItemContent;
    NoneOrOneOf<ConditionBase> UsePriorityCondition; // while it fails, the priority is 0
    int Priority = 0;

    template <class F> void Fields(F& f)
    {
        FIELDS(f, Id, CurrencyContent, GameItemContent, UsePriorityCondition, Priority);
    }
};

/// One product of the store.
struct IAPItemInfo {
    static constexpr int TypeId = -2111008559;

    IAPID Id{};
    std::string NameIdt;
    std::string SKUAndroidGooglePlay;
    float PriceHub = 0; // as reported to analytics
    std::string DescHub;

    template <class F> void Fields(F& f) { FIELDS(f, Id, NameIdt, SKUAndroidGooglePlay, PriceHub, DescHub); }
};

/// A pack, a bundle of currency or an offer.
struct GoodsItemInfo {
    static constexpr int TypeId = -1431004721;

    int Id = 0;
    std::string NameIdt;
    int Quantity = 0; // purchases allowed; -1: unlimited
    GoodsReplenishType ReplenishType{};
    std::vector<int> GoodsContentList;
    std::vector<const GoodsContentInfo*> GoodsContentList_Ref;
    std::optional<int> FirstPurchaseGiftContent;
    const GoodsContentInfo* FirstPurchaseGiftContent_Ref = nullptr;
    std::optional<int> GiftContent; // with each purchase after the first gift
    const GoodsContentInfo* GiftContent_Ref = nullptr;
    GoodsPaymentType PaymentType{};
    std::optional<GameCurrencyNum> ExchangeCost;
    std::optional<IAPID> IAPId;
    const IAPItemInfo* IAPId_Ref = nullptr;
    bool NeedUnlcok = false;
    std::vector<OneOf<ConditionBase>> UnlockConditions;
    std::optional<int> UnlockDuration; // minutes on sale; none: for ever
    bool NeedExternalDisplay = false; // also shown in the offer strip
    std::vector<OneOf<ConditionBase>> ExternalDisplayTriggerCondition;
    std::string ExternalDisplayIconPath;
    bool NeedPackPush = false; // counts only together with NeedExternalDisplay
    int PushPriority = 0;
    std::vector<OneOf<ShopPackPushTiming>> PresetPushTiming;
    int PushTimes = 0;
    int PushTimesRecoveryType = 0; // 1: the count starts anew each UTC day
    int PushCoolDown = 0; // minutes

    template <class F> void Fields(F& f)
    {
        FIELDS(f, Id, NameIdt, Quantity, ReplenishType);
        f("GoodsContentList", GoodsContentList, GoodsContentList_Ref);
        f("FirstPurchaseGiftContent", FirstPurchaseGiftContent, FirstPurchaseGiftContent_Ref);
        f("GiftContent", GiftContent, GiftContent_Ref);
        FIELDS(f, PaymentType, ExchangeCost);
        f("IAPId", IAPId, IAPId_Ref);
        FIELDS(f, NeedUnlcok, UnlockConditions, UnlockDuration, NeedExternalDisplay, ExternalDisplayTriggerCondition,
            ExternalDisplayIconPath, NeedPackPush, PushPriority, PresetPushTiming, PushTimes, PushTimesRecoveryType,
            PushCoolDown);
    }
};

/// What an entry of a redemption code grants: the currency, or else the goods.
struct CDKeyRedeemItemInfo {
    static constexpr int TypeId = -9096685;

    int Id = 0;
    std::optional<GameCurrencyType> CurrencyType;
    std::optional<int> GoodsItemId;

    template <class F> void Fields(F& f) { FIELDS(f, Id, CurrencyType, GoodsItemId); }
};

} // namespace cfg
