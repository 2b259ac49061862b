#include "framework/audio/AudioManager.h"
#include "framework/performance/PerformanceManager.h"
#include "platform/host/Files.h"
#include "platform/host/Input.h"
#include "platform/host/Preferences.h"
#include "platform/host/Workers.h"
#include "platform/scene/SceneObject.h"
#include "platform/ui/UiRect.h"
#include "progression/guides/TutorialConfig.h"
#include "progression/guides/TutorialManager.h"
#include "records/RecordManager.h"
#include "sim/scene/DayNightManager.h"
#include "support/CloudSave.h"
#include "support/PhoneCalls.h"
#include "support/TestBrowser.h"
#include "support/TestGame.h"
#include "support/TestHostUi.h"
#include "ui/pages/UIManager.h"

#include <gmock/gmock.h>

#include <cerrno>

using namespace AppLogic;
using testing::ElementsAre;
using testing::EndsWith;
using testing::HasSubstr;

namespace {

void OpenSettings(TestGame& game)
{
    game.Tap("_btnSetting");
    game.Play(0.5f);
}

bool LooksSwitchedOn(const std::string& option)
{
    return Ui::Find(option + "/Knob")->Get<UiRect>()->Position().x > 0;
}

void Type(TestGame& game, std::string_view text)
{
    game.Tap("inputField");
    game->Input().Type(text);
    game.Step();
}

} // namespace

TEST(Settings, OptionsTakeEffectAtOnceAndOutlastARestart)
{
    TestGame game;
    OpenSettings(game);
    ASSERT_FALSE(DayNightManager::IsNight());

    game.Tap("_optionSounds/_btnSwitch");
    game.Tap("_optionDayNight/_btn_2/Touch");
    game.Tap("_optionPerformance/_btn_0/Touch");

    EXPECT_FALSE(AudioManager::IsSoundEnabled());
    EXPECT_TRUE(AudioManager::IsBgmEnabled());
    EXPECT_TRUE(DayNightManager::IsNight());
    EXPECT_EQ(PerformanceManager::CurrQualityLevelIndex(), 0);

    game.StayInBackground(1);
    game.KillAndRestart();
    OpenSettings(game);
    EXPECT_FALSE(LooksSwitchedOn("_optionSounds"));
    EXPECT_TRUE(LooksSwitchedOn("_optionMusic"));
    EXPECT_TRUE(game.IsShown("_optionDayNight/_btn_2/Highlight"));
    EXPECT_FALSE(game.IsShown("_optionDayNight/_btn_0/Highlight"));

    game.Tap("_optionSounds/_btnSwitch");
    EXPECT_TRUE(AudioManager::IsSoundEnabled());
}

TEST(Settings, APickedLanguageCountsOnlyOnceItIsConfirmed)
{
    TestGame game;
    OpenSettings(game);
    const auto pickChinese = [&] {
        game.Tap("_optionLanguage/_btn");
        game.Play(0.6f);
        EXPECT_TRUE(game.IsShown("en/_objHighLight"));
        EXPECT_EQ(game.Text("zh-Hant"), "繁體中文");
        game.Tap("zh-Hant");
        EXPECT_FALSE(game.IsShown("en/_objHighLight"));
    };

    pickChinese();
    game.PressBack();
    game.Play(0.6f);
    EXPECT_FALSE(game.IsShown("_objLanguagePanel"));
    EXPECT_EQ(game.Text("SettingPage/Main/Title"), "Settings");

    pickChinese();
    game.Tap("_btnConfirmLanguage");
    game.Play(0.6f);
    EXPECT_EQ(game.Text("SettingPage/Main/Title"), "設定");

    game.PressBack();
    EXPECT_TRUE(game.IsIn(AppStateId::Sim_MainPageState));
}

TEST(Settings, TakesItsPopUpsAlongWhenAnotherPageTakesOver)
{
    TestGame game;
    for (const UIPageId popUp : {UIPageId::CDKeyPop, UIPageId::ConfirmDeletePop}) {
        OpenSettings(game);
        game.App().UIManager().OpenPage(popUp);
        game.StayInBackground(400);
        game.Play(6);

        EXPECT_TRUE(game.IsOpen(UIPageId::OfflineEarningsPage));
        EXPECT_FALSE(game.IsOpen(popUp)) << ToString(popUp);
        game.PressBack();
        game.Play(1);
    }
}

TEST(Settings, SupportNamesItsAddressWhereNoMailCanBeWritten)
{
    TestGame game;
    OpenSettings(game);

    game.Tap("_optionSupport/_btn");

    EXPECT_THAT(game.Text("CommonPopPage/Description"), EndsWith("\nsupport@sunny-terminal.example"));
}

TEST(Settings, SigningInOffersAnUploadOnceAMinute)
{
    TestGame game;
    OpenSettings(game);
    const auto answerTo = [&](std::string_view button) {
        game.Tap(button);
        game.Play(0.5f);
        const std::string text = game.Text("CommonPopPage/Description");
        game.Tap("CommonPopPage/Button1");
        game.Play(0.5f);
        return text;
    };

    game.Tap("btnLogin");
    EXPECT_THAT(answerTo("BtnPhoneFail"), HasSubstr("didn't work: there is no connection"));
    EXPECT_FALSE(game.IsShown("btnUpload"));

    game.Phone().LoginOutcome = PhoneOutcome::Succeeds;
    EXPECT_THAT(answerTo("btnLogin"), HasSubstr("signed in"));
    EXPECT_FALSE(game.IsShown("btnLogin"));

    game.Play(10); // uploads are refused for this long after the start
    EXPECT_THAT(answerTo("btnUpload"), HasSubstr("safe in the cloud"));
    EXPECT_FALSE(game.Phone().CloudSlot().empty());
    EXPECT_THAT(answerTo("btnUpload"), HasSubstr("in a minute"));
}

TEST(Settings, ComparesWithTheCloudAtMostEveryHalfMinute)
{
    TestGame game;
    const PhoneCalls phone(game.Phone());
    const auto comparisonsAfterAVisit = [&] {
        OpenSettings(game);
        game.Tap("SettingPage/_btnClose");
        return phone.Count("SynCompareStorage");
    };

    EXPECT_EQ(comparisonsAfterAVisit(), 1);
    EXPECT_EQ(comparisonsAfterAVisit(), 1);
    game.Play(30);
    EXPECT_EQ(comparisonsAfterAVisit(), 2);
}

TEST(ProfileDeletion, NeedsTheExactNumberAndKeepsThePreferences)
{
    TestGame game;
    game.SetBalance(GameCurrencyType::Diamond, 777);
    OpenSettings(game);
    game.Tap("_optionMusic/_btnSwitch");
    game.StayInBackground(1);
    game.Tap("_btnAccountDelete");

    Type(game, "80716 ");
    EXPECT_FALSE(Ui::Press("btnOk"));
    game->Input().PressKey(Key::Backspace);
    game.Step();
    game.Tap("btnOk");
    game.Step();
    EXPECT_TRUE(game->HasQuit());

    game.KillAndRestart();
    EXPECT_EQ(game.Diamonds(), 50);
    EXPECT_FALSE(AudioManager::IsBgmEnabled());
}

TEST(ProfileDeletion, SaysSoInsteadOfQuittingWhenAFileStays)
{
    TestGame game;
    game.StayInBackground(1);
    game->Files().BeforeStep = [](FileStep step, std::string_view file) {
        if (step == FileStep::Delete)
            throw FileError(EACCES, std::string(file));
    };
    OpenSettings(game);
    game.Tap("_btnAccountDelete");
    Type(game, "80716");

    game.Tap("btnOk");
    game.Step();

    EXPECT_FALSE(game->HasQuit());
    EXPECT_TRUE(game.TookError("Couldn't delete"));
    EXPECT_THAT(game.Text("CommonPopPage/Description"), HasSubstr("couldn't be deleted"));
}

TEST(CloudSaveChooser, KeepingTheDeviceSaveHandsOverWhatIsWrittenAfterThePress)
{
    TestGame game;
    const std::string otherDevice = CloudSave(/*rating=*/40, /*diamonds=*/777);
    game.Phone().PutCloudSlot(otherDevice);
    OpenSettings(game);
    EXPECT_EQ(game.Text("_rankTextCloud"), "40");
    EXPECT_EQ(game.Text("_diamondTextCloud"), "777");
    EXPECT_EQ(game.Text("_diamondTextLocal"), "50");

    game->Workers().SetMode(Workers::Mode::HeldBack);
    game.SetBalance(GameCurrencyType::Diamond, 51);
    game.Tap("_currentSaveBtn");
    game.Tap("_cloudSaveBtn");
    game.PressBack();
    EXPECT_TRUE(game.IsOpen(UIPageId::CloudSaveChoosePage));
    EXPECT_EQ(game.Phone().CloudSlot(), otherDevice);

    game->Workers().ReleaseHeld();
    game.Step(2);
    EXPECT_FALSE(game.IsOpen(UIPageId::CloudSaveChoosePage));
    const auto uploaded = DecodeGameRecord(BytesOfSaveText(game.Phone().CloudSlot()));
    EXPECT_EQ(uploaded->AccountSystemRecord.AccountCurrencyRecord.Int64CurrencyRecord.at(2), 51);
}

TEST(CloudSaveChooser, SaysSoAndFreesItsButtonsWhenTheDeviceSaveCannotBeWritten)
{
    for (const bool isDiskFull : {true, false}) {
        TestGame game;
        game.Phone().PutCloudSlot(CloudSave(/*rating=*/40, /*diamonds=*/777));
        OpenSettings(game);
        if (isDiskFull)
            game->Files().BeforeStep = [](FileStep, std::string_view) { throw FileError(ENOSPC, "disk"); };
        else
            RecordManager::BeginTransaction(ETransactionName::Debug);

        game.Tap("_currentSaveBtn");
        game.Play(11);

        EXPECT_THAT(game.Text("CommonPopPage/Description"), HasSubstr("can't be saved"));
        EXPECT_EQ(game.TookError("disk"), isDiskFull);
        game->Files().BeforeStep = {};
        game.Tap("CommonPopPage/Button1");
        game.Tap("_cloudSaveBtn");
        game.Step();
        game.KillAndRestart();
        EXPECT_EQ(game.Diamonds(), 777);
    }
}

TEST(CloudSaveChooser, WaitsForTheEndOfAGuideAndHoldsTheNextOneBack)
{
    TestGame game(
        {.BeforeLaunch = [](Host& host) { host.Phone().PutCloudSlot(CloudSave(40, 777)); }, .IsNewcomer = true});
    const auto isChoosing = [&] { return game.IsOpen(UIPageId::CloudSaveChoosePage); };
    ASSERT_TRUE(TutorialManager::IsGuideRunning());
    ASSERT_TRUE(game.PlayUntil(isChoosing));
    EXPECT_FALSE(TutorialManager::IsGuideRunning());

    TutorialManager::Instance().Trigger(TutorialConfig::Instance().AllGuideInfos.At(/*the first cargo*/ 4));
    game.Play(1);
    EXPECT_FALSE(TutorialManager::IsGuideRunning());

    game.Tap("_currentSaveBtn");
    EXPECT_TRUE(game.PlayUntil([] { return TutorialManager::IsGuideRunning(); }, 2));
    EXPECT_FALSE(isChoosing());
}

TEST(PrivacyPage, HoldsTheFirstLaunchBehindItsLinksUntilThePlayerAgrees)
{
    TestGame game({.WaitsForLaunch = false, .IsNewcomer = true});
    game.Play(10);
    game.Tap("BtnTos");
    EXPECT_THAT(game.Text("CommonPopPage/Description"), EndsWith("/terms")) << "there is no browser";
    game.Tap("CommonPopPage/Button1");

    const TestBrowser browser(game->Device());
    game.Tap("BtnTos");
    game.Tap("BtnPriveacyPolicy");
    game.PressBack();
    EXPECT_THAT(browser.Opened(), ElementsAre(EndsWith("/terms"), EndsWith("/privacy")));
    EXPECT_FALSE(game->Preferences().Has("PrivacyPolicyAccepted") || RecordManager::CurrentRecord());

    game.Tap("BtnAgree");
    EXPECT_FALSE(game.IsOpen(UIPageId::PrivacyPopupPage));
    game.KillAndRestart();
    EXPECT_TRUE(game.PlayUntil([&] { return game.IsIn(AppStateId::SimState); })) << "it is asked once";
}
