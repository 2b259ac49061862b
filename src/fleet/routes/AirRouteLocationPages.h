#pragma once

#include "fleet/routes/AirRouteLocationPieces.h"
#include "ui/pages/NoticePage.h"
#include "ui/pieces/CellList.h"
#include "ui/pieces/TabBar.h"

namespace AppLogic {

class AirRouteLocationCell final : public GridCell {
public:
    Link<AirRouteLocationFace> Face;
    Link<Picture> imgLocationIconMask;
    Link<SceneObject> imgLock, rectInUse;
    Link<Button> btnAssign;
    Link<Label> textAirRouteLocationTicketPriceBuff;

    template <class F> void Fields(F& f)
    {
        FIELDS(f, Face, imgLocationIconMask, imgLock, rectInUse, btnAssign, textAirRouteLocationTicketPriceBuff);
    }

    void SetData(const AirRouteLocationModel& location, bool isRegionUnlock);

private:
    void Created() override;

    const AirRouteLocationModel* _refModel = nullptr;
};

/// Stands in for the locations of a region that isn't unlocked: the stars that it needs, or the button.
class AirRouteRegionLockDisplay final : public Component {
public:
    Link<Button> btnUnlock;
    Link<SceneObject> rectUnlockCondition;
    Link<Label> textUnlockLevelValue;

    template <class F> void Fields(F& f) { FIELDS(f, btnUnlock, rectUnlockCondition, textUnlockLevelValue); }

    void SetData(const AirRouteRegionModel& region);
};

/// The destinations that a slot can be moved to, a tab for each region.
class AirRouteLocationListPage final : public StatePage, GridSource {
public:
    Link<ScrollView> regionTabScroller;
    Link<CellList> RegionTabs;
    Link<VirtualGrid> gridLocationCell;
    AssetLink<Template> CellTemplate;
    Link<AirRouteRegionLockDisplay> regionLockDisplay;

    template <class F> void Fields(F& f)
    {
        StatePage::Fields(f);
        FIELDS(f, regionTabScroller, RegionTabs, gridLocationCell, CellTemplate, regionLockDisplay);
    }

private:
    void Created() override;
    void OnOpenBefore() override;
    void SwitchPage(AirRouteRegionModel* region); // none: the map has no regions
    void OnBtnUnlockRegion();
    TabBar& Tabs() const { return *RegionTabs->Object().Get<TabBar>(); }

    int Count() const override;
    CellSize SizeOf(int) const override { return _cellSize; }
    const Template& TemplateOf(int) const override { return *CellTemplate; }
    void Fill(GridCell& cell, int index) override;

    CellSize _cellSize;
    AirRouteRegionModel* _refDisplayingRegionModel = nullptr;
};

/// One location with its progress and its price. It has no page id, so whoever shows it makes it from its template.
class AirRouteLocationInfoPage final : public NoticePage {
public:
    Link<AirRouteLocationFace> Face;
    Link<AirRouteExpBar> ExpBar;
    Link<Button> btnAssign;
    Link<Picture> imgAssignCostIcon;
    Link<Label> textAssignCostValue;

    template <class F> void Fields(F& f)
    {
        NoticePage::Fields(f);
        FIELDS(f, Face, ExpBar, btnAssign, imgAssignCostIcon, textAssignCostValue);
    }

    /// From here on the list's state holds the page, and closes it.
    void SetData(const AirRouteLocationModel& location);
    void Close();

private:
    void Created() override;
    void Leave() override;
    Task<> FadeAway();

    const AirRouteLocationModel* _refModel = nullptr;
};

class AirRouteLocationLevelUpPage final : public NoticePage {
public:
    Link<AirRouteLocationFace> Face;

    template <class F> void Fields(F& f)
    {
        NoticePage::Fields(f);
        FIELDS(f, Face);
    }

    void SetData(const AirRouteLocationModel& location) { Face->Show(location); }
};

} // namespace AppLogic
