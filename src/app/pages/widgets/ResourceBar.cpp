/*
 * Keeps a counter in step with the account's balance of one currency. Created sets up the icon and
 * the add button where they exist; Enabled shows the balance at once and then listens for changes.
 * Each refresh reads the balance afresh from the account, so an event only tells when to look, not
 * what to show.
 */
#include "app/pages/widgets/ResourceBar.h"

#include "app/App.h"
#include "app/account/AccountManager.h"
#include "app/pages/TopInfoPage.h"
#include "app/utility/GameCurrencyUtility.h"
#include "config/TableManager.h"
#include "config/rows/GameItems.h"
#include "framework/audio/ClickSound.h"
#include "platform/scene/SceneObject.h"
#include "platform/ui/controls/Button.h"
#include "platform/ui/pictures/Picture.h"
#include "sim/SimEvents.h"
#include "ui/widgets/NumberRoller.h"

namespace AppLogic {

void ResourceBar::Created()
{
    Component::Created();
    if (_imgCurrencyIcon)
        _imgCurrencyIcon->SetSprite(GameCurrencyUtility::GetCurrencySprite(gameCurrencyType));
    if (_addBtn)
        OnClickWithSound(*_addBtn, [this] { OnAddBtnPressed(); });
}

void ResourceBar::Enabled()
{
    Component::Enabled();
    // The balance may have changed before the bar was enabled, so it is set without the effect.
    ShowBalance(/*showEffect=*/false);
    Listen<AccountManager::CurrencyChangedEvent>([this](const AccountManager::CurrencyChangedEvent& change) {
        if (change.Type == gameCurrencyType)
            ShowBalance(/*showEffect=*/true);
    });
    Listen<EntryLevelPostEvent>([this] {
        const GameCurrency* currency = TableManager::Tables().TbGameCurrency.GetByCurrencyType(gameCurrencyType);
        // A type without a table row, or one that isn't scoped to a level, is left alone here.
        if (currency && currency->ScopeType == GameCurrencyScopeType::SimLevel)
            ShowBalance(/*showEffect=*/false);
    });
}

void ResourceBar::SetAddButton(bool isShow)
{
    if (_addBtn)
        _addBtn->Object().SetActive(isShow);
}

void ResourceBar::ShowBalance(bool showEffect)
{
    _numberRoller->SetTargetValue(App::Instance().AccountManager().GetCurrency(gameCurrencyType), showEffect);
}

void ResourceBar::OnAddBtnPressed() const
{
    // With no top bar open the press does nothing.
    if (TopInfoPage* topBar = TopInfoPage::IfOpen())
        topBar->JumpFromResourceBar(gameCurrencyType);
}

} // namespace AppLogic
