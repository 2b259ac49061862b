/*
 * Checks which language the game starts in, how a switch reaches the labels, and what is shown
 * when a text is faulty. The fixture configures four languages and a small string table. MakeLabel
 * builds labels whose authored text differs from the translations, so a label that was left alone
 * can be told from one that was translated.
 */
#include "framework/FrameworkHost.h"
#include "framework/localization/LocalizationHelper.h"
#include "framework/localization/UiUtility.h"
#include "framework/messages/MessageSystem.h"
#include "platform/host/Device.h"
#include "platform/scene/SceneObject.h"
#include "platform/ui/text/Label.h"

#include <gtest/gtest.h>

using namespace Platform;
using namespace Vornet;

namespace {

class Localization : public testing::Test {
protected:
    Localization()
    {
        host.Configure(
            "LocalizationConfig", R"({"FallbackLanguage": "en", "EnableLanguages": ["pt", "en", "pt-PT", "zh-Hant"]})");
        host.Configure("LocalizationFontConfig", R"({"FontTypes": {"Main": {"FontStyles": {"Plain": {}}}}})");
        // A text lists its translations by language index, so "Hello" has both, while the others
        // stop at English.
        host.Configure("LocalizationStringConfig", R"({"LanguageCodeIndexMap": {"en": 0, "zh-Hant": 1}, "StringMap": {
            "Hello": ["Hello", "你好"], "Blank": [""], "Level": ["Level {0}"], "Sloppy": ["{0} of {1} {"]}})");
    }

    // The fields are pasted into the open LocalizationText object, so they must be JSON members
    // without a trailing comma.
    Label& MakeLabel(const std::string& fields)
    {
        const std::string start = R"({"components": {"UiRect": {}, "Label": {"Text": "authored"},
            "LocalizationText": {"IDT": "Hello", "FontTypeName": "Main", )";
        return *host.Make(start + fields + "}}}").Get<Label>();
    }

    FrameworkHost host;
};

} // namespace

TEST_F(Localization, TheGameStartsInTheOfferedLanguageNearestToTheDevices)
{
    const std::pair<SystemLanguage, const char*> cases[] = {{SystemLanguage::ChineseSimplified, "zh-Hant"},
        {SystemLanguage::Portuguese, "pt"}, {SystemLanguage::German, "en"}, {SystemLanguage::Unknown, "en"}};
    for (const auto& [device, expected] : cases) {
        // A relaunch keeps the preferences, so a language picked automatically must not be saved,
        // or the first case would decide the later ones.
        host.Relaunch();
        host->Device().Language = device;
        EXPECT_EQ(LocalizationHelper::CurrentLanguage(), expected);
    }
    // The regional variant wins over the plain "pt", although that stands first in the list.
    EXPECT_EQ(LocalizationHelper::GetBestLanguage("pt-BR"), "pt-PT");
}

TEST_F(Localization, ASwitchReachesTheLabelsAndTheNextStart)
{
    Label& plain = MakeLabel(R"("FontStyleName": "Plain")");
    Label& hidden = MakeLabel(R"("FontStyleName": "Plain")");
    Label& forced = MakeLabel(R"("FontStyleName": "Plain", "IsForceUseLanguage": true, "ForceUseLanguage": "en")");
    Label& styleless = MakeLabel(R"("FontStyleName": "Unknown")");
    hidden.Object().SetActive(false);

    LocalizationHelper::SetCurrentLanguage("zh-Hant");
    // French is not offered, so the request changes nothing and zh-Hant is also what the next
    // start finds.
    LocalizationHelper::SetCurrentLanguage("fr");
    // The label was inactive during the switch and has to catch up when it becomes active.
    hidden.Object().SetActive(true);

    EXPECT_EQ(plain.Text(), "你好");
    EXPECT_EQ(hidden.Text(), "你好");
    EXPECT_EQ(forced.Text(), "Hello");
    EXPECT_EQ(styleless.Text(), "authored");
    host.Relaunch();
    EXPECT_EQ(LocalizationHelper::CurrentLanguage(), "zh-Hant");
}

TEST_F(Localization, ALabelDestroyedInTheMiddleOfASwitchDoesNoHarm)
{
    Ref<Label> doomed;
    // Subscribed before the labels exist, so it runs ahead of anything they subscribe and destroys
    // one while the message is still being sent. The reference is filled in afterwards, before the
    // switch.
    const Subscription first =
        MessageSystem::Subscribe<CurrentLanguageChangedEvent>([&] { doomed->Object().Destroy(); });
    doomed = MakeLabel(R"("FontStyleName": "Plain")");
    Label& last = MakeLabel(R"("FontStyleName": "Plain")");

    LocalizationHelper::SetCurrentLanguage("zh-Hant");

    EXPECT_FALSE(doomed);
    EXPECT_EQ(last.Text(), "你好");
}

TEST_F(Localization, AFaultyTextStillShowsSomething)
{
    // Starts as true, so that the false below must come from the call.
    bool isTranslated = true;
    EXPECT_EQ(UiUtility::GetText("Blank", isTranslated), "Blank");
    EXPECT_FALSE(isTranslated);
    // Without the flag a blank translation stays blank, while an unknown key is still shown as
    // itself.
    EXPECT_EQ(UiUtility::GetText("Blank"), "");
    EXPECT_EQ(UiUtility::GetText("Missing"), "Missing");
    EXPECT_EQ(UiUtility::GetText("Level", 3), "Level 3");
    // One argument too many leaves the whole text as written. One too few, as in the next case,
    // still fills {0} and keeps {1} and the unclosed brace.
    EXPECT_EQ(UiUtility::GetText("Level", 3, 4), "Level {0}");
    EXPECT_EQ(UiUtility::GetText("Sloppy", "{1}"), "{1} of {1} {");

    LocalizationHelper::SetCurrentLanguage("zh-Hant");
    // The text has no entry at index 1, so the key comes back, not the English "Level {0}".
    EXPECT_EQ(UiUtility::GetText("Level"), "Level");
}
