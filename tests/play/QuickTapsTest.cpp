// Who taps quickly gets what he wants, and pays for nothing else.

#include "platform/ui/UiRect.h"
#include "support/TestGame.h"
#include "support/TestHostUi.h"

#include <gtest/gtest.h>

using namespace AppLogic;

namespace {

Vec2 PlaceOf(const char* control)
{
    const Rect area = Ui::Find(control)->Get<UiRect>()->ScreenRect();
    return (area.Min + area.Max) / 2.f;
}

} // namespace

TEST(QuickTaps, BuyTheSamePackAgainAndAgain)
{
    TestGame game;
    game.SetBalance(GameCurrencyType::Diamond, 600);
    game.Tap("BtnShopSystem");
    game.Play(1);
    const Vec2 pack = PlaceOf("PackCell/btnPurchase");

    int taps = 0;
    for (; game.Diamonds() > 0 && taps < 40; ++taps) {
        Ui::TapAt(Ui::IsShown("RewardsDialogPage/BtnConfirm") ? PlaceOf("RewardsDialogPage/BtnConfirm") : pack);
        game.Play(0.3f);
    }
    EXPECT_LE(taps, 30) << "for ten packs, each of which has to be collected";
}
