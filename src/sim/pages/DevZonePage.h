#pragma once

#include "app/Prelude.h"
#include "config/rows/Currency.h"
#include "platform/core/Curve.h"
#include "platform/motion/Tween.h"
#include "platform/scene/SceneObject.h"
#include "platform/ui/UiRect.h"
#include "platform/ui/controls/Button.h"
#include "platform/ui/pictures/Picture.h"
#include "platform/ui/text/Label.h"
#include "sim/pages/UpgradeRequirement.h"
#include "ui/pages/UIPage.h"

#include <span>

namespace AppLogic {

class DevZoneModel;

/// What the two sheets of a zone share: closing, stepping to a neighbour, the price and the requirement button.
/// `SelectedDevZoneState` opens, switches and closes them.
class DevZonePage : public UIPage {
public:
    Link<Button> btnBgClose;
    Link<UiRect> cameraFocusArea; // as wide as the screen; the camera frames things above its lower edge
    Link<SceneObject> rectSwitchGroup;
    Link<Button> btnSwitchLeft, btnSwitchRight;
    Link<Button> btnRequirement;
    Link<Label> textRequirement;

    template <class F> void Fields(F& f)
    {
        UIPage::Fields(f);
        FIELDS(f, btnBgClose, cameraFocusArea, rectSwitchGroup, btnSwitchLeft, btnSwitchRight, btnRequirement,
            textRequirement, _curveSwitchBtnAnim);
    }

    Ref<DevZoneModel> RefDevZoneModel;

    /// What the page's big button would buy a level of. None before the first zone is shown.
    virtual SimObjectModel* SelectedModel() const = 0;

    bool OnMobileNativeBackEvent() override;

protected:
    void Created() override;
    void OnCloseBefore() override;

    void OnBtnCloseClick();

    void ShowTitle(Picture& icon, Label& name, Label& level) const;
    void ShowRequirement(std::optional<UpgradeRequirement> requirement);
    void FocusCameraOn(const SimObjectModel& model) const;
    static void ShowPrice(const SimObjectModel& model, Picture& icon, Label& amount);
    static void Highlight(const SimObjectModel& model);

    /// Offers the missing money where nothing else is missing. Otherwise a toast says that something is.
    static void ExplainFailedUpgrade(const SimObjectModel& model, std::span<const GameCurrencyNum> missingCosts);

private:
    void WireSwitchButton(Button& button, TweenSlot& nudge, bool isLeft);
    void OnBtnRequirementClick();
    void TryTriggerShopPackPush() const;

    Curve _curveSwitchBtnAnim;
    TweenSlot _leftNudge, _rightNudge;
    std::function<void()> _btnRequirementAction;
};

} // namespace AppLogic
