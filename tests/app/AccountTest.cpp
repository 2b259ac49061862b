#include "app/account/AccountConfig.h"
#include "app/account/CurrencyArchive.h"
#include "app/pages/CurrencyGainEffectHelper.h"
#include "app/utility/ConditionUtility.h"
#include "app/utility/ConsumeUtility.h"
#include "app/utility/FormatUtility.h"
#include "app/utility/GameCurrencyUtility.h"
#include "app/utility/LinqExtension.h"
#include "config/TableManager.h"
#include "config/format/RowWriter.h"
#include "config/rows/Employees.h"
#include "framework/messages/MessageSystem.h"
#include "platform/content/Assets.h"
#include "platform/host/Clock.h"
#include "records/GameRecord.h"
#include "records/RecordManager.h"
#include "sim/SimManager.h"
#include "support/PhoneCalls.h"
#include "support/TestBrowser.h"
#include "support/TestGame.h"
#include "ui/messages/GameMessageManager.h"
#include "ui/popups/TriggeredEventManager.h"

#include <gmock/gmock.h>

using namespace AppLogic;
using enum cfg::GameCurrencyType;
using testing::ElementsAre;

namespace {

/// Hears the changes of one currency: true for a gain.
struct Changes {
    explicit Changes(GameCurrencyType type)
        : Hearing(MessageSystem::Subscribe<AccountManager::CurrencyChangedEvent>(
              [this, type](const AccountManager::CurrencyChangedEvent& change) {
                  if (change.Type == type)
                      Heard.push_back(change.IsAddCurrency);
              }))
    {
    }

    std::vector<bool> Heard;
    Subscription Hearing;
};

/// Lifts the global rating to any figure.
struct Bonus final : IGlobalRatingProvider {
    int Stars = 0;

    int GetRating() const override { return Stars; }
    std::string GetProviderName() const override { return "Bonus"; }
    void OnGMConsoleDraw() override { }

    void RaiseTo(TestGame& game, int rating)
    {
        Stars += rating - game.Account().GlobalRating();
        game.Account().EvaluateGlobalRating(/*sendRatingChangeEvent=*/true);
        game.Play(1);
    }
};

template <class Member, class Base> OneOf<Base> With(int Member::* field, int value)
{
    auto member = std::make_shared<Member>();
    (*member).*field = value;
    return member;
}

} // namespace

TEST(Account, CreditsTheStartingAmountsOnce)
{
    TestGame game;
    EXPECT_EQ(game.Cash(), 300);
    EXPECT_EQ(game.Diamonds(), 50);
    EXPECT_TRUE(game.Account().IsNewData);

    game.Account().CostCurrency(Diamond, 50);
    game.Play(31); // the periodic save
    game.KillAndRestart();

    EXPECT_EQ(game.Diamonds(), 0);
    EXPECT_FALSE(game.Account().IsNewData);
}

TEST(Account, NeverGoesBelowZeroNorWrapsAround)
{
    TestGame game;
    AccountManager& account = game.Account();
    const Changes gold(Gold);

    account.AddCurrency(Gold, 0);
    account.AddCurrency(Gold, -5);
    EXPECT_FALSE(account.CheckCurrencyCost(Gold, 0));

    account.AddCurrency(Gold, 2.9f);
    account.CostCurrency(Gold, 3);
    EXPECT_TRUE(game.TookError("costAmount:3, 货币值:2"));
    account.CostCurrency(Gold, 2);
    EXPECT_TRUE(account.CheckCurrencyCost(Gold, 0));
    EXPECT_THAT(gold.Heard, ElementsAre(true, false));

    account.AddCurrency(Gold, INT64_MAX);
    account.AddCurrency(Gold, INT64_MAX);
    EXPECT_EQ(account.GetCurrency(Gold), INT64_MAX);
}

TEST(Account, ADebtInASaveReadsAsZero)
{
    const CurrencyArchive archive({.Int32CurrencyRecord = {{3, -1}, {4, 5}}, .Int64CurrencyRecord = {{1, INT64_MIN}}});

    const CurrencyRecord read = archive.ToRecord();
    EXPECT_EQ(read.Int32CurrencyRecord, (std::map<int, int>{{3, 0}, {4, 5}}));
    EXPECT_EQ(read.Int64CurrencyRecord.at(1), 0);
}

TEST(Account, AFlyingRewardIsAnnouncedWhenItLandsInSight)
{
    TestGame game;
    const Changes wrenches(GoldenWrench);
    bool isFinished = false;

    game->SetFocused(false);
    game.App().CurrencyEffectHelper->FlyItem(GoldenWrench, {.OnEffectFinish = [&] { isFinished = true; }});
    game.Play(3);
    game->SetFocused(true);
    game.Play(0.3f);
    EXPECT_THAT(wrenches.Heard, ElementsAre());

    game.Play(2);
    EXPECT_THAT(wrenches.Heard, ElementsAre(true));
    EXPECT_TRUE(isFinished);
}

TEST(Account, TheEndOfAFlightMayStartTheNext)
{
    TestGame game;
    const Changes gold(Gold);
    CurrencyGainEffectHelper& flights = *game.App().CurrencyEffectHelper;

    flights.FlyItem(Cash, {.OnEffectFinish = [&] { flights.FlyItem(Gold); }});
    game.Play(5);

    EXPECT_THAT(gold.Heard, ElementsAre(true));
}

TEST(Account, TheDayTurnsOnceAtMidnight)
{
    constexpr int64_t Midnight = 20'500 * 86'400;
    TestGame game({.BeforeLaunch = [](Host& host) { host.Clock().SetUtcNow(Midnight - 8); }});
    const int savesBefore = RecordManager::CurrentRecord()->recordId;

    game.Play(2);
    EXPECT_EQ(RecordManager::CurrentRecord()->recordId, savesBefore);
    game.Play(8);

    const GameRecord& saved = *RecordManager::CurrentRecord();
    EXPECT_EQ(saved.recordId, savesBefore + 1);
    EXPECT_EQ(saved.transactionName, ETransactionName::RefreshDailyData);
    EXPECT_NEAR(saved.AccountSystemRecord.LastSyncTime, Midnight, 1);
}

TEST(Account, HiredManagersCountOnceAndAreKept)
{
    TestGame game({.BeforeLaunch = [](Host& host) {
        const std::vector<EmployeeBuffInfo> rows{
            {1, "", EmployeeBuffType::SimRevenue, 20}, {2, "", EmployeeBuffType::OfflineMaxTime, 2}};
        host.Assets().AddResource("Data/" + Tables::FileNameOf("TbEmployeeBuff"), std::string(AsText(WriteRows(rows))));
    }});

    for (const int id : {1, 1, 2, 9})
        game.Account().AddEmployeeBuff(id);
    EXPECT_TRUE(game.TookError("经理ID错误：9"));
    RecordManager::Save(ETransactionName::Debug);
    game.KillAndRestart();

    EXPECT_FLOAT_EQ(game.Account().GetCurrentEmployeeBuffFactor(EmployeeBuffType::SimRevenue), 0.2f);
    EXPECT_FLOAT_EQ(game.Account().GetCurrentEmployeeBuffFactor(EmployeeBuffType::OfflineMaxTime), 7200);
    game.Account().RemoveEmployeeBuff(1);
    EXPECT_EQ(game.Account().GetCurrentEmployeeBuffFactor(EmployeeBuffType::SimRevenue), 0);
}

TEST(ReviewPrompt, AsksAtEachListedRatingUntilThePlayerAgrees)
{
    Bonus bonus;
    TestGame game(
        {.BeforeLaunch = [](Host&) { AccountConfig::Instance().InAppReviewPopLevelList = {10, 20, 30, 40}; }});
    game.Account().RegisterGlobalRatingProvider(bonus);
    const PhoneCalls phone(game.Phone());

    bonus.RaiseTo(game, 10);
    ASSERT_TRUE(game.IsOpen(UIPageId::MessageDialogPage));
    game.PressBack();

    // Another dialog takes the question's place: that counts as a refusal, and the queue goes on.
    bonus.RaiseTo(game, 20);
    GameMessageManager::OpenMessageDialogPage({.Content = "Something else"});
    game.Tap("ConfirmButton");
    EXPECT_FALSE(game.App().TriggeredEventManager().HasActiveTriggeredEvent());
    EXPECT_EQ(phone.Count("RequestStoreReview"), 0);

    const TestBrowser browser(game->Device());
    bonus.RaiseTo(game, 30);
    game.Tap("ConfirmButton");
    EXPECT_EQ(phone.Count("RequestStoreReview"), 1);
    game.Step(2);
    EXPECT_THAT(browser.Opened(), ElementsAre(testing::StartsWith("https://sunny-terminal.example/store")));

    bonus.RaiseTo(game, 40);
    EXPECT_FALSE(game.IsOpen(UIPageId::MessageDialogPage));
}

TEST(Utilities, MultiplyInSinglePrecisionAndKeepSixtyFourBits)
{
    using enum RoundNumbersType;
    const std::tuple<int64_t, float, RoundNumbersType, int64_t> cases[] = {{3, 1.5f, Floor, 4}, {3, 1.5f, Ceil, 5},
        {5, 0.5f, Round, 2}, {7, 0.5f, Round, 4}, {987'654'321, 1, Round, 987'654'336},
        {2'000'000'000, 2, Round, 4'000'000'000}};
    for (const auto& [amount, multiple, mode, expected] : cases) {
        GameCurrencyNum reward{Cash, amount};
        GameCurrencyUtility::RoundNumbers(reward, multiple, mode);
        EXPECT_EQ(reward.Num, expected) << amount << " x " << multiple;
    }
}

TEST(Utilities, WriteNumbersAndDurations)
{
    EXPECT_EQ(FormatUtility::FormatNumber(2345.67), "2,345.7");
    EXPECT_EQ(FormatUtility::FormatNumber(2345.04, /*useSeparator=*/false), "2345");
    EXPECT_EQ(FormatUtility::FormatNumber(0, true, /*showPositiveSign=*/true), "+0");
    EXPECT_EQ(FormatUtility::FormatNumber(-2.5, true, /*showPositiveSign=*/true), "-2.5");

    TestGame game;
    const std::pair<double, const char*> durations[] = {
        {90'061, "1d 1h"}, {86'430, "1d"}, {3630, "1h"}, {3690, "1h 1m"}, {125, "2m 5s"}, {0.9, "0s"}, {-70, "0s"}};
    for (const auto& [seconds, text] : durations)
        EXPECT_EQ(FormatUtility::FormatTime(seconds), text);
}

TEST(Utilities, CutAListIntoRows)
{
    const std::vector seven{1, 2, 3, 4, 5, 6, 7};
    std::vector<std::vector<int>> rows;
    for (const auto row : Chunk(seven, 3))
        rows.emplace_back(row.begin(), row.end());

    EXPECT_EQ(rows, (std::vector<std::vector<int>>{{1, 2, 3}, {4, 5, 6}, {7}}));
    EXPECT_THROW(Chunk(seven, 0), std::out_of_range);
}

TEST(Utilities, NameEveryConditionThatFails)
{
    TestGame game;
    const int rating = game.Account().GlobalRating();
    const std::vector conditions{With<Condition_GlobalLevel, ConditionBase>(&Condition_GlobalLevel::Level, rating + 1),
        With<Condition_SimLevelScore, ConditionBase>(&Condition_SimLevelScore::TargetScore, rating),
        With<Condition_GlobalGachaTimes, ConditionBase>(&Condition_GlobalGachaTimes::GachaTimes, 1)};

    std::vector<const ConditionBase*> failed;
    EXPECT_FALSE(ConditionUtility::Check(conditions, nullptr, &failed));
    EXPECT_THAT(failed, ElementsAre(conditions[0].get(), conditions[2].get()));
}

TEST(Utilities, OnlyTheAddedPowerMustBeSpare)
{
    TestGame game;
    const int spare = game.App().SimManager().SurplusElectricityCache();
    const auto uses = [](int power) {
        return std::vector{With<ConsumeInfo_Power, ConsumeInfo>(&ConsumeInfo_Power::Value, power)};
    };

    EXPECT_TRUE(ConsumeUtility::Check(uses(100), uses(100 + spare)));
    EXPECT_FALSE(ConsumeUtility::Check(uses(100), uses(101 + spare)));
    EXPECT_FALSE(ConsumeUtility::Check({}, uses(spare), nullptr, /*extraPower=*/1));
}
