/*
 * Chooses the label of a field in the text form from the names of its record and field. The tables
 * hold exact record names or prefixes, so a renamed record silently falls back to its declared
 * labels.
 */
#include "config/format/TextForm.h"

#include <algorithm>
#include <cctype>

namespace cfg {
namespace {

constexpr std::string_view FamiliesWithAllLowered[] = {"BuffInfo_", "ConsumeInfo_", "Attribute_"};
// Conditions are listed one by one because they differ: Condition_SimLevelScore is absent and
// keeps its capitals.
constexpr std::string_view RecordsWithAllLowered[] = {"FullScreenPopupTrigger_ClosePage", "BuffTypeData",
    "Condition_DevZoneLevel", "Condition_GlobalLevel", "Condition_SelfDevZoneLevel", "DevZoneInfo", "DevZoneLevelInfo",
    "DevZoneUpgradeInfo", "EmployeeBuffInfo", "FacilityInfo", "FacilityLevelInfo", "FacilityUpgradeInfo",
    "GameCurrencyNum", "SatisfactionlevelInfo"};
constexpr std::string_view RecordsWithIdLowered[] = {
    "ChapterData", "RankInitInfo", "RankRewardInfo", "RankVolatilityInfo", "RobotNameInfo", "RankPhaseRewardInfo"};

bool IsLowered(std::string_view record, std::string_view field)
{
    // This list settles the matter for its records: ChapterData gives "id", but TaskIds stays as
    // it is.
    if (std::ranges::count(RecordsWithIdLowered, record) > 0)
        return field == "Id" || field == "Points";
    if (std::ranges::count(RecordsWithAllLowered, record) > 0)
        return field != "RatingTargetScoreList";
    // A prefix covers a whole family, so Value of BuffInfo_Cash becomes "value".
    return std::ranges::any_of(FamiliesWithAllLowered, [&](auto prefix) { return record.starts_with(prefix); });
}

} // namespace

std::string LabelOf(std::string_view recordName, std::string_view fieldName)
{
    std::string label(fieldName);
    if (IsLowered(recordName, fieldName))
        label[0] = static_cast<char>(std::tolower(label[0]));
    return label;
}

} // namespace cfg
