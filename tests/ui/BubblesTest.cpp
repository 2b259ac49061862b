#include "app/utility/FormatUtility.h"
#include "framework/messages/MessageSystem.h"
#include "platform/scene/SceneObject.h"
#include "platform/ui/UiGroup.h"
#include "platform/ui/controls/Button.h"
#include "platform/ui/text/Label.h"
#include "sim/SimManager.h"
#include "support/TestGame.h"
#include "support/TestHostUi.h"
#include "ui/bubbles/CrowdEmojiBubble.h"
#include "ui/bubbles/CrowdInteractionBubble.h"
#include "ui/bubbles/SimActorLinesBubble.h"
#include "ui/messages/MainPageTipsEvent.h"
#include "ui/pages/UIManager.h"

#include <gmock/gmock.h>

using namespace AppLogic;

namespace {

class Bubbles : public testing::Test {
protected:
    /// Where the camera looks.
    template <class Bubble> Ref<Bubble> Open(WorldUIId id, bool needAnim = true)
    {
        return UIManager::Instance().OpenWorldUI(id, Game.Make(R"({ "at": [1, 0, 12] })"), needAnim).As<Bubble>();
    }

    TestGame Game;
};

TEST_F(Bubbles, AnEmojiStaysForItsTime)
{
    const auto usual = Open<CrowdEmojiBubble>(WorldUIId::CrowdEmojiBubble);
    const auto lasting = Open<CrowdEmojiBubble>(WorldUIId::CrowdEmojiBubble, /*needAnim=*/false);
    usual->SetData(CrowdEmojiType::WaitedTooLong);
    lasting->SetData(CrowdEmojiType::Sad, 4);
    EXPECT_TRUE(usual->ProhibitionIcon->IsActive());
    EXPECT_FALSE(lasting->ProhibitionIcon->IsActive());

    Game.Play(2.7f);
    EXPECT_TRUE(usual);
    Game.Play(1);
    EXPECT_TRUE(!usual && lasting);
    Game.Play(0.7f);
    EXPECT_FALSE(lasting);
}

TEST_F(Bubbles, EveryWayOutOfAPostponedServiceIsCounted)
{
    std::vector<int> counts;
    const auto counting = MessageSystem::Subscribe<MainPageTipsEvent>([&](auto& e) { counts.push_back(e.TipsNumber); });
    Ref<CrowdInteractionBubble> closed, timedOut, woken;
    for (auto* bubble : {&closed, &timedOut, &woken}) {
        *bubble = Open<CrowdInteractionBubble>(WorldUIId::CrowdInteractionBubble);
        (*bubble)->EnterPostpone();
    }

    UIManager::Instance().CloseWorldUI(*closed);
    timedOut->SetPostponeProcess(1);
    Game.Play(0.6f);
    EXPECT_TRUE(Ui::Press(woken->ButtonPostpone->Object()));
    Game.Play(1);
    EXPECT_THAT(counts, testing::ElementsAre(1, 2, 3, 2, 1, 0));

    EXPECT_TRUE(Ui::Press(woken->AccelerateButton->Object()));
    EXPECT_TRUE(woken->NeedAccelerate);
}

TEST_F(Bubbles, ALineWaitsUnseenForItsDelay)
{
    const auto line = Open<SimActorLinesBubble>(WorldUIId::SimActorLinesBubble);
    line->SetDataDirect("Hello", SimActorLinesEmojiType::Emoji1, /*displayDuration=*/3, /*delay=*/2);

    Game.Play(1.9f);
    EXPECT_EQ(line->textLines->Object().Scale().x, 0);
    Game.Play(3);
    EXPECT_GT(line->textLines->Object().Scale().x, 0);
    Game.Play(0.5f);
    EXPECT_FALSE(line);
}

TEST_F(Bubbles, AZoneShowsHowFarItIsFromUnlockingAndThenFromBeingBuilt)
{
    EXPECT_EQ(
        Game.Text("DevZoneUnlockProcess/textUnlockProgress"), std::to_string(Game.Account().GlobalRating()) + "/3");

    Game.SetBalance(GameCurrencyType::Cash, 100'000);
    SimManager& sim = SimManager::Instance();
    for (const int zoneId : {105, 101, 102, 103, 104})
        ASSERT_TRUE(sim.TryStartUpgradeDevZone(zoneId));
    const UiGroup& unlockBar = *Ui::Find("DevZoneUnlockProcess")->Get<UiGroup>();
    EXPECT_EQ(unlockBar.Alpha, 1) << "until the star has arrived";
    ASSERT_TRUE(Game.PlayUntil([&] { return unlockBar.Alpha == 0; }, 10));

    ASSERT_TRUE(sim.TryStartUpgradeDevZone(106));
    Game.Play(4.5f);
    EXPECT_EQ(Game.Text("UpgradeTimeText"), FormatUtility::FormatTime(15));
    Game.Play(16.5f);
    EXPECT_FALSE(Game.IsShown("DevZoneUpgradeTime"));
    EXPECT_THAT(Game.Text("textUnlockProgress"), testing::EndsWith("/12"));
    EXPECT_EQ(unlockBar.Alpha, 1);
}

} // namespace
