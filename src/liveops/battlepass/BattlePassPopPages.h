#pragma once

#include "framework/messages/Listening.h"
#include "liveops/battlepass/BattlePassModel.h"
#include "platform/scene/Component.h"
#include "platform/ui/controls/Button.h"
#include "platform/ui/text/Label.h"
#include "ui/pieces/CellList.h"
#include "ui/pieces/PriceButton.h"

namespace AppLogic {

/// A pop-up inside the pass's page. By itself, the help.
class BattlePassPopPage : public Component {
public:
    template <class F> void Fields(F& f) { FIELDS(f, closeBtns); }

protected:
    void Created() override;

private:
    std::vector<Link<Button>> closeBtns;
};

/// Sells the next level for diamonds.
class BattlePassLevelUpPopPage final : public Listening<BattlePassPopPage> {
public:
    template <class F> void Fields(F& f)
    {
        BattlePassPopPage::Fields(f);
        FIELDS(f, preLevelText, nextLevelText, diamondHaveText, diamondCostText, buyButton);
    }

    void SetData();

private:
    void Created() override;
    void Enabled() override;

    Link<Label> preLevelText, nextLevelText, diamondHaveText, diamondCostText;
    Link<Button> buyButton;
};

/// Shows all that a track pays, and sells it.
class BattlePassPurchasePopPage final : public BattlePassPopPage {
public:
    template <class F> void Fields(F& f)
    {
        BattlePassPopPage::Fields(f);
        FIELDS(f, textTitle, rewardCalculatorContainer, _luxuryOnly, buyButton);
    }

    void SetData(BattlePassRewardType track);

private:
    void Created() override;
    void OnBuyBtnClick() const;

    Link<Label> textTitle;
    Link<CellList> rewardCalculatorContainer;
    Link<SceneObject> _luxuryOnly;
    Link<PriceButton> buyButton;
    BattlePassRewardType _track{};
};

} // namespace AppLogic
