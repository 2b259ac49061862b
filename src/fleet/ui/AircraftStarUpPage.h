#pragma once

#include "fleet/ui/FleetPieces.h"
#include "platform/core/Curve.h"
#include "platform/tasks/Running.h"
#include "platform/ui/GreyEffect.h"
#include "ui/pages/NoticePage.h"

namespace AppLogic {

/// Gives an aircraft its next star, which raises the caps of its equipment.
class AircraftStarUpPage final : public NoticePage {
public:
    Link<Button> rankUpBtn;
    Link<GreyEffect> greyScaleEffectRankUpBtn;
    Link<AircraftRankStars> currStars, nextStars;
    std::vector<Link<Label>> currAttributeValueTexts, nextAttributeValueTexts; // in the order of the equipments
    Link<AircraftCostPanel> costInfoPanel;
    Curve popCurve;

    template <class F> void Fields(F& f)
    {
        NoticePage::Fields(f);
        FIELDS(f, rankUpBtn, greyScaleEffectRankUpBtn, currStars, nextStars, currAttributeValueTexts);
        FIELDS(f, nextAttributeValueTexts, costInfoPanel, popCurve);
    }

    void Init(AircraftModel& aircraft);

private:
    void Created() override;
    void OnOpenBefore() override;

    void SetData();
    void OnRankUpBtnClick();
    void PlayStarUpAnim();
    Task<> CloseAfterLastStar();

    AircraftModel* _aircraftModel = nullptr;
    TapStreak _streak;
    Running<> _closing;
};

} // namespace AppLogic
