#include "app/account/AccountConfig.h"

#include "config/TableManager.h"
#include "config/rows/Aircraft.h"
#include "framework/localization/UiUtility.h"
#include "platform/core/Text.h"

namespace AppLogic {

std::vector<std::pair<std::string, int>> AccountConfig::GetAircraftIdList()
{
    const Tables& tables = TableManager::Tables();
    std::vector<std::pair<std::string, int>> choices;
    for (const AircraftInfo& aircraft : tables.TbAircraft.DataList()) {
        const std::string quality = UiUtility::GetText(tables.TbAircraftUpgrade.Get(aircraft.QualityType).NameIdt);
        const std::string name = UiUtility::GetText(aircraft.NameIdt);
        choices.emplace_back(Fill("Id: {0} | 品质: {1} | 名字: {2}", aircraft.Id, quality, name), aircraft.Id);
    }
    return choices;
}

} // namespace AppLogic
