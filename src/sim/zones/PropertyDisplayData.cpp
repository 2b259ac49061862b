/*
 * Turns the numbers of zone and facility models into texts and icons for the player. A figure of
 * one object goes through FigureOf, which pairs the current value with that of the next level; a
 * zone total goes through TotalOf. Both paths meet in Describe, which takes name and icon from the
 * UI config. A type without a figure, total or config entry ends in an exception, not in an empty
 * display.
 */
#include "sim/zones/PropertyDisplayData.h"

#include "app/utility/FormatUtility.h"
#include "framework/localization/UiUtility.h"
#include "platform/ui/pictures/Sprite.h"
#include "sim/pages/DevZoneUIConfig.h"
#include "sim/zones/DevZoneModel.h"

#include <stdexcept>

namespace AppLogic {

namespace {

using Total = DevZoneUiPropertyType;
using Own = SimObjectUiPropertyType;

// ShownAs picks the config entry that lends its name and icon, so several property types can share
// one. IsLessBetter marks figures whose fall is a gain, such as service time.
struct Figure {
    Total ShownAs;
    double Current;
    double Next;
    bool IsLessBetter = false;
};

Figure FigureOf(const SimObjectModel& model, Own type)
{
    const auto more = [](Total shownAs, double current, double next) { return Figure{shownAs, current, next}; };
    const auto less = [](Total shownAs, double current, double next) { return Figure{shownAs, current, next, true}; };
    switch (type) {
    case Own::CustomerUp:
        return more(Total::Customer, model.CustomerFlow, model.CustomerFlowNextLevel);
    case Own::TipUp:
        return more(Total::Tip, model.TipsIncome, model.TipsIncomeNextLevel);
    case Own::InteractionTimeDown:
        return less(Total::InteractionDuration, model.InteractionTime, model.InteractionTimeNextLevel);
    case Own::MaxCrowdCountUp:
        return more(Total::MaxCrowdCount, model.MaxCrowdCount, model.MaxCrowdCountNextLevel);
    case Own::TotalSettlementAmountUp:
        return more(Total::TotalSettlementAmount, model.CashIncome, model.CashIncomeNextLevel);
    case Own::PowerGenerationUp:
        return more(Total::PowerGeneration, model.PowerGeneration, model.PowerGenerationNextLevel);
    case Own::TicketPriceUp:
        return more(Total::Tip, model.CashIncome, model.CashIncomeNextLevel);
    case Own::PowerConsumptionUp:
        return less(Total::Power, model.PowerConsumption, model.PowerConsumptionNextLevel);
    case Own::MaxCrowdStandCountUp:
        return more(Total::MaxCrowdCount, model.MaxCrowdStandCount, model.MaxCrowdStandCountNextLevel);
    }
    // Reached by a value that no case handles; a new property type needs its own case above.
    throw std::out_of_range("type: no figure " + ToString(type));
}

float TotalOf(const DevZoneModel& zone, Total propertyType)
{
    switch (propertyType) {
    case Total::Customer:
        return static_cast<float>(zone.TotalCustomerFlow);
    case Total::Power:
        return static_cast<float>(zone.TotalPowerConsumption);
    case Total::Tip:
        return static_cast<float>(zone.FinalTipsIncome);
    case Total::CustomerEfficiency:
        return zone.TotalCustomerEfficiency;
    case Total::MaxCrowdCount:
        return static_cast<float>(zone.TotalCapacity);
    case Total::TotalSettlementAmount:
        // The stored multiple is applied here, as the total is kept without it: 30 at a multiple
        // of 1.5 gives 45.
        return zone.CurrCashMultiple * static_cast<float>(zone.TotalSettlementAmount);
    case Total::PowerGeneration:
        return static_cast<float>(zone.TotalPowerGeneration);
    case Total::InteractionDuration:
        break;
    }
    throw std::out_of_range("propertyType: a zone has no total of " + ToString(propertyType));
}

PropertyDisplayData Describe(Total shownAs, double value)
{
    // The lookup uses the zone property type even for a figure of a single object, so one set of
    // entries serves both.
    const auto* entry = DevZoneUIConfig::Instance().DevZonePagePropertyUI.Find(shownAs);
    if (!entry)
        throw std::out_of_range("DevZoneUIConfig: no entry for " + ToString(shownAs));
    return {
        UiUtility::GetText(entry->nameIdt), entry->icon.FindGameAsset<Sprite>(), FormatUtility::FormatNumber(value)};
}

} // namespace

SelfPropertyDisplayData SimObjectModel::GetSelfPropertyDisplayData(SimObjectUiPropertyType type) const
{
    const Figure figure = FigureOf(*this, type);
    SelfPropertyDisplayData data{Describe(figure.ShownAs, figure.Current)};

    const double difference = figure.Next - figure.Current;
    // The plus sign is asked for only on a rise; a difference of zero gets none and leaves the
    // change type at None.
    data.PropertyNextLvDiffStr =
        FormatUtility::FormatNumber(difference, /*useSeparator=*/true, /*showPositiveSign=*/difference > 0);
    // A service time going from 5 to 4 falls and less is better, so both sides are true and it is
    // Better. A crowd count going from 5 to 4 gives true against false, hence Worse.
    if (difference != 0)
        data.NextLvDiffType =
            (difference < 0) == figure.IsLessBetter ? NextLevelChange::Better : NextLevelChange::Worse;

    // What isn't built has no service time to compare with
    data.IsSpecialDisplay = type == Own::InteractionTimeDown && Level() == 0;
    // At level 0 the next level's time is shown alone: if that is 5, the text is 5 with no
    // comparison.
    if (data.IsSpecialDisplay)
        data.SpecialDisplayStr = FormatUtility::FormatNumber(figure.Next);
    return data;
}

EntireZonePropertyDisplayData DevZoneModel::GetEntireZonePropertyDisplayData(DevZoneUiPropertyType propertyType) const
{
    // Rounds down before formatting, so a total of 45.9 isn't shown as 46. The figures of a single
    // object are passed on unrounded.
    PropertyDisplayData data = Describe(propertyType, glm::floor(TotalOf(*this, propertyType)));
    // Added after formatting, because FormatNumber deals with the bare number.
    if (propertyType == Total::CustomerEfficiency)
        data.PropertyCurrentValueStr += "/h";
    return {std::move(data), propertyType};
}

} // namespace AppLogic
