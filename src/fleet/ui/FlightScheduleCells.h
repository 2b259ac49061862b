#pragma once

#include "fleet/ui/FleetPieces.h"
#include "platform/ui/GreyEffect.h"

namespace AppLogic {

class DevZoneModel;

/// One hour of one terminal, as the live schedule has it.
struct FlightScheduleSlotModel {
    int ColumnIndex = 0; // the terminal's place among those of the map
    int RowIndex = 0; // the shift
    bool IsLocked = false;
    bool Selected = false;
    AppLogic::AircraftModel* AircraftModel = nullptr;

    bool HasOccupied() const { return AircraftModel != nullptr; }
};

struct FlightSchedulePageTerminalModel {
    int TerminalId = 0;
    AppLogic::DevZoneModel* DevZoneModel = nullptr;
    std::vector<FlightScheduleSlotModel> SlotModelList;
};

/// The head of a terminal's column.
class FlightScheduleTerminalTab final : public Component {
public:
    Link<Label> textTerminalName, textScheduledNumber, textToBuildPage;
    Link<Picture> imgSpecialty;
    Link<GreyEffect> greyMask;
    Link<SceneObject> objLock, objPlaneIcon, objEditModeLayer, objCanBuildRedPoint;
    Link<Button> btnUnassign, btnShowToBuildBtn, btnToBuildPage;

    template <class F> void Fields(F& f)
    {
        FIELDS(
            f, textTerminalName, textScheduledNumber, textToBuildPage, imgSpecialty, greyMask, objLock, objPlaneIcon);
        FIELDS(f, objEditModeLayer, objCanBuildRedPoint, btnUnassign, btnShowToBuildBtn, btnToBuildPage);
    }

    /// None: the map has no terminal for this column, and the others share its room.
    void SetData(const FlightSchedulePageTerminalModel* terminal, bool isEditMode);
};

class FlightScheduleSlot final : public Component {
public:
    Link<SceneObject> rectBgEmpty, rectBgLock, imgSelect;
    Link<Picture> imgBgQuality, imgRim, imgAircraft, imgSpecialtyIcon;
    Link<GreyEffect> specialtyGrey;
    Link<Button> btnClick, btnUnassign, btnCheck;

    template <class F> void Fields(F& f)
    {
        FIELDS(f, rectBgEmpty, rectBgLock, imgSelect, imgBgQuality, imgRim, imgAircraft, imgSpecialtyIcon);
        FIELDS(f, specialtyGrey, btnClick, btnUnassign, btnCheck);
    }

    /// Without a model it hides.
    void UpdateData(const FlightScheduleSlotModel* slot, bool isEditMode, int selectedSpecialtyId);
};

/// One hour: a slot for each tab.
class FlightScheduleShiftRow final : public Component {
public:
    std::vector<Link<FlightScheduleSlot>> Slots;
    Link<SceneObject> ImgGreenBg;
    Link<Label> TextHour;

    template <class F> void Fields(F& f) { FIELDS(f, Slots, ImgGreenBg, TextHour); }
};

class FlightScheduleEditWindowCell final : public GridCell {
public:
    Link<Picture> imgBg, imgRim, imgAircraft, imgSpecialtyIcon;
    Link<GreyEffect> specialtyGrey, refusedGrey;
    Link<SceneObject> objMinLevel;
    Link<Label> textSpecialtyPercent, textLevel, textMinLevel;
    Link<Button> btnClick;
    Colour BonusColour;

    template <class F> void Fields(F& f)
    {
        FIELDS(f, imgBg, imgRim, imgAircraft, imgSpecialtyIcon, specialtyGrey, textSpecialtyPercent, textLevel);
        FIELDS(f, refusedGrey, objMinLevel, textMinLevel, btnClick, BonusColour);
    }

    void SetData(
        const AircraftModel& aircraft, int selectedSpecialtyId, int minLevel, Handlers<const AircraftModel&>& chosen);

private:
    void Created() override;

    const AircraftModel* _aircraft = nullptr;
    Handlers<const AircraftModel&>* _chosen = nullptr;
};

/// The aircraft that are in no hour of the schedule, those first that suit the selected terminal. Of one specialty,
/// those below the level that it takes come last.
class FlightScheduleEditWindowScroller final : public Component, GridSource {
public:
    Link<VirtualGrid> grid;
    AssetLink<Template> CellTemplate;

    Handlers<const AircraftModel&> Chosen;

    template <class F> void Fields(F& f) { FIELDS(f, grid, CellTemplate); }

    void SetData(std::vector<AircraftModel*> aircraft, int selectedSpecialtyId, int minLevel);
    void BringIntoView(const AircraftModel& aircraft);

private:
    void Created() override;

    int Count() const override { return static_cast<int>(_aircraft.size()); }
    CellSize SizeOf(int) const override { return _cellSize; }
    const Template& TemplateOf(int) const override { return *CellTemplate; }
    void Fill(GridCell& cell, int index) override;

    CellSize _cellSize;
    std::vector<AircraftModel*> _aircraft;
    int _selectedSpecialtyId = 0, _minLevel = 0;
};

} // namespace AppLogic
