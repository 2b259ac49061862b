#pragma once

#include "framework/messages/Listening.h"
#include "platform/scene/Component.h"
#include "platform/ui/controls/Button.h"
#include "platform/ui/pictures/Picture.h"
#include "platform/ui/text/Label.h"
#include "ui/messages/MainPageTipsEvent.h"
#include "ui/widgets/SimpleAnimation.h"

#include <optional>

namespace AppLogic {

/// A button that pops up on the main page while something on the map waits for the player. A tap leads the camera
/// there and puts an arrow over the place.
class MainPageTips : public Listening<Component> {
public:
    MainPageTipType TipType = MainPageTipType::LostFound;
    Vec3 ArrowShifting{0.9f, 5, -0.9f};

    template <class F> void Fields(F& f) { FIELDS(f, _mainBtn, _animation, _tipNumberText, _mainIcon, _arrowPath); }

protected:
    void Enabled() override;
    void Started() override;

    /// How many things wait now.
    virtual MainPageTipsEvent CheckTip() const = 0;
    /// None: nothing waits any more.
    virtual std::optional<Vec3> GetFocusPosition() const = 0;

private:
    void Check(const MainPageTipsEvent& tip);
    void Recheck();
    void OnMainBtnPressed();
    void ShowArrow(Vec3 position);
    void HideArrow();

    Link<Button> _mainBtn;
    Link<SimpleAnimation> _animation;
    Link<Label> _tipNumberText;
    Link<Picture> _mainIcon;
    std::string _arrowPath = "Assets/Airport/Prefabs/Trash/Arrow.prefab";

    Ref<SceneObject> _arrow;
    std::string _currentIconAddress;
    bool _isShow = false;
    bool _isInited = false;
};

/// Hired managers who wait to be introduced.
class ManagerMainPageTip final : public MainPageTips {
public:
    ManagerMainPageTip();

private:
    MainPageTipsEvent CheckTip() const override;
    std::optional<Vec3> GetFocusPosition() const override;
};

/// Clerks who have dozed off.
class PostponeMainPageTip final : public MainPageTips {
public:
    PostponeMainPageTip();

private:
    MainPageTipsEvent CheckTip() const override;
    std::optional<Vec3> GetFocusPosition() const override;
};

} // namespace AppLogic
