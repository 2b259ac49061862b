#include "content/checks/FleetChecks.h"

#include "app/account/AccountConfig.h"
#include "config/TableManager.h"
#include "content/ContentBuild.h"
#include "fleet/AircraftModel.h"
#include "fleet/AircraftUIConfig.h"
#include "platform/core/Text.h"

#include <algorithm>
#include <set>

using namespace AppLogic;

namespace Content {
namespace {

void CheckAircraft(ContentBuild& build, const Tables& tables)
{
    std::set<AircraftQualityType> qualities;
    for (const AircraftInfo& aircraft : tables.TbAircraft.DataList())
        qualities.insert(aircraft.QualityType);
    for (const AircraftQualityType quality : qualities) {
        const std::string lacks = "lacks " + ToString(quality);
        if (!tables.TbAircraftUpgrade.GetOrDefault(quality))
            build.Refuse("tables/TbAircraftUpgrade.json", lacks);
        if (!AircraftUIConfig::Instance().AircraftQualityDict.Find(quality))
            build.Refuse("configs/AircraftUIConfig.json: AircraftQualityDict", lacks);
        if (std::ranges::count(tables.TbAircraftExchange.DataList(), quality, &AircraftExchangeData::ExchangeType) == 0)
            build.Refuse("tables/TbAircraftExchange.json", lacks);
    }
    for (const int id : AccountConfig::Instance().DefaultUnlockAircraftIdList) {
        if (!tables.TbAircraft.GetOrDefault(id))
            build.Refuse(
                "configs/AccountConfig.json: DefaultUnlockAircraftIdList", Fill("there is no aircraft {0}", id));
    }
}

void CheckCosts(ContentBuild& build, const std::string& where, std::string_view stepName, const auto& steps)
{
    for (size_t i = 0; i + 1 < steps.size(); ++i) {
        if (steps[i].UpgradeCost.empty())
            build.Refuse(where, Fill("{0} {1} has no cost", stepName, i));
    }
}

void CheckLadder(ContentBuild& build, const AircraftQualityData& ladder)
{
    const std::string where = "tables/TbAircraftUpgrade.json: row " + ToString(ladder.QualityType);
    CheckCosts(build, where, "rank", ladder.RankDatas);
    for (const AircraftEquipmentType type : ValuesOf<AircraftEquipmentType>())
        CheckCosts(build, where, ToString(type) + " level", LevelDatasOf(ladder, type));

    PerEquipment<int> before;
    for (size_t rank = 0; rank < ladder.RankDatas.size(); ++rank) {
        const PerEquipment<int> caps = CapsOf(ladder.RankDatas[rank]);
        if (ladder.RankDatas[rank].EquipmentsLevelCap.size() != caps.Values.size()) {
            build.Refuse(where, Fill("rank {0} needs three caps", rank));
            continue;
        }
        for (const AircraftEquipmentType type : ValuesOf<AircraftEquipmentType>()) {
            if (caps[type] >= std::ssize(LevelDatasOf(ladder, type)))
                build.Refuse(where, Fill("rank {0} caps {1} beyond its levels", rank, ToString(type)));
            if (caps[type] < before[type])
                build.Refuse(where, Fill("rank {0} caps {1} below the rank before", rank, ToString(type)));
        }
        before = caps;
    }
}

void CheckSpecialties(ContentBuild& build, const Tables& tables)
{
    int expected = 0;
    for (const AircraftSpecialtyData& specialty : tables.TbAircraftSpecialty.DataList()) {
        if (specialty.Id != ++expected)
            build.Refuse("tables/TbAircraftSpecialty.json", Fill("row {0} must have the id {0}", expected));
    }
    if (tables.TbAircraftSystemConfig->ChangeSpecialtyCost.Type != GameCurrencyType::Diamond)
        build.Refuse("tables/TbAircraftSystemConfig.json: ChangeSpecialtyCost", "must be diamonds");
}

void CheckExchange(ContentBuild& build, const std::vector<AircraftExchangeData>& offers)
{
    const std::string file = "tables/TbAircraftExchange.json";
    if (offers.size() < 2 || offers[1].ExchangeType != AircraftQualityType::Rare)
        build.Refuse(file, "the second row must be Rare");
    for (const AircraftExchangeData& offer : offers) {
        if (!IsAircraftFragment(offer.ExchangeRequireType.Type))
            build.Refuse(file, Fill("row {0} must ask for fragments", offer.Id));
    }
}

} // namespace

void CheckFleet(ContentBuild& build)
{
    const Tables& tables = TableManager::Tables();
    CheckAircraft(build, tables);
    for (const AircraftQualityData& ladder : tables.TbAircraftUpgrade.DataList())
        CheckLadder(build, ladder);
    CheckSpecialties(build, tables);
    CheckExchange(build, tables.TbAircraftExchange.DataList());
}

} // namespace Content
