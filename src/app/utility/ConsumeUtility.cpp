#include "app/utility/ConsumeUtility.h"

#include "app/App.h"
#include "sim/SimManager.h"

#include <algorithm>

namespace AppLogic {

bool ConsumeUtility::Check(std::span<const OneOf<ConsumeInfo>> oldConsumeInfos,
    std::span<const OneOf<ConsumeInfo>> newConsumeInfos, std::vector<FailedConsume>* outFailedList, int extraPower)
{
    const auto firstPower = std::ranges::find_if(oldConsumeInfos, &ConsumeInfo::Is<ConsumeInfo_Power>);
    const auto* old = firstPower == oldConsumeInfos.end() ? nullptr : (*firstPower)->As<ConsumeInfo_Power>();

    bool allFit = true;
    for (const OneOf<ConsumeInfo>& entry : newConsumeInfos) {
        const auto* power = entry->As<ConsumeInfo_Power>();
        if (!power)
            throw std::out_of_range("ConsumeUtility: unknown running cost " + std::to_string(entry->GetTypeId()));

        // What needs no more than now fits even on a map that is short of power.
        const int need = extraPower + power->Value - (old ? old->Value : 0);
        if (need <= 0 || need <= App::Instance().SimManager().SurplusElectricityCache())
            continue;
        allFit = false;
        if (outFailedList)
            outFailedList->push_back({old, power});
    }
    return allFit;
}

} // namespace AppLogic
