#include "fleet/ui/AircraftExchangeViews.h"

#include "app/App.h"
#include "app/account/AccountManager.h"
#include "app/utility/FormatUtility.h"
#include "app/utility/GameCurrencyUtility.h"
#include "config/TableManager.h"
#include "config/rows/GameItems.h"
#include "fleet/AircraftManager.h"
#include "framework/audio/ClickSound.h"
#include "framework/localization/UiUtility.h"
#include "platform/core/Text.h"
#include "ui/messages/GameMessageManager.h"
#include "ui/pieces/Shortage.h"

#include <algorithm>

namespace AppLogic {
namespace {

const std::vector<AircraftExchangeData>& Offers()
{
    return TableManager::Tables().TbAircraftExchange.DataList();
}

GameCurrencyNum DiamondsOf(const AircraftExchangeData& offer)
{
    return {GameCurrencyType::Diamond, offer.ExchangeDiamondValue};
}

OneOf<GameItem> ItemOf(const AircraftModel& aircraft)
{
    GameItemAircraft item;
    item.AircraftId = aircraft.Id;
    item.AircraftId_Ref = &aircraft.Info;
    return std::make_shared<const GameItemAircraft>(item);
}

} // namespace

void AircraftExchangeQualitySelectCell::Created()
{
    Btn->OnClick([this] {
        const auto onClick = _onClick; // it fills this cell anew
        if (Silhouette->OwnActive())
            onClick(Index());
    });
}

void AircraftExchangeQualitySelectCell::SetBase(const AircraftExchangeData& offer, std::function<void(int)> onClick)
{
    _onClick = std::move(onClick);
    Ground->SetSprite(AircraftManager::GetAircraftListCellBg(offer.ExchangeType));
    Outline->SetColour(AircraftManager::GetQualityColor(offer.ExchangeType));
    QualityIcon->SetSprite(AircraftManager::GetQualityIcon(offer.ExchangeType));
    RedDot->SetActive(GameCurrencyUtility::Check(offer.ExchangeRequireType));
    Silhouette->SetActive(true);
    AircraftPicture->Object().SetActive(false);
    DiamondPart->SetActive(false);
    Name->SetText("");
}

void AircraftExchangeQualitySelectCell::SetData(const AircraftModel& aircraft)
{
    Silhouette->SetActive(false);
    AircraftPicture->Object().SetActive(true);
    AircraftPicture->SetSprite(AircraftManager::GetAircraftDefaultImage(aircraft.Id));
    Name->SetText(UiUtility::GetText(aircraft.NameIdt()));
}

void AircraftExchangeQualitySelectCell::SetData(const GameCurrencyNum& diamonds)
{
    Silhouette->SetActive(false);
    DiamondPart->SetActive(true);
    Name->SetText(FormatUtility::FormatDiamond(diamonds.Num));
}

void AircraftExchangeSelectView::Created()
{
    _cellSize = CellSizeOf(*CellTemplate);
    Carousel->Init(*this);
    Carousel->DragStarted.Add([this] { BeginMove(); });
    Carousel->Snapped.Add([this](int index) { SettleOn(index); });
    const auto stepBy = [this](int step) {
        return [this, step] {
            if (_isSettled)
                JumpToIndex((_currSelectIndex + step + Count()) % Count(), /*needTween=*/true);
        };
    };
    OnClickWithSound(*BtnPrev, stepBy(-1));
    OnClickWithSound(*BtnNext, stepBy(1));
    OnClickWithSound(*BtnExchange, [this] { OnBtnExchangeClicked(); });
}

int AircraftExchangeSelectView::Count() const
{
    return static_cast<int>(Offers().size());
}

const AircraftExchangeData& AircraftExchangeSelectView::CurrentRow() const
{
    return Offers().at(static_cast<size_t>(_currSelectIndex));
}

void AircraftExchangeSelectView::Fill(GridCell& gridCell, int index)
{
    auto& cell = static_cast<AircraftExchangeQualitySelectCell&>(gridCell);
    cell.SetBase(Offers().at(static_cast<size_t>(index)), [this](int to) { JumpToIndex(to, /*needTween=*/true); });
    const bool isInMiddle = std::abs(Carousel->FromMiddle(cell)) < _cellSize.Width / 2; // a row may show twice
    if (!_isSettled || index != _currSelectIndex || !isInMiddle)
        return;
    if (_currSelectedAircraft)
        cell.SetData(*_currSelectedAircraft);
    else
        cell.SetData(DiamondsOf(CurrentRow()));
}

void AircraftExchangeSelectView::RefreshScroller(int defaultIndex)
{
    _isSettled = false;
    Carousel->Rebuild();
    JumpToIndex(defaultIndex, /*needTween=*/false);
}

void AircraftExchangeSelectView::JumpToIndex(int index, bool needTween)
{
    BeginMove();
    const Motion motion{.Seconds = needTween ? 0.2f : 0, .Easing = Ease::InOutQuart};
    Carousel->JumpTo(index, motion, [this, index] { SettleOn(index); });
}

void AircraftExchangeSelectView::BeginMove()
{
    _isSettled = false;
    _currSelectedAircraft = nullptr;
    Carousel->Refresh();
    RefreshExchangeBtnState();
}

void AircraftExchangeSelectView::SettleOn(int index)
{
    _currSelectIndex = index;
    _isSettled = true;
    BtnPrev->Object().SetActive(index > 0);
    BtnNext->Object().SetActive(index + 1 < Count());
    CellSelected.Call(CurrentRow()); // the list answers with `Select`
}

void AircraftExchangeSelectView::Select(const AircraftModel* aircraft)
{
    _currSelectedAircraft = aircraft;
    Carousel->Refresh();
    RefreshExchangeBtnState();
}

void AircraftExchangeSelectView::SetCellSize() const
{
    for (GridCell* cell : Carousel->VisibleCells()) {
        const float scale = std::max(1 - std::abs(Carousel->FromMiddle(*cell)) / (3 * _cellSize.Width), 0.66f);
        static_cast<AircraftExchangeQualitySelectCell*>(cell)->Root->SetLocalScale(Vec3(scale));
    }
}

void AircraftExchangeSelectView::RefreshExchangeBtnState()
{
    BtnExchange->Object().SetActive(_isSettled);
    const GameCurrencyNum& price = CurrentRow().ExchangeRequireType;
    const int64_t balance = App::Instance().AccountManager().GetCurrency(price.Type);
    const bool isShort = balance < price.Num;
    RequireIcon->SetSprite(price.GetCurrencySprite());
    RequireText->SetText(Platform::Fill("{0}<color=#FFFFFFFF>/{1}</color>", balance, price.Num));
    MarkShortage(*RequireText, isShort);
    ExchangeGrey->Factor = isShort ? 1 : 0;
}

void AircraftExchangeSelectView::OnBtnExchangeClicked()
{
    const AircraftExchangeData& offer = CurrentRow();
    if (const AircraftModel* aircraft = _currSelectedAircraft) {
        if (!App::Instance().AircraftManager().ExchangeForAircraft(offer, *aircraft))
            return;
        GameMessageManager::OpenRewardsDialogPage({.RewardItems = {ItemOf(*aircraft)}, .DuplicateRefunds = {false}});
        AircraftExchanged.Call(offer);
    } else if (AircraftManager::ExchangeForDiamonds(offer)) {
        GameMessageManager::OpenRewardsDialogPage({.RewardCurrencies = {DiamondsOf(offer)}});
        Select(nullptr);
        DiamondExchanged.Call();
    }
}

void DiamondExchangeCell::Created()
{
    OnClickWithSound(*Btn, [this] {
        const auto onClick = _onClick; // it fills this cell anew
        onClick();
    });
}

void DiamondExchangeCell::SetData(const AircraftExchangeData& offer, bool isSelected, std::function<void()> onClick)
{
    _onClick = std::move(onClick);
    Amount->SetText(FormatUtility::FormatDiamond(offer.ExchangeDiamondValue));
    Selected->SetActive(isSelected);
}

void AircraftExchangeRowView::Created()
{
    for (const Template* kind : {RowTemplate.Get(), TitleTemplate.Get(), DiamondTemplate.Get()})
        _cellSizes[kind] = CellSizeOf(*kind);
    Grid->Init(*this);
}

void AircraftExchangeRowView::RefreshScroller(const AircraftExchangeData& offer, bool resetPosition)
{
    using enum AircraftExchangeCellType;
    std::vector<AircraftModel*> offered = App::Instance().AircraftManager().GetAllAircraftModel();
    std::erase_if(offered,
        [&](const AircraftModel* model) { return model->IsUnlocked || model->QualityType() != offer.ExchangeType; });
    SortAircraft(offered, [](const AircraftModel* first, const AircraftModel* second) {
        return first->Info.SortInSameQuality < second->Info.SortInSameQuality;
    });

    _offer = &offer;
    _cellList.clear();
    if (!offered.empty())
        _cellList.push_back({.CellType = GroupTitleAircraft});
    for (std::vector<AircraftModel*>& row : AircraftListCellRow::CutIntoRows(offered))
        _cellList.push_back({AircraftExchangeRowCell, std::move(row)});
    _cellList.push_back({.CellType = GroupTitleDiamond});
    _cellList.push_back({.CellType = DiamondExchangeRowCell});
    Grid->Rebuild(/*keepPosition=*/!resetPosition);
    Select(offered.empty() ? nullptr : offered.front());
}

void AircraftExchangeRowView::Select(const AircraftModel* aircraft)
{
    _currSelectedAircraft = aircraft;
    Grid->Refresh();
    Selected.Call(aircraft);
}

const Template& AircraftExchangeRowView::TemplateOf(int index) const
{
    switch (_cellList.at(static_cast<size_t>(index)).CellType) {
    case AircraftExchangeCellType::AircraftExchangeRowCell:
        return *RowTemplate;
    case AircraftExchangeCellType::DiamondExchangeRowCell:
        return *DiamondTemplate;
    default:
        return *TitleTemplate;
    }
}

void AircraftExchangeRowView::Fill(GridCell& cell, int index)
{
    const auto showCard = [this](AircraftCard& card, const AircraftModel& aircraft) {
        if (&aircraft != _currSelectedAircraft)
            return card.Show(aircraft);
        card.ShowAsPrize(aircraft);
        card.SetChosen(true);
    };

    const AircraftExchangeCellRowData& row = _cellList.at(static_cast<size_t>(index));
    switch (row.CellType) {
    case AircraftExchangeCellType::GroupTitleAircraft:
        return static_cast<AircraftListGroupTitleCell&>(cell).SetData("Exchange_Unlocked", AircraftTitleColour);
    case AircraftExchangeCellType::GroupTitleDiamond:
        return static_cast<AircraftListGroupTitleCell&>(cell).SetData("Exchange_Diamond", DiamondTitleColour);
    case AircraftExchangeCellType::AircraftExchangeRowCell:
        return static_cast<AircraftListCellRow&>(cell).SetData(
            row.AircraftModelsInRow, showCard, [this](AircraftModel& aircraft) { Select(&aircraft); });
    case AircraftExchangeCellType::DiamondExchangeRowCell:
        return static_cast<DiamondExchangeCell&>(cell).SetData(
            *_offer, /*isSelected=*/!_currSelectedAircraft, [this] { Select(nullptr); });
    }
}

} // namespace AppLogic
