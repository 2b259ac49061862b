/*
 * Joins the wordings of the language files into one config with two maps: language code to column,
 * and text id to its wordings in column order. `BuildTexts` gathers the files by their stem, then
 * holds the languages against each other to find missing ids and differing placeholders. The
 * checks ask the `LocalizationStringConfig` instance and not the sources, so they need the config
 * that `BuildTexts` writes. Breaches go to `Refuse` and the loops carry on, so one run can report
 * several.
 */
#include "content/texts/Texts.h"

#include "content/ContentBuild.h"
#include "framework/localization/LocalizationConfig.h"
#include "framework/localization/LocalizationFontConfig.h"
#include "framework/localization/LocalizationText.h"
#include "platform/scene/SceneObject.h"
#include "platform/ui/text/Label.h"

#include <fmt/format.h>
#include <nlohmann/json.hpp>

#include <regex>
#include <set>

namespace Content {

using namespace Platform;
using namespace Vornet;

namespace {

struct Wording {
    std::string Text;
    // Points into the `files` vector of `BuildTexts`, which therefore has to outlive the languages
    // and must not grow.
    const SourceFile* File = nullptr;
};

using Language = std::map<std::string, Wording>; // by text id

void ReadInto(Language& language, ContentBuild& build, const SourceFile& file)
{
    const ContentText text(file.Name, file.Read());
    const ContentValue entries = text.Root();
    for (size_t i = 0; i < entries.MemberCount(); ++i) {
        // An id that is already there keeps its first wording and file, so the refusal can name
        // the earlier file. Files of the same language in different rooms share one `Language`,
        // hence ids must be unique across rooms.
        const auto [entry, isNew] =
            language.try_emplace(std::string(entries.KeyAt(i)), Wording{std::string(entries[i].AsText()), &file});
        if (!isNew)
            build.Refuse(file.Name + ", " + entry->first, "also stands in " + entry->second.File->Name);
    }
}

/// Where a language's wording of a text belongs: in the same room.
std::string FileBeside(const SourceFile& file, const std::string& language)
{
    // For "texts/shop/de.json" and "en" this gives "texts/shop/en.json".
    return std::filesystem::path(file.Name).replace_filename(language + ".json").generic_string();
}

/// Reading would silently keep only the last of them.
void RefuseIdsThatStandTwice(ContentBuild& build, const SourceFile& file)
{
    using Json = nlohmann::json;
    std::set<std::string> ids;
    const auto note = [&](int, Json::parse_event_t event, const Json& id) {
        if (event == Json::parse_event_t::key && !ids.insert(id.get<std::string>()).second)
            build.Refuse(file.Name + ", " + id.get<std::string>(), "stands twice");
        return true;
    };
    // Only the callback's findings matter here, so the parsed value is dropped. Malformed text
    // doesn't throw: `ReadInto` has already read the same file under `Try`.
    std::ignore = Json::parse(file.Read(), note, /*allow_exceptions=*/false, /*ignore_comments=*/true);
}

std::set<std::string> PlaceholdersOf(const std::string& text)
{
    // Captures just the number, so "{0}" and "{0:N2}" count as the same placeholder. As the result
    // is a set, order and repetition don't matter either: "{0} of {1}" matches "{1}: {0}".
    static const std::regex placeholder(R"(\{(\d+)[^{}]*\})");
    return {std::sregex_token_iterator(text.begin(), text.end(), placeholder, 1), std::sregex_token_iterator()};
}

void CheckLanguages(ContentBuild& build)
{
    const LocalizationConfig& config = LocalizationConfig::DefaultInstance();
    for (const std::string& language : config.EnableLanguages) {
        if (!LocalizationStringConfig::DefaultInstance().LanguageCodeIndexMap.Contains(language))
            build.Refuse(
                "configs/LocalizationConfig.json, EnableLanguages", "no room of texts/ has a " + language + ".json");
    }
    if (std::ranges::count(config.EnableLanguages, config.FallbackLanguage) == 0)
        build.Refuse("configs/LocalizationConfig.json, FallbackLanguage", "isn't offered");
}

void CheckLabel(ContentBuild& build, const std::string& address, const LocalizationText& text)
{
    const std::string where = fmt::format("{}, {}, LocalizationText", address, text.Object().Name());
    if (!text.Object().Get<Label>())
        build.Refuse(where, "its object has no Label");
    if (!LocalizationFontConfig::DefaultInstance().FindStyle(text.FontTypeName, text.FontStyleName))
        build.Refuse(where, fmt::format(R"(no font type "{}" with style "{}")", text.FontTypeName, text.FontStyleName));
    if (text.UseIDT && !text.IDT.empty()) // an empty id is for code to fill
        RequireText(build, where + ".IDT", text.IDT);
}

} // namespace

void BuildTexts(ContentBuild& build)
{
    const std::vector<SourceFile> files = build.Files("texts", ".json");
    std::map<std::string, Language> languages;
    for (const SourceFile& file : files) {
        build.Try(file.Name, [&] { ReadInto(languages[file.Stem()], build, file); });
        RefuseIdsThatStandTwice(build, file);
    }

    Language firstWordings; // every id, as the first language that has it words it
    nlohmann::json columns = nlohmann::json::object();
    for (const auto& [code, language] : languages) {
        // `insert` leaves ids that are already there alone. The map is sorted by code, so with
        // "de" and "en" the German wording is the one to compare with, and English only adds ids
        // that German lacks.
        firstWordings.insert(language.begin(), language.end());
        // The size is taken before the insertion, so columns count up from 0: "de" gets 0, "en"
        // gets 1. The loop over `languages` below runs in the same order, which is what makes a
        // row's positions fit these numbers.
        columns.emplace(code, columns.size());
    }

    nlohmann::json rows = nlohmann::json::object();
    for (const auto& [id, first] : firstWordings) {
        for (auto& [code, language] : languages) {
            // A missing wording is refused but still filled with the first one. Without it the row
            // would be too short and the later languages would slip into the wrong column.
            const auto [entry, wasMissing] = language.try_emplace(id, first);
            const Wording& own = entry->second;
            if (wasMissing)
                build.Refuse(FileBeside(*first.File, code) + ", " + id, "is missing");
            else if (PlaceholdersOf(own.Text) != PlaceholdersOf(first.Text))
                build.Refuse(own.File->Name + ", " + id, "has other placeholders than \"" + first.Text + "\"");
            rows[id].push_back(own.Text);
        }
    }
    const nlohmann::json config{{"LanguageCodeIndexMap", columns}, {"StringMap", rows}};
    build.WriteResource("GameConfigs/LocalizationStringConfig", config.dump());
}

void CheckTexts(ContentBuild& build)
{
    CheckLanguages(build);
    for (const std::string& address : build.TreeAddresses()) {
        const SceneObject* tree = build.Tree(address);
        if (!tree)
            continue;
        for (const LocalizationText* text : tree->AllBelow<LocalizationText>())
            CheckLabel(build, address, *text);
        for (const Label* label : tree->AllBelow<Label>()) {
            if (!label->Object().Get<LocalizationText>())
                build.Refuse(fmt::format("{}, {}, Label", address, label->Object().Name()),
                    "needs a LocalizationText, which gives it its font");
        }
    }
}

bool HasText(std::string_view id)
{
    return LocalizationStringConfig::DefaultInstance().StringMap.contains(id);
}

void RequireText(ContentBuild& build, std::string_view where, std::string_view id)
{
    if (!HasText(id))
        build.Refuse(where, fmt::format("there is no text \"{}\"", id));
}

} // namespace Content
