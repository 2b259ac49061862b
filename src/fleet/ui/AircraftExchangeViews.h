#pragma once

#include "config/rows/Aircraft.h"
#include "fleet/ui/FleetPieces.h"
#include "platform/ui/GreyEffect.h"

#include <map>

namespace AppLogic {

/// One quality in the carousel. The one in the middle also shows what is chosen for it.
class AircraftExchangeQualitySelectCell final : public GridCell {
public:
    Link<Button> Btn;
    Link<Picture> Ground, Outline, QualityIcon, AircraftPicture;
    Link<SceneObject> Root, Silhouette, DiamondPart, RedDot;
    Link<Label> Name;

    template <class F> void Fields(F& f)
    {
        FIELDS(f, Btn, Ground, Outline, QualityIcon, AircraftPicture, Root, Silhouette, DiamondPart, RedDot, Name);
    }

    void SetBase(const AircraftExchangeData& offer, std::function<void(int dataIndex)> onClick);
    void SetData(const AircraftModel& aircraft);
    void SetData(const GameCurrencyNum& diamonds);

private:
    void Created() override;

    std::function<void(int)> _onClick;
};

/// The carousel of qualities, and the button that makes the exchange.
class AircraftExchangeSelectView final : public Component, GridSource {
public:
    Link<VirtualGrid> Carousel;
    AssetLink<Template> CellTemplate;
    Link<Button> BtnPrev, BtnNext, BtnExchange;
    Link<GreyEffect> ExchangeGrey;
    Link<Picture> RequireIcon;
    Link<Label> RequireText;

    Handlers<const AircraftExchangeData&> CellSelected, AircraftExchanged;
    Handlers<> DiamondExchanged;

    template <class F> void Fields(F& f)
    {
        FIELDS(f, Carousel, CellTemplate, BtnPrev, BtnNext, BtnExchange, ExchangeGrey, RequireIcon, RequireText);
    }

    void RefreshScroller(int defaultIndex);
    /// An aircraft of the current row's quality; none for its diamonds.
    void Select(const AircraftModel* aircraft);

private:
    void Created() override;
    void LateUpdate() override { SetCellSize(); }

    int Count() const override;
    CellSize SizeOf(int) const override { return _cellSize; }
    const Template& TemplateOf(int) const override { return *CellTemplate; }
    void Fill(GridCell& cell, int index) override;

    const AircraftExchangeData& CurrentRow() const;
    void JumpToIndex(int index, bool needTween);
    void BeginMove();
    void SettleOn(int index);
    void SetCellSize() const;
    void RefreshExchangeBtnState();
    void OnBtnExchangeClicked();

    CellSize _cellSize;
    int _currSelectIndex = 0;
    bool _isSettled = false; // while the carousel moves, nothing is chosen and nothing can be bought
    const AircraftModel* _currSelectedAircraft = nullptr;
};

class DiamondExchangeCell final : public GridCell {
public:
    Link<Button> Btn;
    Link<Label> Amount;
    Link<SceneObject> Selected;

    template <class F> void Fields(F& f) { FIELDS(f, Btn, Amount, Selected); }

    void SetData(const AircraftExchangeData& offer, bool isSelected, std::function<void()> onClick);

private:
    void Created() override;

    std::function<void()> _onClick;
};

enum class AircraftExchangeCellType {
    GroupTitleAircraft,
    GroupTitleDiamond,
    AircraftExchangeRowCell,
    DiamondExchangeRowCell
};

struct AircraftExchangeCellRowData {
    AircraftExchangeCellType CellType{};
    std::vector<AircraftModel*> AircraftModelsInRow;
};

/// What one quality's fragments buy: the aircraft that are not owned yet, or diamonds.
class AircraftExchangeRowView final : public Component, GridSource {
public:
    Link<VirtualGrid> Grid;
    AssetLink<Template> RowTemplate, TitleTemplate, DiamondTemplate;
    Colour AircraftTitleColour, DiamondTitleColour;

    Handlers<const AircraftModel*> Selected; // none: the diamonds

    template <class F> void Fields(F& f)
    {
        FIELDS(f, Grid, RowTemplate, TitleTemplate, DiamondTemplate, AircraftTitleColour, DiamondTitleColour);
    }

    /// Selects the first thing on offer.
    void RefreshScroller(const AircraftExchangeData& offer, bool resetPosition);

private:
    void Created() override;

    int Count() const override { return static_cast<int>(_cellList.size()); }
    CellSize SizeOf(int index) const override { return _cellSizes.at(&TemplateOf(index)); }
    const Template& TemplateOf(int index) const override;
    void Fill(GridCell& cell, int index) override;

    void Select(const AircraftModel* aircraft);

    std::map<const Template*, CellSize> _cellSizes;
    const AircraftExchangeData* _offer = nullptr;
    std::vector<AircraftExchangeCellRowData> _cellList;
    const AircraftModel* _currSelectedAircraft = nullptr;
};

} // namespace AppLogic
