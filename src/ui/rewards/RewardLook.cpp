/*
 * Works out what a page shows of a reward: icon, text, and for some kinds minutes or quality. `Of`
 * passes a bare currency amount straight to `LookOf` and opens an item to its concrete class
 * first, so that overload resolution picks the right version; the template takes the classes
 * without one of their own. `OfPayment` puts the refund in place of an aircraft that is owned
 * already, and otherwise relies on `Of`.
 */
#include "ui/rewards/RewardLook.h"

#include "app/App.h"
#include "app/utility/DynamicsCashUIConfig.h"
#include "app/utility/FormatUtility.h"
#include "app/utility/GameItemUtility.h"
#include "config/TableManager.h"
#include "config/rows/Aircraft.h"
#include "config/rows/Employees.h"
#include "fleet/AircraftManager.h"
#include "framework/assets/GameAssetHelper.h"
#include "framework/localization/UiUtility.h"
#include "platform/core/TypeName.h"
#include "shop/ShopUIConfig.h"
#include "sim/SimManager.h"

namespace AppLogic {

namespace {

RewardLook LookOf(const GameCurrencyNum& amount)
{
    // A currency without an entry gets no icon but still shows its value.
    const GameCurrencySpriteData* icons = GameCurrencyUIConfig::Instance().CurrencySpriteDict.Find(amount.Type);
    return {.Icon = icons ? icons->PileFor(static_cast<double>(amount.Num)) : nullptr, .Value = amount.FormatValue()};
}

RewardLook LookOf(const GameItemDynamicCash& cash)
{
    const DynamicsCashUIConfig& config = DynamicsCashUIConfig::Instance();
    const int64_t amount = App::Instance().SimManager().EvaluateDynamicCashByRealTime(cash.RewardMinutes);
    // The pile is chosen by the minutes, not by the money they are worth, so it stays the same
    // when the income grows.
    return {.Icon = config.SpriteData.PileFor(cash.RewardMinutes),
        .Value = FormatUtility::FormatMoney(amount),
        .Minutes = Fill("{0} {1}", cash.RewardMinutes, UiUtility::GetText(config.IDTMin))};
}

RewardLook LookOf(const GameItemAircraft& item)
{
    const AircraftInfo& aircraft = TableManager::Tables().TbAircraft.Get(item.AircraftId);
    return {.Icon = AircraftManager::GetAircraftDefaultImage(item.AircraftId),
        .Value = UiUtility::GetText(aircraft.NameIdt),
        .Quality = aircraft.QualityType};
}

RewardLook LookOf(const GameItemAssistant& item)
{
    // The employee table is tried before the shop's entries; an id found in neither shows only
    // "...".
    if (const auto* employee = TableManager::Tables().TbEmployeeActor.GetOrDefault(item.AssistantId))
        return {.Icon = GameAssetHelper::FindAsset<Sprite>(employee->ProfileImagePath),
            .Value = UiUtility::GetText(employee->JobTitleIDT)};
    if (const auto* assistant = ShopUIConfig::Instance().AssistantInfoDict.Find(item.AssistantId))
        return {.Icon = assistant->ImageRef.FindGameAsset<Sprite>(), .Value = UiUtility::GetText(assistant->NameIdt)};
    return {.Value = "..."};
}

template <class Item> RewardLook LookOf(const Item&)
{
    // The key is the name of the class, so renaming an item class means renaming its entry in the
    // config too.
    const GameItemUIConfig::Entry& entry = GameItemUIConfig::Instance().Items.At(std::string(TypeName<Item>()));
    return {.Icon = entry.Icon.Get(), .Value = UiUtility::GetText(entry.NameIdt)};
}

} // namespace

RewardLook RewardLook::Of(const Reward& reward)
{
    if (!reward.Item)
        return LookOf(reward.Amount);

    RewardLook look;
    WithMember(*reward.Item, [&](const auto& item) { look = LookOf(item); });
    return look;
}

RewardLook RewardLook::OfPayment(const Reward& reward)
{
    const auto* aircraft = reward.Item ? reward.Item->As<GameItemAircraft>() : nullptr;
    const bool isOwned = aircraft && GameItemUtility::IsDuplicate(*aircraft);
    const GameCurrencyNum* refund = isOwned ? GameItemUtility::RefundOf(aircraft->AircraftId) : nullptr;
    // An owned aircraft for which no refund is found is shown as the aircraft itself.
    return refund ? LookOf(*refund) : Of(reward);
}

} // namespace AppLogic
