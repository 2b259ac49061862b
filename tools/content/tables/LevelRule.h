#pragma once

#include "config/rows/Facilities.h"
#include "config/rows/Zones.h"

namespace Content {

/// The levels of a zone or facility in a few numbers. A row gives it as "LevelRule" in place of "LevelData".
struct LevelRule {
    /// [first level's value, step to each next one]; without a step it stays; empty: the levels have no such figure.
    using Line = std::vector<double>;

    /// `Count` facilities of a type must be at the zone's own level, or at most `Behind` levels below it.
    struct Wish {
        cfg::FacilityType Type{};
        int Count = 1;
        int Behind = 0;

        template <class F> void Fields(F& f) { FIELDS(f, Type, Count, Behind); }
    };

    int Count = 0;
    cfg::GameCurrencyType Currency = cfg::GameCurrencyType::Cash; // of every price
    int Build = 0; // the price of level 1; 0: it is built in
    int Price = 0; // of level 2
    double Growth = 2; // from each price to the next
    int Score = 0; // times the level
    int Cash = 0; // at level 1, and 30 % more with each level
    int Tip = 0; // likewise
    int UsePower = 0; // times the level
    Line Customer, Power, MaxCrowdCount, MaxStandCount, InteractionTime;

    // Zones only
    int BuildTime = 0; // seconds
    int TimeStep = 0; // seconds of an upgrade for each level already reached
    int Rating = 0; // the global rating that level 1 needs
    int RatingOnMap = 0; // a terminal's map: `Rating` is then written as a score of that map too
    int SatisfactionFrom = 0; // the first level at which guests have the wishes below
    std::vector<Wish> Passing, Satisfied;

    /// Building the rows throws when the rule makes no sense.
    void WriteOut(std::vector<cfg::DevZoneLevelInfo>& levels) const;
    void WriteOut(std::vector<cfg::FacilityLevelInfo>& levels) const;

    template <class F> void Fields(F& f)
    {
        FIELDS(f, Count, Currency, Build, Price, Growth, Score, Cash, Tip, UsePower, Customer, Power, MaxCrowdCount,
            MaxStandCount, InteractionTime, BuildTime, TimeStep, Rating, RatingOnMap, SatisfactionFrom, Passing,
            Satisfied);
    }
};

} // namespace Content
