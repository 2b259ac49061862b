#include "app/launch/AppLaunchConfig.h"
#include "app/launch/AppLaunchStepStatistic.h"
#include "app/launch/FailureMessage.h"
#include "app/sdk/AppConfig.h"
#include "framework/localization/LocalizationHelper.h"
#include "framework/messages/MessageSystem.h"
#include "platform/host/Clock.h"
#include "platform/host/Files.h"
#include "records/GameRecord.h"
#include "records/RecordConfig.h"
#include "records/RecordManager.h"
#include "records/codec/RecordCodec.h"
#include "support/CloudSave.h"
#include "support/PhoneCalls.h"
#include "support/TestGame.h"

#include <gmock/gmock.h>

using namespace AppLogic;
using testing::ElementsAre;

TEST(Launch, GoesThroughItsStepsToTheMainPage)
{
    TestGame game({.WaitsForLaunch = false});
    std::vector<AppLaunchStepType> steps;
    const auto hearing = MessageSystem::Subscribe<AppLoadingAnalysisEvent>(
        [&](const AppLoadingAnalysisEvent& event) { steps.push_back(event.Step); });

    ASSERT_TRUE(game.PlayUntil([&] { return game.IsOpen(UIPageId::CloudLoadPage); }));
    EXPECT_TRUE(game.IsOpen(UIPageId::AppLaunchPage));
    EXPECT_NE(game.Text("textTip"), "");
    EXPECT_FALSE(game.App().InitCompleted());
    game.FinishLaunch();

    EXPECT_EQ(steps, ValuesOf<AppLaunchStepType>());
    EXPECT_TRUE(game.IsIn(AppStateId::Sim_MainPageState));
    EXPECT_TRUE(game.IsOpen(UIPageId::MainPage) && game.IsOpen(UIPageId::TopInfoPage));
    for (const char* gone : {"AppLaunchRoot", "AppLaunchPage", "CameraFadeInOutImage"})
        EXPECT_FALSE(game.IsShown(gone)) << gone;
}

TEST(Launch, ShowsNoTipWhenThereIsNone)
{
    TestGame game({.WaitsForLaunch = false});
    AppLaunchConfig::Instance().LoadTips.clear();

    ASSERT_TRUE(game.PlayUntil([&] { return game.IsOpen(UIPageId::AppLaunchPage); }));

    EXPECT_EQ(game.Text("textTip"), "");
}

TEST(Launch, EndsTheProcessWhenTheSaveCannotBeRead)
{
    TestGame game({.WaitsForLaunch = false});
    RecordConfig::Instance().LoadFileBusyRetryCount = 0;
    game->Files().BeforeStep = [](FileStep, std::string_view file) { throw FileError(EACCES, std::string(file)); };

    ASSERT_TRUE(game.PlayUntil([&] { return game->HasQuit(); }));

    EXPECT_NE(game->ExitCode(), 0);
    EXPECT_THAT(game->Failure().value_or(""), testing::HasSubstr("SaveData.sav"));
    EXPECT_TRUE(game.TookError("SaveData.sav"));
}

TEST(Launch, SaysWhyANewGameBeginsWhenNoSaveCanBeUsedUntilThatHasBeenRead)
{
    TestGame game({.BeforeLaunch =
                       [isFirst = true](Host& host) mutable {
                           if (!std::exchange(isFirst, false))
                               return;
                           host.Files().MakeFolder("Save");
                           host.Files().Replace("Save/SaveData.sav", {});
                           host.Phone().PutCloudSlot(CloudSave(/*rating=*/40, /*diamonds=*/777));
                       },
        .IsNewcomer = true});
    EXPECT_TRUE(game.TookError("ends too early"));
    game->RequestQuit(); // during the opening; the new game is sound
    game.Step();
    game.KillAndRestart();
    ASSERT_TRUE(game.PlayUntil([&] { return game.IsOpen(UIPageId::CommonPopPage); }, /*the first guide*/ 30));
    game.KillAndRestart(); // unread, and no guide holds the choice back any more

    ASSERT_TRUE(game.PlayUntil([&] { return game.IsOpen(UIPageId::CommonPopPage); }, 2));
    EXPECT_THAT(game.Text("CommonPopPage/Description"), testing::HasSubstr("can't be read"));
    EXPECT_FALSE(game.IsOpen(UIPageId::CloudSaveChoosePage));
    game.Tap("CommonPopPage/Button1");
    EXPECT_TRUE(game.PlayUntil([&] { return game.IsOpen(UIPageId::CloudSaveChoosePage); }, 2));

    game.KillAndRestart();
    game.Play(30);
    EXPECT_FALSE(game.IsOpen(UIPageId::CommonPopPage));
}

TEST(Launch, AFailureIsToldInTheLanguageThatThePlayerChose)
{
    TestGame game;
    const auto message = [&] { return FailureMessage(game->Options().HomeFolder, game->Device()).CannotStart("File"); };
    EXPECT_EQ(message(), "The game can't start.\n\nFile");

    LocalizationHelper::SetCurrentLanguage("zh-Hant");
    game.Step();
    EXPECT_THAT(message(), testing::StartsWith("遊戲無法開始。"));
}

TEST(Launch, ReportsTheBuildsVersionAndHowLongItTook)
{
    TestGame game({.WaitsForLaunch = false});
    AppConfig::Instance().version = "3.1.4";
    const PhoneCalls phone(game.Phone());
    game->Clock().Pass(40);
    game.FinishLaunch();

    EXPECT_THAT(phone.Values("HubUserSet", "last_version"), ElementsAre("3.1.4"));
    EXPECT_THAT(phone.Values("HubUserSetOnce", "first_loading_times"), ElementsAre(testing::MatchesRegex("4[0-9]")));
}

TEST(Launch, OfflineEarningsOpenOverTheMainPageAndLeadBackToIt)
{
    TestGame game;
    RecordManager::Save(ETransactionName::Debug);
    game.Step();

    game.KillAndRestart(3600);

    EXPECT_TRUE(game.IsIn(AppStateId::OfflineEarningsState));
    EXPECT_TRUE(game.IsOpen(UIPageId::MainPage));
    game.Play(3);
    game.Tap("OfflineEarningsPage/_exitBtn");
    EXPECT_TRUE(game.PlayUntil([&] { return game.IsIn(AppStateId::Sim_MainPageState); }, 3));
}

TEST(Launch, TheBackgroundCountsOnlyOnceTheMapRuns)
{
    TestGame game({.WaitsForLaunch = false});
    const PhoneCalls phone(game.Phone());
    ASSERT_TRUE(game.PlayUntil([&] { return game.IsOpen(UIPageId::CloudLoadPage); }));

    game.StayInBackground(10);
    EXPECT_THAT(phone.Values("HubUserSetOnce", "first_exist_rank"), testing::IsEmpty());

    game.FinishLaunch();
    game.StayInBackground(3600);
    EXPECT_THAT(phone.Values("HubUserSetOnce", "first_exist_rank"), testing::SizeIs(1));
    EXPECT_TRUE(game.IsIn(AppStateId::OfflineEarningsState));
}

TEST(Launch, FeaturesAtRestKeepTheirRecords)
{
    GameRecord played{.recordId = 7, .version = GameRecordVersion::InitialVersion};
    played.AircraftSystemRecord.AircraftRecords = {{.Id = 12}};
    played.DoubleIncomeRecordObsolete.ActivationCount = 3;
    TestGame game({.BeforeLaunch = [&](Host& host) {
        host.Files().MakeFolder("Save");
        host.Files().Replace("Save/SaveData.sav", EncodeGameRecord(played));
    }});

    RecordManager::Save(ETransactionName::Debug);

    const auto saved = DecodeGameRecord(*game->Files().Read("Save/SaveData.sav"));
    EXPECT_GT(saved->recordId, played.recordId + 1);
    EXPECT_THAT(
        saved->AircraftSystemRecord.AircraftRecords, testing::Contains(testing::Field(&AircraftRecord::Id, 12)));
    EXPECT_EQ(saved->DoubleIncomeRecord.ActivationCount, 3);
}
