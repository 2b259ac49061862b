/*
 * Shows the calendar as a virtual grid and offers the pack that unlocks its bought track. The page
 * is the grid's source: Count, TemplateOf, SizeOf and Fill answer for a row index, with the days
 * first and the daily gift behind them. While open it listens to the manager's events. A new day
 * or a purchase rebuilds everything through RefreshData, while a claim only refreshes the rows.
 */
#include "liveops/signin/SevenDaySignInPage.h"

#include "app/App.h"
#include "config/TableManager.h"
#include "framework/audio/ClickSound.h"
#include "liveops/signin/SevenDaySignInCells.h"
#include "liveops/signin/SevenDaySignInManager.h"
#include "shop/GoodsItemManager.h"

namespace AppLogic {

static SevenDaySignInManager& SignIn()
{
    return App::Instance().SevenDaySignInManager();
}

static const GoodsItemModel& Pack()
{
    return *App::Instance().GoodsItemManager().TryGetGoodsItemModel(
        TableManager::Tables().TbSevenDaySignInConfig->PremiumGoodsID);
}

static bool IsDay(int index)
{
    return index < std::ssize(SignIn().Days());
}

void SevenDaySignInPage::Created()
{
    StatePage::Created();
    Rows->Init(*this);
    _btnPremium->Btn->OnClick([this] { OnPremiumBtnClick(); });
    _btnPremiumTitle->OnClick([this] { OnPremiumBtnClick(); });
    OnClickWithSound(*_premiumPanel->BtnBuy->Btn, [] { SignIn().StartPurchase(); });
}

void SevenDaySignInPage::OnOpenBefore()
{
    StatePage::OnOpenBefore();
    // Keeps a second opening without a close in between from subscribing twice.
    _subscriptions.Clear();
    _subscriptions.Add<SevenDaySignInSignInEvent>([this] { RefreshData(); });
    _subscriptions.Add<SevenDaySignInUnlockPurchaseEvent>([this] {
        _premiumPanel->Close();
        RefreshData();
    });
    // A claim doesn't change the number of rows, so there is no rebuild, and the list doesn't jump
    // away under the player's finger.
    _subscriptions.Add<SevenDaySignInClaimRewardEvent>([this] { Rows->Refresh(); });
    RefreshData();
}

void SevenDaySignInPage::OnCloseBefore()
{
    StatePage::OnCloseBefore();
    _subscriptions.Clear();
}

void SevenDaySignInPage::Leave()
{
    // The first step back closes the premium panel if Hide reports that it did so. Only otherwise
    // is the page left.
    if (!_premiumPanel->Hide())
        StatePage::Leave();
}

void SevenDaySignInPage::RefreshData()
{
    const bool isPurchased = SignIn().IsPurchased();
    _premiumPanel->Hide();
    ShowPriceOf(Pack(), *_btnPremium);
    _btnPremium->Object().SetActive(!isPurchased);
    _btnPremiumTitle->SetInteractable(!isPurchased);
    _bought->SetActive(isPurchased);
    // The rows have to be rebuilt before the jump, as a new day may have added the gift's row that
    // it aims at.
    Rows->Rebuild();
    JumpToUnClaimedReward();
}

void SevenDaySignInPage::JumpToUnClaimedReward()
{
    const auto& days = SignIn().Days();
    const auto open = std::ranges::find_if(days, [](const auto& day) { return SignIn().HasRewardToClaim(day); });
    // If days 1 to 3 are done and day 4 is open, this jumps to index 3. With no open day but an
    // open daily gift, the search ends at the end, whose index is the gift's row. Day 1 needs no
    // jump, and CanClaimReward rules out the case where nothing is open.
    if (open != days.begin() && SignIn().CanClaimReward())
        Rows->JumpTo(static_cast<int>(open - days.begin()), {.Seconds = 0.5f, .Easing = Ease::InOutQuart});
}

void SevenDaySignInPage::OnPremiumBtnClick()
{
    _premiumPanel->Show(Pack(), SignIn().GetPurchaseAllRewardData());
}

int SevenDaySignInPage::Count() const
{
    return static_cast<int>(SignIn().Days().size()) + (SignIn().IsLoopReward() ? 1 : 0);
}

CellSize SevenDaySignInPage::SizeOf(int index) const
{
    return {.Width = 952, .Height = IsDay(index) ? 230.f : 340.f};
}

const Template& SevenDaySignInPage::TemplateOf(int index) const
{
    return IsDay(index) ? *_dayRow : *_loopRow;
}

void SevenDaySignInPage::Fill(GridCell& cell, int index)
{
    // The casts are unchecked and rely on TemplateOf choosing the template by the same test.
    if (IsDay(index))
        static_cast<SevenDaySignInCell_Normal&>(cell).SetData(SignIn().Days()[index], [this] { OnPremiumBtnClick(); });
    else
        static_cast<SevenDaySignInCell_Loop&>(cell).Refresh();
}

} // namespace AppLogic
