/*
 * Decides for one box whether it can be opened by way of ads, whether its own currency covers an
 * opening, and which odds apply. The first and last compare the account's global rating with
 * levels from the config at the moment of the call, so answers can change as the rating does.
 */
#include "gacha/boxes/GachaPoolModelV2.h"

#include "app/App.h"
#include "app/account/AccountManager.h"
#include "app/utility/GameCurrencyUtility.h"
#include "config/TableManager.h"
#include "platform/core/Text.h"

namespace AppLogic {

GachaPoolModelV2::GachaPoolModelV2(const GachaPoolInfoV2& info, Archives& archives)
    : GachaPoolBase(info, TableManager::Tables().TbGachaRewardItemV2.DataList(), archives)
{
    MendCount(Archive().TenGachaCounter);
}

bool GachaPoolModelV2::IsAdsUnlock() const
{
    return App::Instance().AccountManager().GlobalRating() >= Info.AdsPlayerLvLimit;
}

bool GachaPoolModelV2::CanPayOnce() const
{
    return Info.DedicatedCurrencyPrice && GameCurrencyUtility::Check(*Info.DedicatedCurrencyPrice);
}

const GachaSlotInfoV2& GachaPoolModelV2::GetCurrentGachaSlotInfo() const
{
    const int rating = App::Instance().AccountManager().GlobalRating();
    const GachaSlotInfoV2* current = nullptr;
    for (const GachaSlotInfoV2& slot : Info.GachaSlotList) {
        // The highest OpenLevel within the rating wins, whatever the order of the list: levels 1,
        // 5 and 10 at rating 7 give 5. Of equal levels the first stays.
        if (slot.OpenLevel <= rating && (!current || slot.OpenLevel > current->OpenLevel))
            current = &slot;
    }
    if (!current)
        throw std::logic_error(Fill("TbGachaPoolV2: pool {0} has no odds at rating {1}", Id(), rating));
    return *current;
}

} // namespace AppLogic
