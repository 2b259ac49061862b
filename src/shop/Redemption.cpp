/*
 * Redeems a typed gift code in two requests: the query tells what it holds, the activation uses it
 * up, and then Pay grants the rewards. Both answers pass through ReadAnswer, and one that it can't
 * use ends in the same refusal dialog. What is paid comes from the query; the activation's answer
 * only has to read as a success.
 */
#include "shop/Redemption.h"

#include "app/App.h"
#include "app/sdk/SdkAppManager.h"
#include "config/TableManager.h"
#include "config/rows/Goods.h"
#include "framework/localization/UiUtility.h"
#include "platform/content/ContentValue.h"
#include "platform/tasks/Running.h"
#include "progression/guides/TutorialManager.h"
#include "records/RecordTransaction.h"
#include "shop/GoodsItemManager.h"
#include "sim/SimManager.h"
#include "ui/messages/GameMessageManager.h"
#include "ui/rewards/RewardUtility.h"

namespace AppLogic {
namespace {

// Bounds the loop in AddEntry, where each pack adds its whole contents to the list again.
constexpr long long MostPacks = 100;

std::string Trimmed(std::string_view text)
{
    const size_t first = text.find_first_not_of(" \t");
    return first == text.npos ? "" : std::string(text.substr(first, text.find_last_not_of(" \t") - first + 1));
}

// An entry is either an amount of currency or a number of goods packs; the currency wins if the
// item names both.
void AddEntry(const ContentValue& entry, Rewards& rewards)
{
    constexpr int Most = std::numeric_limits<int>::max();
    const auto id = static_cast<int>(entry.Member("id").AsWhole(0, Most));
    const CDKeyRedeemItemInfo* item = TableManager::Tables().TbCDKeyRedeemItem.GetOrDefault(id);
    if (item && item->CurrencyType)
        return rewards.push_back(GameCurrencyNum{*item->CurrencyType, entry.Member("amount").AsWhole(1, Most)});

    const auto* goods = item && item->GoodsItemId
        ? App::Instance().GoodsItemManager().TryGetGoodsItemModel(*item->GoodsItemId)
        : nullptr;
    // Refuse must not return, as goods is dereferenced next; its error is meant for the catch in
    // ReadAnswer.
    if (!goods)
        entry.Refuse("names no known reward");
    const GoodsContentInfo& content = goods->CurrentGoodsContent();
    // An amount of 3 for a pack with two rewards appends six.
    for (auto packs = entry.Member("amount").AsWhole(1, MostPacks); packs > 0; --packs)
        std::ranges::copy(RewardsOf(content.CurrencyContent, content.GameItemContent), std::back_inserter(rewards));
}

/// The rewards that a successful answer lists, if any. None for a refusal, and for an answer that can't be used whole.
std::optional<Rewards> ReadAnswer(std::string_view json)
try {
    const ContentText answer("answer", json);
    if (answer.Root().Member("errorCode").AsText() != "0")
        return std::nullopt;

    Rewards rewards;
    // The content is JSON inside a string, hence the second parse. Without it the list is empty
    // but still a success, which Redeem refuses after the query and accepts after the activation.
    if (const ContentValue content = answer.Root().Member("content"); content.IsGiven()) {
        const ContentText list("content", content.AsText());
        for (size_t index = 0; index < list.Root().ItemCount(); ++index)
            AddEntry(list.Root()[index], rewards);
    }
    return rewards;
} catch (const ContentError&) {
    // One bad entry drops the whole list, so a code is not activated for a part of its rewards.
    return std::nullopt;
}

/// The code is used up, so this must be saved at once.
Task<> Pay(Rewards rewards)
{
    // The rewards are a parameter by value, so they stay alive through this wait.
    co_await SimManager::UntilLevelIsValid();
    TutorialManager::Instance().EndRunningGuide();

    RecordTransaction transaction(ETransactionName::CDKeyUse, /*isEssential=*/true);
    GameMessageManager::OpenRewardsDialogPage(
        RewardUtility::Grant(rewards, /*dataAnalysisSource=*/{}, /*isSendMessage=*/true));
}

} // namespace

void Redemption::Redeem(std::string_view typed, std::function<void(bool isPaid)> onEnd)
{
    // Holds its own copy of `onEnd`, because the callbacks below copy this lambda and may run
    // after Redeem has returned.
    const auto refuse = [onEnd] {
        GameMessageManager::OpenMessageDialogPage({.TitleType = TitleIconType::ExclamationMark,
            .Title = UiUtility::GetText("CDKeyPop_Title"),
            .Content = UiUtility::GetText("CDKeyPop_Refused")});
        onEnd(false);
    };
    const std::string code = Trimmed(typed);
    if (code.empty() || code.size() > LongestCode)
        return refuse();

    // The callbacks copy the trimmed string; `typed` is only a view and may be gone by then.
    // Asking first means that a code with nothing to pay is refused before it is used up.
    SdkAppManager::QueryCdKey(code, [=](std::string_view held) {
        const std::optional<Rewards> rewards = ReadAnswer(held);
        if (!rewards || rewards->empty())
            return refuse();
        SdkAppManager::ActivateCdKey(SdkAppManager::GetDeviceId(), code, [=](std::string_view activated) {
            if (!ReadAnswer(activated))
                return refuse();
            Start(Pay(*rewards));
            // May come before the rewards are granted, as Pay can still be waiting for the level.
            onEnd(true);
        });
    });
}

} // namespace AppLogic
