#pragma once

#include "gacha/boxes/GachaProcessDataV2.h"
#include "gacha/ui/GachaWidgets.h"
#include "platform/tasks/Running.h"
#include "platform/ui/UiGroup.h"
#include "platform/ui/controls/Button.h"
#include "ui/pages/UIPage.h"
#include "ui/pieces/AircraftCard.h"
#include "ui/pieces/CellList.h"
#include "ui/widgets/SimpleAnimation.h"

namespace AppLogic {

/// The card of a drawn aircraft: new, or with the fragments that it leaves.
class AircraftGachaCellPrefab final : public Component {
public:
    template <class F> void Fields(F& f) { FIELDS(f, _card, _stars, _refund); }

    void SetData(const GachaV2::GachaSlotCinematicData& opening);

private:
    Link<AircraftCard> _card;
    Link<CellList> _stars;
    Link<Picture> _refund;
};

/// Lies over the draw scene and plays back what a box has given: card by card, then all ten.
class GachaResultPageV2 final : public UIPage {
public:
    static constexpr std::string_view ClipName = "Gacha";

    Link<SimpleAnimation> Animation;

    template <class F> void Fields(F& f)
    {
        UIPage::Fields(f);
        FIELDS(f, Animation, SingleView, _nextLayer, _endLayer, BtnClaim, BtnPay, BtnSkip, BtnNext, LargeCard);
        FIELDS(
            f, QualityIcon, QualityText, Description, Specialty, SpecialtyIcon, SpecialtyName, ExtraIcon, ExtraValue);
        FIELDS(f, TenView, BtnTenClaim, BtnTenPay, TenCards, ExtraIconA, ExtraValueA, ExtraIconB, ExtraValueB);
    }

    void SetData(const GachaV2::GachaProcessData& gachaProcessData);
    bool OnMobileNativeBackEvent() override { return false; } // only collecting leads out

private:
    void Created() override;
    void OnPress(Button& button, std::function<void()> handler); // deaf while an aircraft rises

    void ShowOpening(size_t index);
    void ShowTenResult();
    void OpenAgain(bool isTenGacha);
    void Claim();

    Link<SceneObject> SingleView, _nextLayer, _endLayer, Specialty;
    Link<Button> BtnClaim, BtnSkip, BtnNext, BtnTenClaim;
    Link<GachaPriceButton> BtnPay, BtnTenPay;
    Link<AircraftGachaCellPrefab> LargeCard;
    Link<Picture> QualityIcon, SpecialtyIcon, ExtraIcon, ExtraIconA, ExtraIconB;
    Link<Label> QualityText, Description, SpecialtyName, ExtraValue, ExtraValueA, ExtraValueB;
    Link<UiGroup> TenView;
    std::vector<Link<AircraftGachaCellPrefab>> TenCards;

    GachaV2::GachaProcessData _data;
    size_t _index = 0;
    Running<> _animation;
};

} // namespace AppLogic
