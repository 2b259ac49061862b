/*
 * Drives a UIManager on a bare host, without the game, using pages and bubbles that write down
 * each hook as one character. A test authors its assets, opens and closes them, steps the host,
 * and compares the resulting story, so "(O)[]C" tells both what ran and in which order. A missing
 * ")" or "]" means that a flow was cancelled before its end. The fixture registers the types,
 * loads the core package and sets up the canvases before the first page opens.
 */
#include "app/GameTypes.h"
#include "framework/assets/GameAssetHelper.h"
#include "framework/messages/MessageSystem.h"
#include "platform/content/Assets.h"
#include "platform/content/Types.h"
#include "platform/host/Input.h"
#include "platform/motion/TimelinePlayer.h"
#include "platform/tasks/Running.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/UiGroup.h"
#include "platform/ui/controls/Control.h"
#include "support/TestHost.h"
#include "ui/pages/UIManager.h"
#include "ui/pages/UIPreloadManager.h"
#include "ui/pages/WorldUIElement.h"

#include <gtest/gtest.h>

using namespace Platform;
using namespace Vornet;

namespace {

/// Notes its hooks: ( and ) around opening, [ and ] around closing.
template <class Base> struct Probe : Base {
    void OnOpenBefore() override { Note('('); }
    void OnOpenAfter() override { Note(')'); }
    void OnCloseBefore() override { Note('['); }
    void OnCloseAfter() override { Note(']'); }

    void Note(char hook)
    {
        // Noted before the action runs, so the story holds the hook even when the action throws.
        Story += hook;
        if (hook == When)
            std::exchange(Then, [] { })();
    }

    std::string Story;
    // 0 matches no hook, so nothing runs until a test sets this together with Then.
    char When = 0;
    std::function<void()> Then;
};

struct ProbeBubble final : Probe<WorldUIElement> { };

struct ProbePage final : Probe<UIPage> {
    bool OnMobileNativeBackEvent() override
    {
        // Noted whether or not the key is passed on, so the story shows which pages were asked.
        // Returning true lets the page below have the key.
        Story += '<';
        return PassesBackKey;
    }

    bool PassesBackKey = true;
};

// Low and High get layers of their own in the fixture, below and above the one that A, B and C
// share.
constexpr UIPageId Low = UIPageId::ShopPage, A = UIPageId::CommonPopPage, B = UIPageId::CDKeyPop,
                   C = UIPageId::QuickCashPage, High = UIPageId::HintToastPage;

class PageManager : public testing::Test {
protected:
    PageManager()
    {
        AppLogic::RegisterGameTypes(Machine->Types());
        Machine->Types().Add<ProbePage, ProbeBubble>();
        GameAssetHelper::Init();
        // Loading is a task that goes on only while the host plays, hence the loop until it has
        // ended.
        const auto loading = Start(GameAssetHelper::LoadPackage("GameCoreAsset"));
        Machine.PlayUntil([&] { return !loading.IsRunning(); });

        Author(Low, R"("ProbePage": { "LayerName": "Main" })");
        Author(High, R"("ProbePage": { "LayerName": "Toast" })");
        for (const UIPageId id : {A, B, C})
            Author(id, R"("ProbePage": {})");
        Machine->Assets().Add(
            "bubbles/CrowdEmojiBubble", R"({ "template": "ui/Bubble", "components": { "ProbeBubble": {} } })");

        Canvas& root = *Machine.Make(R"({ "components": { "Canvas": {} } })").Get<Canvas>();
        Canvas& world =
            *Machine.Make(R"({ "scale": 0.02, "components": { "Canvas": { "Kind": "World" } } })").Get<Canvas>();
        Preloader.Init(root);
        Pages.Init(root, world, nullptr, Preloader);
    }

    // A page is kept after closing and used again, so the tests author an id before they first
    // open it.
    void Author(UIPageId id, const std::string& components)
    {
        Machine->Assets().Add(
            "pages/" + ToString(id), R"({ "template": "ui/Page", "components": {)" + components + "} }");
    }

    // Without animation the opening is complete when this returns; OpenAnimated returns while it
    // is still under way.
    ProbePage& Open(UIPageId id, bool isModal = false) { return Pages.OpenPage(id, false, isModal).As<ProbePage>(); }
    ProbePage& OpenAnimated(UIPageId id) { return Pages.OpenPage(id).As<ProbePage>(); }
    static bool TakesInput(const UIPage& page) { return GroupsTakeInput(page.Object()); }
    // Throws if the page's canvas has no order of its own.
    static int OrderOf(const UIPage& page) { return page.Object().Get<Canvas>()->Order.value(); }

    // Members are destroyed in reverse, so the manager goes before the preloader and the host that
    // it works with.
    TestHost Machine;
    UIPreloadManager Preloader;
    UIManager Pages;
};

TEST_F(PageManager, APageTakesInputOnlyBetweenItsAnimations)
{
    const auto opened =
        MessageSystem::Subscribe<PageOpenEvent>([](auto& e) { e.Page->template As<ProbePage>().Story += 'O'; });
    const auto closed =
        MessageSystem::Subscribe<PageCloseEvent>([](auto& e) { e.Page->template As<ProbePage>().Story += 'C'; });

    ProbePage& page = OpenAnimated(A);
    EXPECT_FALSE(TakesInput(page));
    EXPECT_EQ(page.CanvasGroup().Alpha, 0);
    Machine.Play(0.4f);
    EXPECT_TRUE(TakesInput(page));

    Pages.ClosePage(A);
    // The page counts as closed as soon as the call returns, though its object stays active until
    // the clip has ended.
    EXPECT_FALSE(TakesInput(page) || Pages.IsPageOpen(A));
    EXPECT_TRUE(page.Object().IsActive());
    Machine.Play(0.4f);
    EXPECT_FALSE(page.Object().IsActive());
    // With animation the open event comes between the two hooks, while the opening plays; without
    // it, as below, it comes after both. The close event is last either way.
    EXPECT_EQ(page.Story, "(O)[]C");

    page.Story.clear();
    EXPECT_EQ(&Open(A), &page);
    EXPECT_EQ(page.CanvasGroup().Alpha, 1) << "the close clip has left no trace";
    Pages.ClosePage(A, false);
    EXPECT_EQ(page.Story, "()O[]C") << "without animation all is over inside the calls";
}

TEST_F(PageManager, EveryOpenAndCloseCancelsThePendingFlow)
{
    // Each round cancels an opening by a close, then a close by an opening. The flag makes the
    // cancelling call animated or immediate, and both must give the same story.
    for (const bool isAnimated : {true, false}) {
        ProbePage& page = OpenAnimated(A);
        // Drops the "(" of the opening that has just begun, so only what follows is compared.
        page.Story.clear();
        Machine.Step(2);
        Pages.ClosePage(A, isAnimated);
        Machine.Play(0.4f);
        EXPECT_EQ(page.Story, "[]") << "the opening never ends";

        Open(A).Story.clear();
        Pages.ClosePage(A);
        Machine.Step(2);
        Pages.OpenPage(A, isAnimated);
        Machine.Play(0.4f);
        EXPECT_EQ(page.Story, "[()") << "the closing never ends";
        EXPECT_TRUE(page.Object().IsActive() && TakesInput(page));
        EXPECT_EQ(page.CanvasGroup().Alpha, 1);
    }
}

TEST_F(PageManager, TimelinesDriveAPageAndMissingPartsAreOverAtOnce)
{
    // The timeline sits on the page's own object, which is what "." points to. The close asks for
    // an animator that the page doesn't have, so it is over within the call.
    Author(A, R"("ProbePage": { "OpenAnimType": "Timeline", "InTimelineDirector": ".", "CloseAnimType": "Animator" },
                 "TimelinePlayer": { "Tracks": [ { "Alpha": [[0, 0], [1, 1]] } ] })");
    Author(B, R"("ProbePage": { "OpenAnimName": "NoSuchClip" })");

    EXPECT_TRUE(TakesInput(OpenAnimated(B)));

    ProbePage& page = OpenAnimated(A);
    // Only unscaled time passes, so a page opens even while the game's time stands still.
    Machine->Step(/*scaled=*/0, /*unscaled=*/0.5f);
    EXPECT_FLOAT_EQ(page.CanvasGroup().Alpha, 0.5f);
    Pages.ClosePage(A);
    // Closed halfway, so no ")" follows. The alpha is set back to 1 and doesn't stay at the 0.5
    // where the timeline stopped.
    EXPECT_EQ(page.Story, "([]");
    EXPECT_EQ(page.CanvasGroup().Alpha, 1);
}

TEST_F(PageManager, AStateAnimatorDrivesAPageUntilItLeavesTheMarkedState)
{
    Machine->Assets().Add("test/in", R"({ "Kind": "Clip", "Tracks": [ { "Alpha": [[0, 0], [1, 1]] } ] })");
    // "In" and "Out" each play a clip of one second and then go on to "Rest". The two page
    // components name the state whose end finishes the opening or the closing.
    Author(A, R"("ProbePage": { "OpenAnimType": "Animator", "CloseAnimType": "Animator" },
        "PageOpenState": { "State": "In" }, "PageCloseState": { "State": "Out" },
        "StateAnimator": { "Unscaled": true, "States": [ { "Name": "Rest" },
            { "Name": "In", "Clip": "test/in", "Trigger": "Open", "Next": "Rest" },
            { "Name": "Out", "Clip": "test/in", "Trigger": "Close", "Next": "Rest" } ] })");
    const auto pass = [&](float seconds) { Machine->Step(/*scaled=*/0, seconds); };

    ProbePage& page = OpenAnimated(A);
    pass(0.5f);
    EXPECT_FLOAT_EQ(page.CanvasGroup().Alpha, 0.5f);
    EXPECT_EQ(page.Story, "(");
    pass(0.5f);
    Pages.ClosePage(A);
    pass(0.5f);
    EXPECT_EQ(page.Story, "()[");

    OpenAnimated(A); // leaving "Out" now closes nothing
    pass(0.5f);
    Pages.ClosePage(A);
    pass(0.75f);
    EXPECT_TRUE(page.Object().IsActive());
    pass(0.25f);
    // The first opening is complete, the first close is cut off by the second opening, and that
    // one is cut off halfway by the last close. Only this close runs its full second, with the
    // page still active at 0.75.
    EXPECT_EQ(page.Story, "()[([]");
    EXPECT_FALSE(page.Object().IsActive());
}

TEST_F(PageManager, HooksThatMisbehaveDontLockTheirPage)
{
    // Opened once without trouble, so that there is a page to give the misbehaving hook to.
    ProbePage& page = Open(A);
    page.When = '(';
    page.Then = [&] { Pages.ClosePage(A); };
    // Closing a page from within its own opening is refused with an exception.
    EXPECT_THROW(Open(A), std::logic_error);

    page.When = '[';
    page.Then = [] { throw std::runtime_error("stumbled"); };
    Pages.ClosePage(A, false);
    // The exception doesn't come out of ClosePage: the host records it and the close is carried
    // through.
    EXPECT_TRUE(Machine.TookError("stumbled"));
    EXPECT_FALSE(page.Object().IsActive());
    EXPECT_TRUE(TakesInput(Open(A)));
}

TEST_F(PageManager, AnUnknownLayerIsRefusedBeforeThePageIsOpen)
{
    Author(A, R"("ProbePage": { "LayerName": "Cellar" })");

    EXPECT_THROW(Open(A), std::runtime_error);
    EXPECT_FALSE(Pages.IsPageOpen(A));
}

TEST_F(PageManager, AModalPageBlocksWhatLiesBelowIt)
{
    // The high page opens before the modal one and stays usable, since its layer lies above. C
    // opens on top of the modal page and is closed again, which must not lift the block on A and
    // Low.
    ProbePage &low = Open(Low), &high = Open(High), &a = Open(A), &b = Open(B, /*isModal=*/true), &c = Open(C);
    Pages.ClosePage(C, false);
    EXPECT_TRUE(TakesInput(b) && TakesInput(high));
    EXPECT_FALSE(TakesInput(a) || TakesInput(low) || TakesInput(c));

    Pages.ClosePage(B, false);
    EXPECT_TRUE(TakesInput(a) && TakesInput(low));
}

TEST_F(PageManager, TheBackKeyWalksDownInTheOrderOfDrawing)
{
    ProbePage &high = Open(High), &a = Open(A), &b = Open(B), &low = Open(Low);
    Pages.MovePageToLayerTop(A);
    // A was opened before B and is moved over it, 202 against 201. The layer counts before the
    // time of opening: Low came last and has 1, High came first and has 801.
    EXPECT_EQ((std::vector{OrderOf(low), OrderOf(b), OrderOf(a), OrderOf(high)}), (std::vector{1, 201, 202, 801}));

    a.PassesBackKey = false;
    Machine->Input().PressKey(Key::Back);
    Machine.Step();
    Pages.Tick();

    // High is asked first and passes the key on, A is next and keeps it, so B and Low hold nothing
    // but their opening.
    EXPECT_EQ(high.Story + a.Story + b.Story + low.Story, "()<()<()()");
}

TEST_F(PageManager, ABubbleFollowsOnlyWhenAsked)
{
    SceneObject& walker = Machine.Make(R"({ "at": [1, 0, 1] })");
    // The two calls differ only in the fourth argument, which asks for following. The offset of 2
    // in height is kept either way: (5, 2, 3) for the follower, (1, 2, 1) for the other.
    const auto& follower = Pages.OpenWorldUI(WorldUIId::CrowdEmojiBubble, walker, true, true, {0, 2, 0});
    const auto& stayer = Pages.OpenWorldUI(WorldUIId::CrowdEmojiBubble, walker, true, false, {0, 2, 0});

    walker.SetPosition({5, 0, 3});
    Machine.Step();

    EXPECT_LT(glm::distance(follower.Object().Position(), Vec3(5, 2, 3)), 0.001f);
    EXPECT_LT(glm::distance(stayer.Object().Position(), Vec3(1, 2, 1)), 0.001f);
}

TEST_F(PageManager, ABubbleClosedWhileOpeningPlaysItsCloseClipOnceAndIsUsedAgain)
{
    SceneObject& walker = Machine.Make("{}");
    auto& bubble = Pages.OpenWorldUI(WorldUIId::CrowdEmojiBubble, walker).As<ProbeBubble>();
    // Turns false when the bubble has closed, while the plain reference stays good because the
    // object is kept for the next use.
    const Ref<ProbeBubble> inUse = bubble;
    Machine.Step();

    Pages.CloseWorldUI(bubble);
    Machine.Step(3);
    // Comes three steps into the close clip. It must neither end the clip at once nor start it
    // again, which would put a second "[" into the story.
    Pages.CloseWorldUI(bubble);
    EXPECT_TRUE(inUse);
    Machine.Step(5);
    EXPECT_FALSE(inUse);
    EXPECT_EQ(bubble.Story, "([]");

    EXPECT_EQ(&Pages.OpenWorldUI(WorldUIId::CrowdEmojiBubble, walker, false), &bubble);
    // The close clip leaves no trace on the reused bubble: its body is at full size without an
    // opening animation.
    EXPECT_EQ(bubble.Object().Child("Body")->LocalScale(), Vec3(1));
}

} // namespace
