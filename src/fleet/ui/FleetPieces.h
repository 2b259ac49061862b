#pragma once

#include "app/Prelude.h"
#include "config/rows/Currency.h"
#include "platform/scene/SceneObject.h"
#include "platform/scene/Template.h"
#include "platform/ui/controls/Button.h"
#include "platform/ui/controls/VirtualGrid.h"
#include "platform/ui/pictures/Picture.h"
#include "platform/ui/text/Label.h"
#include "ui/pieces/AircraftCard.h"

#include <algorithm>
#include <span>

// What several of the fleet's pages are made of.

namespace cfg {
struct AircraftSpecialtyData;
}

namespace AppLogic {

/// Hides the picture for no specialty.
void ShowSpecialtyIcon(Picture& picture, const AircraftSpecialtyData* specialty);
std::string SpecialtyName(const AircraftSpecialtyData* specialty);
std::string TerminalShortName(int terminalId);

/// Leads to where the first thing that is missing can be earned, if there is such a place.
void JumpToSourceOfShortage(std::span<const GameCurrencyNum> costs);

/// The taps on one button. In a streak they shouldn't lead away: who upgrades quickly doesn't mean to leave when the
/// last coin is spent.
class TapStreak {
public:
    /// Counts a tap, and tells whether it follows close upon another.
    bool GoesOn();

private:
    double _lastTap = -1;
};

/// Aircraft that tie keep their order.
template <class IsBefore> void SortAircraft(std::vector<AircraftModel*>& aircraft, IsBefore isBefore)
{
    for (auto next = aircraft.begin(); next != aircraft.end(); ++next)
        std::rotate(std::upper_bound(aircraft.begin(), next, *next, isBefore), next, next + 1);
}

/// Makes a copy to measure it: ask once.
CellSize CellSizeOf(const Template& cell);

/// An aircraft's rank as a row of stars.
class AircraftRankStars final : public Component {
public:
    std::vector<Link<SceneObject>> Stars;

    template <class F> void Fields(F& f) { FIELDS(f, Stars); }

    void SetRank(int rank);
};

/// One cost against the player's balance.
class AircraftCostGroup final : public Component {
public:
    template <class F> void Fields(F& f) { FIELDS(f, Icon, Value); }

    Link<Picture> Icon;
    Link<Label> Value;

    void Show(const GameCurrencyNum& cost);
};

/// The costs of a level or a star. The content build sees to it that there are groups enough.
class AircraftCostPanel final : public Component {
public:
    std::vector<Link<AircraftCostGroup>> CostGroups;

    template <class F> void Fields(F& f) { FIELDS(f, CostGroups); }

    void Show(std::span<const GameCurrencyNum> costs);
};

/// A row of a grid with up to three aircraft.
class AircraftListCellRow final : public GridCell {
public:
    static constexpr size_t ColumnInRow = 3;

    std::vector<Link<AircraftCard>> Cells;

    template <class F> void Fields(F& f) { FIELDS(f, Cells); }

    static std::vector<std::vector<AircraftModel*>> CutIntoRows(std::span<AircraftModel* const> aircraft);

    void SetData(const std::vector<AircraftModel*>& aircraft,
        const std::function<void(AircraftCard&, const AircraftModel&)>& show,
        std::function<void(AircraftModel&)> onClick);

private:
    void Created() override;

    std::vector<AircraftModel*> _aircraft;
    std::function<void(AircraftModel&)> _onClick;
};

/// The title of a group of such rows.
class AircraftListGroupTitleCell final : public GridCell {
public:
    Link<Button> BtnTitle;
    Link<Picture> Ground;
    Link<Label> TextTitle;
    Link<SceneObject> Chevron;

    template <class F> void Fields(F& f) { FIELDS(f, BtnTitle, Ground, TextTitle, Chevron); }

    void SetData(std::string_view titleIdt, const Colour& ground);
    /// After `SetData`, for a group that a tap folds and unfolds.
    void SetRetractable(bool isRetracted, std::function<void()> onClick);

private:
    void Created() override;

    std::function<void()> _onClick;
};

} // namespace AppLogic
