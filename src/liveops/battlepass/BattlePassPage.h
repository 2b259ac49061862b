#pragma once

#include "framework/messages/Subscriptions.h"
#include "liveops/battlepass/BattlePassModel.h"
#include "liveops/battlepass/BattlePassPopPages.h"
#include "liveops/battlepass/BattlePassRewardArea.h"
#include "platform/scene/Template.h"
#include "platform/ui/controls/Slider.h"
#include "platform/ui/controls/VirtualGrid.h"
#include "platform/ui/pictures/UiParticles.h"
#include "platform/ui/text/Label.h"
#include "ui/pages/NoticePage.h"
#include "ui/pieces/CountDown.h"
#include "ui/pieces/PriceButton.h"

namespace AppLogic {

/// The current pass: its level, a row of rewards for each level, and the next milestone pinned below them.
class BattlePassPage final : public StatePage, private GridSource {
public:
    template <class F> void Fields(F& f)
    {
        StatePage::Fields(f);
        FIELDS(f, battlePassRewardAreaContainer, _rowTemplate, extraRewardArea, _timeLeft, levelText,
            upgradeProgressText, upgradeProgressBarSlider, buyLevelBtn, BtnHelp);
        FIELDS(f, premiumBtn, premiumTitleBtn, _premiumBought, luxuryBtn, luxuryTitleBtn, _luxuryBought);
        FIELDS(f, battlePassLevelUpPopPage, battlePassPurchasePopPage, _objPopTipPage, PremiumParticleImage,
            LuxuryParticleImage);
    }

    void OpenBattlePassPurchasePopPage(BattlePassRewardType track);
    void OnPurchased(BattlePassRewardType track);
    bool OnMobileNativeBackEvent() override;

private:
    void Created() override;
    void OnOpenBefore() override;
    void OnCloseBefore() override;

    void OnStateChange();
    void SetData(bool resetPosition);
    void RedirectToTargetBattlePassReward();
    void SetData_ExtraRewardArea();
    bool HidePopUps(); // tells whether one was showing

    int Count() const override { return _pass ? _pass->LevelCap : 0; }
    CellSize SizeOf(int index) const override;
    const Template& TemplateOf(int) const override { return *_rowTemplate; }
    void Fill(GridCell& cell, int index) override;

    Link<VirtualGrid> battlePassRewardAreaContainer;
    AssetLink<Template> _rowTemplate;
    Link<BattlePassRewardArea> extraRewardArea;
    Link<CountDown> _timeLeft;
    Link<Label> levelText, upgradeProgressText;
    Link<Slider> upgradeProgressBarSlider;
    Link<Button> buyLevelBtn, BtnHelp, premiumTitleBtn, luxuryTitleBtn;
    Link<PriceButton> premiumBtn, luxuryBtn;
    Link<SceneObject> _premiumBought, _luxuryBought, _objPopTipPage;
    Link<BattlePassLevelUpPopPage> battlePassLevelUpPopPage;
    Link<BattlePassPurchasePopPage> battlePassPurchasePopPage;
    Link<UiParticles> PremiumParticleImage, LuxuryParticleImage;

    const BattlePassModel* _pass = nullptr; // the one that it was opened on
    Subscriptions _subscriptions;
};

} // namespace AppLogic
