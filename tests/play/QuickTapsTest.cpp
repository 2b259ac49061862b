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

TEST(QuickTaps, CollectTenAircraftRightAfterSkipping)
{
    TestGame game;
    game.SetBalance(GameCurrencyType::SliverWrench, 10);
    game.Tap("BtnGachaSystem");
    game.Tap("Box2/btnCurrencyPurchase");
    game.Play(3); // until the first one has risen

    const Vec2 skip = PlaceOf("BtnSkip");
    for (const bool isOpen : {true, true, false}) { // a double click would hide what was drawn
        Ui::TapAt(skip);
        game.Play(0.3f);
        EXPECT_EQ(game.IsOpen(UIPageId::GachaResultPageV2), isOpen);
    }
}
