#include "liveops/battlepass/BattlePassPopPages.h"

#include "app/App.h"
#include "app/account/AccountManager.h"
#include "framework/audio/ClickSound.h"
#include "framework/localization/UiUtility.h"
#include "liveops/battlepass/BattlePassManager.h"
#include "liveops/battlepass/BattlePassPage.h"
#include "platform/core/Log.h"
#include "platform/core/Text.h"
#include "platform/ui/controls/Button.h"
#include "platform/ui/text/Label.h"
#include "ui/pages/UIManager.h"
#include "ui/pieces/PriceButton.h"
#include "ui/pieces/Shortage.h"
#include "ui/rewards/RewardCell.h"

namespace AppLogic {
namespace {

BattlePassManager& Passes()
{
    return App::Instance().BattlePassManager();
}

} // namespace

void BattlePassPopPage::Created()
{
    Component::Created();
    for (const Link<Button>& button : closeBtns) {
        OnClickWithSound(*button, AudioClipName::CloseUI, [this] { Object().SetActive(false); });
    }
}

void BattlePassLevelUpPopPage::Created()
{
    BattlePassPopPage::Created();
    OnClickWithSound(*buyButton, [this] {
        if (Passes().TryLevelUpCurrBattlePassUseDiamond())
            SetData();
    });
}

void BattlePassLevelUpPopPage::Enabled()
{
    Listen<AccountManager::CurrencyChangedEvent>([this] { SetData(); }); // diamonds may be bought above it
}

void BattlePassLevelUpPopPage::SetData()
{
    const BattlePassModel& pass = *Passes().CurrBattlePass();
    if (pass.IsMaxLevel())
        return Object().SetActive(false);
    const auto nameOf = [](int level) { return UiUtility::GetText("SeasonPass_Level", std::to_string(level)); };
    preLevelText->SetText(nameOf(pass.Level));
    nextLevelText->SetText(nameOf(pass.Level + 1));

    const int64_t diamonds = App::Instance().AccountManager().GetCurrency(GameCurrencyType::Diamond);
    diamondHaveText->SetText(std::to_string(diamonds));
    MarkShortage(*diamondHaveText, diamonds < pass.DiamondRequired());
    diamondCostText->SetText(std::to_string(pass.DiamondRequired()));
}

void BattlePassPurchasePopPage::Created()
{
    BattlePassPopPage::Created();
    OnClickWithSound(*buyButton->Btn, [this] { OnBuyBtnClick(); });
}

void BattlePassPurchasePopPage::SetData(BattlePassRewardType track)
{
    _track = track;
    const bool isLuxury = track == BattlePassRewardType::Luxury;
    _luxuryOnly->SetActive(isLuxury && !Passes().CurrBattlePass()->IsMaxLevel());
    buyButton->ShowStorePrice(Passes().GetCurrentSimLevelBattlePassIAPPriceStr(track));
    textTitle->SetText(UiUtility::GetText(isLuxury ? "SeasonPass_Luxurious_Title" : "SeasonPass_Premium_Title"));

    const Rewards rewards = Passes().GetCurrBattlePassRewardsData(track);
    for (const auto& [amount, item] : rewards) {
        if (!item)
            Log::Info(Fill("创建货币奖励:{0}", amount.FormatValue()));
    }
    RewardCell::ShowAll(*rewardCalculatorContainer, rewards);
}

void BattlePassPurchasePopPage::OnBuyBtnClick() const
{
    // The store may answer after the page has closed.
    Passes().StartPurchaseBattlePass(_track, [track = _track] {
        if (auto* page = UIManager::Instance().GetPage<BattlePassPage>(UIPageId::BattlePassPage))
            page->OnPurchased(track);
    });
}

} // namespace AppLogic
