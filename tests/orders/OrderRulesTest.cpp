#include "orders/board/OrderRules.h"

#include <gmock/gmock.h>

using namespace AppLogic;
using namespace AppLogic::OrderRules;
using List = std::vector<int>;

TEST(OrderRules, ARangeHasThreeForms)
{
    const std::pair<List, List> cases[] = {{{}, {0}}, {{4}, {4, 5, 6}}, {{2, 4}, {2, 3, 4}}, {{2, 3, 9}, {2, 3}}};
    for (const auto& [range, expected] : cases) {
        List held;
        for (int value = 0; value <= 6; ++value) {
            if (IsInRange(range, value))
                held.push_back(value);
        }
        EXPECT_EQ(held, expected);
    }
}

TEST(OrderRules, SharesAddUpAndSkipWhatWeighsNothing)
{
    EXPECT_EQ(Split(8, List{3, 3, 2, 1}), (List{3, 2, 2, 1}));
    EXPECT_EQ(Split(7, List{0, 3, 3, 0}), (List{0, 4, 3, 0}));
    EXPECT_EQ(Split(5, List{0, 0}), (List{0, 0}));
    EXPECT_EQ(Split(-5, List{1, 1}), (List{0, 0}));
}

TEST(OrderRules, SurplusExperienceCarriesOverButNotToTheTop)
{
    const List steps{10, 20, 30, 40};
    EXPECT_EQ(AddExp(steps, {0, 4}, 5), (Rating{0, 9}));
    EXPECT_EQ(AddExp(steps, {0, 4}, 28), (Rating{2, 2}));
    EXPECT_EQ(AddExp(steps, {2, 29}, 500), (Rating{3, 0}));
    EXPECT_EQ(AddExp(steps, {3, 0}, 5), (Rating{3, 0}));
}
