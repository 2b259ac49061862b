#include "Screen.h"

#include "platform/content/Assets.h"
#include "platform/ui/controls/Dropdown.h"
#include "support/TestHostUi.h"

#include <gmock/gmock.h>

using namespace Platform;

TEST(Dropdown, UnfoldsOverItsNeighboursAndTellsOfAnotherChoiceOnly)
{
    Screen page;
    page->Assets().Add("test/Option", R"({ "components": { "UiRect": { "Size": [200, 100] }, "Label": {} } })");
    page.Show(
        R"({ "name": "Sorting", "components": { "UiRect": { "Size": 100 }, "Dropdown": { "OptionTemplate": "test/Option" } },
        "children": [
          { "name": "Text", "components": { "Label": {} } },
          { "name": "List", "active": false, "components": { "UiRect": {} }, "children": [
            { "name": "BtnBeside", "components": { "UiRect": { "Size": 9000 }, "Button": {} } },
            { "name": "Options", "components": { "UiRect": { "Position": [0, -300] }, "UiColumn": {} } } ] } ] },
        { "name": "Below", "components": { "UiRect": { "Position": [0, -300], "Size": 400 }, "Button": {} } })");
    Dropdown& sorting = page.Get<Dropdown>("Sorting");
    std::vector<int> told;
    sorting.Changed.Add([&](int value) { told.push_back(value); });
    sorting.SetOptions({"Quality", "Level", "Rank"});

    for (const char* name : {"Option2", "Option2", "BtnBeside"}) {
        ASSERT_TRUE(Ui::Press("Sorting"));
        page.Step();
        EXPECT_EQ(Ui::TextOf("Option1"), "Level");
        EXPECT_FALSE(Ui::Press("Below"));
        ASSERT_TRUE(Ui::Press(name));
        EXPECT_FALSE(Ui::IsShown("List"));
    }
    EXPECT_THAT(told, testing::ElementsAre(2));
    EXPECT_EQ(Ui::TextOf("Sorting"), "Rank");

    sorting.SetOptions({"Name"});
    EXPECT_EQ(Ui::TextOf("Sorting"), "Name");
    Ui::Press("Sorting");
    EXPECT_FALSE(Ui::IsShown("Option1"));
}
