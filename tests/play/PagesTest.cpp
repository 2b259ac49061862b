// To look at the pages, give the pictures' width: PAGE_PICTURES=540 play_tests --gtest_filter='*Pages*'
#include "config/rows/Chapters.h"
#include "crowd/Crowd.h"
#include "fleet/AircraftManager.h"
#include "fleet/ui/FleetStates.h"
#include "framework/localization/LocalizationHelper.h"
#include "platform/ui/UiSystem.h"
#include "platform/ui/controls/ScrollView.h"
#include "platform/ui/text/Label.h"
#include "progression/quests/ChapterModel.h"
#include "support/Proofreading.h"
#include "support/TestHostUi.h"
#include "support/Walks.h"
#include "ui/pages/UIManager.h"

#include <cstdlib>
#include <filesystem>

using namespace Airport;

namespace {

const auto Languages = testing::Values("en", "zh-Hant");

// Wraps the hook that the options may already hold. The old one is copied into the new one before
// it is replaced, and runs after the language is set, so it finds the game in that language.
TestGameOptions InLanguage(const std::string& language, TestGameOptions options)
{
    options.BeforeLaunch = [language, prepare = options.BeforeLaunch](Host& host) {
        LocalizationHelper::SetCurrentLanguage(language);
        if (prepare)
            prepare(host);
    };
    return options;
}

// Failures are added one by one without stopping, so a single run lists all the slips of a page.
void ExpectNoSlips()
{
    for (const std::string& slip : Ui::Proofread())
        ADD_FAILURE() << slip;
}

// The parameter is the place of a walk in Walks() and a language, so each walk is played from its
// own start once in each language.
class Pages : public testing::TestWithParam<std::tuple<size_t, std::string>> {
protected:
    Pages()
    {
        // A copy, as the walks are shared by the tests and the changes below are for this one.
        // Game is optional because these options must be complete before it starts.
        TestGameOptions options = InLanguage(std::get<1>(GetParam()), TheWalk.Game);
        if (const char* wish = std::getenv("PAGE_PICTURES")) {
            const int width = std::stoi(wish);
            // Multiplied before dividing, as these are whole numbers: 540 gives a height of 1170,
            // whereas 2340 / 1080 alone would be cut to 2.
            options.Host = {.Kind = HostKind::Offscreen, .ScreenWidth = width, .ScreenHeight = width * 2340 / 1080};
            _pictures = "out/pages/" + std::get<1>(GetParam()) + "-" + wish + "/";
            std::filesystem::create_directories(_pictures);
        }
        Game.emplace(options);
    }

    void Read(const std::string& name)
    {
        ExpectNoSlips();
        if (!_pictures.empty())
            Game->SavePicture(_pictures + name + ".png");
    }

    /// Reads on to the end of a list that nothing covers.
    void LeafThrough(ScrollView& list, const std::string& name)
    {
        // If another object, or another list, lies over the centre, the list isn't read; the same
        // goes for one that doesn't scroll downwards.
        const SceneObject* touched = UiSystem::Get().ObjectAt(list.OwnRect().ScreenRect().Centre());
        if (list.Direction != ScrollDirection::Down || !touched || touched->OnSelfOrAbove<ScrollView>() != &list)
            return;
        const float start = list.Offset(), screenful = list.OwnRect().Height();
        // The 1 taken off forgives a rest of one unit: with 2000 left to scroll and a screenful of
        // 1000, 1.999 rounds up to two leaves, and 2001 gives two as well. With nothing left there
        // are none. The names go on from 2, since the caller has read the first screenful.
        for (int leaf = 1, last = Ceiling((list.Range() - start - 1) / screenful); leaf <= last; ++leaf) {
            list.SetOffset(start + static_cast<float>(leaf) * screenful);
            Game->Step(2);
            Read(name + "-" + std::to_string(leaf + 1));
        }
        // Put back so that the sights which follow find the list as the walk left it.
        list.SetOffset(start);
        Game->Step(2);
    }

    const Walk& TheWalk = Walks()[std::get<0>(GetParam())];
    std::optional<TestGame> Game;

private:
    std::string _pictures; // their folder; empty: none are taken
};

class TableRows : public testing::TestWithParam<std::string> { };

} // namespace

TEST_P(Pages, ShowEveryWordInFull)
{
    for (const Sight& sight : TheWalk.Sights) {
        SCOPED_TRACE(sight.Name());
        // A sight that can't be reached is reported by its name, and the walk goes on to the next.
        EXPECT_NO_THROW(sight.Visit(*Game));
        Read(sight.Name());
        // What a sight shows can be of several kinds; only a page that is open has its lists
        // leafed through.
        const auto* id = std::get_if<UIPageId>(&sight.What);
        if (const UIPage* page = id ? UIManager::Instance().GetPage(*id) : nullptr) {
            for (ScrollView* list : page->Object().AllBelow<ScrollView>(/*activeOnly=*/true))
                LeafThrough(*list, sight.Name());
        }
    }
}

INSTANTIATE_TEST_SUITE_P(InEachLanguage, Pages, testing::Combine(testing::Range(size_t{0}, Walks().size()), Languages),
    [](const auto& test) {
        // A test's name may not hold a hyphen, so "zh-Hant" is cut to "zh". Another language must
        // differ in its first two letters, or two tests would share a name.
        return Walks()[std::get<0>(test.param)].Name + "_" + std::get<1>(test.param).substr(0, 2);
    });

// The content build sees to it that only the few ids which nothing opens are without a template.
TEST(PagesAndBubbles, AllLieOnAWalk)
{
    const auto isSeen = [](decltype(Sight::What) what) {
        return std::ranges::any_of(
            Walks(), [&](const Walk& walk) { return std::ranges::count(walk.Sights, what, &Sight::What) > 0; });
    };
    // Works in both directions: a page with a template must lie on a walk, and one without must
    // not.
    for (const UIPageId id : ValuesOf<UIPageId>())
        EXPECT_EQ(isSeen(id), std::filesystem::exists("content/pages/" + ToString(id) + ".json")) << ToString(id);
    for (const WorldUIId id : ValuesOf<WorldUIId>())
        EXPECT_TRUE(isSeen(id)) << ToString(id);
}

TEST_P(TableRows, OfEveryFacilityAircraftAndTaskFitTheirPages)
{
    TestGame game(InLanguage(GetParam(), {.Save = "first-map-finished"}));
    const auto read = [&] {
        game.Step(2);
        ExpectNoSlips();
    };

    for (const int mapId : {2, 1}) {
        game.SwitchMap(mapId);
        // The zones are read as the map has them before everything is raised to its highest level,
        // and once more with their facilities afterwards, so the texts of both states are
        // proofread.
        for (DevZoneModel* zone : TheSim().DevZoneModels().List()) {
            TheSim().SelectDevZone(*zone);
            read();
        }
        TheSim().DebugLevelAllDevZoneAndFacilityUntilMax();
        for (DevZoneModel* zone : TheSim().DevZoneModels().List()) {
            for (const FacilityModel* facility : zone->FacilityModelList()) {
                TheSim().SelectDevZone(*zone, facility->Id());
                read();
            }
        }
    }

    for (const AircraftInfo& row : TableManager::Tables().TbAircraft.DataList()) {
        AircraftModel& aircraft = *game.App().AircraftManager().GetAircraftModel(row.Id);
        AppStateMachine::Instance().GoTo(
            AppStateId::Sim_AircraftInfoPage, /*pushToStack=*/false, AircraftInfoPageState::StateParam::New(aircraft));
        read();
    }

    AppStateMachine::Instance().GoTo(AppStateId::ChapterTaskSystemState, /*pushToStack=*/false);
    game.Play(1);
    for (const LevelChapterData& line : TableManager::Tables().TbChaptersData.DataList()) {
        for (const ChapterData& chapter : line.ChaptersData) {
            // The model is made in the head of the loop so that it lives as long as the tasks
            // taken from it.
            for (const ChapterModel model(chapter, nullptr); const ChapterTaskModelBase& task : model.Tasks) {
                // Writes each task's text into the one label on the open page, which checks them
                // all against its width without playing up to them.
                Ui::Find("ChapterTaskPage/_description")->Get<Label>()->SetText(task.GetTaskDescription_short());
                ExpectNoSlips();
            }
        }
    }
}

INSTANTIATE_TEST_SUITE_P(InEachLanguage, TableRows, Languages);
