#include "app/sdk/AppConfig.h"
#include "app/sdk/SdkAppManager.h"
#include "app/sdk/SdkStoreManager.h"
#include "platform/host/Device.h"
#include "records/RecordManager.h"
#include "support/CloudSave.h"
#include "support/PhoneCalls.h"
#include "support/TestBrowser.h"
#include "support/TestGame.h"
#include "support/TestHostUi.h"

#include <gmock/gmock.h>

using namespace AppLogic;
using testing::ElementsAre;
using testing::HasSubstr;

namespace {

void Sync(TestGame& game, std::string cloudSlot)
{
    game.Phone().PutCloudSlot(std::move(cloudSlot));
    SdkAppManager::SynCompareStorage();
    game.Step();
}

} // namespace

TEST(Sdk, OffersTheCloudSaveOnlyWhenItIsAheadAndInstallsItForTheNextStart)
{
    TestGame game;
    const int rating = game.Account().GlobalRating();
    for (const std::string& slot : {CloudSave(rating, 777), std::string("not a save"), std::string("AAAA")}) {
        Sync(game, slot);
        EXPECT_FALSE(game.IsOpen(UIPageId::CloudSaveChoosePage)) << slot;
    }

    Sync(game, CloudSave(rating + 1, 777));
    game.PlayUntil([] { return Ui::Press("_cloudSaveBtn"); });
    RecordManager::Save(ETransactionName::Debug); // before the answer
    game.Step();
    RecordManager::UploadCloudSuccess("late");
    game.Tap("CommonPopPage/Button1");
    game.Step();
    EXPECT_TRUE(game->HasQuit());

    game.KillAndRestart();
    EXPECT_EQ(game.Diamonds(), 777);
}

TEST(Sdk, ABrokenCloudSaveLeavesTheGameAlone)
{
    TestGame game;
    game.Phone().PutCloudSlot("not a save");

    SdkAppManager::ChoiceStorage(/*isCloud=*/true);
    game.Step();

    EXPECT_THAT(game.Text("CommonPopPage/Description"), HasSubstr("couldn't be loaded"));
    game.KillAndRestart();
    EXPECT_EQ(game.Diamonds(), 50);
}

TEST(Sdk, HearsOnlyListedAnswersAndLogsNoRecord)
{
    TestGame game;
    const PhoneCalls phone(game.Phone());
    std::string log;
    const LogListener listener([&](const LogEntry& entry) { log += entry.Message; });
    const auto answer = [&](const char* object, const char* method, const char* text) {
        game.Phone().Answer(object, method, text);
        game.Step();
    };

    answer("SdkAdGooglePlayHandler", "OnUserInfo", R"({"stype": "mail"})");
    answer("SdkAppGooglePlayHandler", "ExitGame", "");
    answer("SdkAppGooglePlayHandler", "OnStorageChosen", "perhaps");
    answer("SdkAppGooglePlayHandler", "OnUserInfo", R"({"stype": "NULL", "userid": "secret"})");
    answer("SdkAppGooglePlayHandler", "OnSyncSuccessRemoteStorage", R"({"s0": "secret)");

    EXPECT_FALSE(SdkAppManager::IsLogined() || game->HasQuit() || game.IsOpen(UIPageId::CommonPopPage));
    EXPECT_THAT(phone.Values("HubUserSet", "archive_id"), ElementsAre()); // the launch has sent it
    EXPECT_TRUE(game.TookError("malformed"));
    EXPECT_THAT(log, testing::Not(HasSubstr("secret")));
}

TEST(Sdk, EachPurchaseEndsOnceAsThePhoneDecides)
{
    TestGame game;
    std::vector<PurchaseResult> results;
    const auto buy = [&] {
        SdkStoreManager::Purchase("pack", [&](PurchaseResult result) { results.push_back(result); });
    };

    buy();
    buy(); // while the first is still open
    game.Tap("BtnPhoneAccept");
    game.Phone().Answer("SdkStoreHandler", "OnPurchaseSuccess", "pack");
    game.Step();
    buy();
    game.Tap("BtnPhoneClose");

    EXPECT_THAT(results, ElementsAre(PurchaseResult::Failed, PurchaseResult::Succeeded, PurchaseResult::Cancelled));
}

TEST(Sdk, FeedbackEscapesItsSubject)
{
    TestGame game;
    const TestBrowser browser(game->Device());
    game->Device().SystemText = "A&B 1+1";

    SdkAppManager::FeedBack();

    EXPECT_THAT(
        browser.Opened(), ElementsAre(testing::EndsWith("_A%26B%201%2B1&body=%20I%20meet%20some%20problems%20")));
}

TEST(Sdk, TheDevelopmentHandlerRedeemsCodesOnlyWhenToldTo)
{
    TestGame game({.BeforeLaunch = [](Host&) { AppConfig::Instance().useDevelopmentHandlers = true; }});
    std::string answer;
    const auto query = [&] { SdkAppManager::QueryCdKey("ANY", [&](std::string_view json) { answer = json; }); };

    query();
    EXPECT_THAT(answer, HasSubstr("not available"));

    AppConfig::Instance().acceptEveryRedemptionCode = true;
    query();
    EXPECT_THAT(answer, HasSubstr("amount"));
}
