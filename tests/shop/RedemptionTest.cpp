#include "shop/Redemption.h"
#include "app/sdk/AppConfig.h"
#include "platform/scene/SceneObject.h"
#include "platform/ui/controls/TextInput.h"
#include "progression/guides/TutorialManager.h"
#include "support/TestGame.h"
#include "support/TestHostUi.h"
#include "ui/pages/UIManager.h"

#include <gmock/gmock.h>

using namespace AppLogic;

TEST(Codes, PayOnceAndAreRefusedAsShipped)
{
    const auto redeem = [](TestGame& game, const std::string& code) {
        game.App().UIManager().OpenPage(UIPageId::CDKeyPop);
        Ui::Find("CDKeyPop/_code")->Get<TextInput>()->SetText(code);
        game.Tap("CDKeyPop/_btnRedeem");
        game.Play(1);
    };
    {
        TestGame game;
        redeem(game, "SUNNY");
        EXPECT_TRUE(game.IsOpen(UIPageId::MessageDialogPage));
    }

    TestGame game({.BeforeLaunch = [](Host&) {
        AppConfig::Instance().useDevelopmentHandlers = true;
        AppConfig::Instance().acceptEveryRedemptionCode = true;
    }});
    const int64_t diamonds = game.Diamonds();
    TutorialManager::Instance().StartGuide(3); // no guide holds back the save of a code that is used up
    redeem(game, " SUNNY ");
    EXPECT_TRUE(game.IsOpen(UIPageId::RewardsDialogPage));
    game.KillAndRestart();
    redeem(game, "SUNNY");

    EXPECT_TRUE(game.IsOpen(UIPageId::MessageDialogPage));
    EXPECT_EQ(game.Diamonds(), diamonds + 50);
    EXPECT_EQ(game.Balance(GameCurrencyType::AdTicket), 5 + 5);
}

TEST(Codes, GrantNothingUnlessBothAnswersAreSound)
{
    struct Case {
        std::string Content, Activation;
        int Gain;
    };
    const std::string sound = R"({"errorCode":"0"})", seven = R"({\"id\":1,\"amount\":7})";
    TestGame game;
    for (const Case& answers : {Case{seven, sound, 7}, {seven, R"({"errorCode":"3"})", 0}, {seven, "<html>", 0},
             {seven + R"(,{\"id\":9,\"amount\":1})", sound, 0}, {seven + R"(,{\"id\":2,\"amount\":0})", sound, 0},
             {"", sound, 0}, {"7", sound, 0}}) {
        SCOPED_TRACE(answers.Content + answers.Activation);
        // Each answer is sent before the stand-in's own refusal, which then finds nobody waiting
        game.Phone().OnCall = [&](const PhoneStandIn::CallRecord& call) {
            if (call.Method == "QueryCdKey") {
                game.Phone().Answer("SdkAppGooglePlayHandler", "OnQueryCdKeyFinish",
                    R"({"errorCode":"0","content":"[)" + answers.Content + R"(]"})");
            } else if (call.Method == "ActivateCdKey")
                game.Phone().Answer("SdkAppGooglePlayHandler", "OnActivateCdKey", answers.Activation);
        };
        const int64_t before = game.Diamonds();
        std::optional<bool> isPaid;
        Redemption::Redeem("CODE", [&](bool paid) { isPaid = paid; });
        game.Play(1);

        EXPECT_EQ(game.Diamonds() - before, answers.Gain);
        EXPECT_EQ(isPaid, answers.Gain > 0);
    }
    game.Phone().OnCall = {};
}
