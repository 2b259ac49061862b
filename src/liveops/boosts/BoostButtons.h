#pragma once

#include "framework/messages/Listening.h"
#include "liveops/boosts/GameAdditionalFeatureControllerBase.h"
#include "platform/motion/Tween.h"
#include "platform/scene/Component.h"
#include "platform/ui/UiRect.h"
#include "platform/ui/controls/Button.h"
#include "platform/ui/text/Label.h"
#include "ui/pieces/CountDown.h"

namespace AppLogic {

/// A boost's slot at the side of the main page. Its button slides in while the boost is offered.
class AdditionalFeatureBtn : public Listening<Component> {
public:
    template <class F> void Fields(F& f) { FIELDS(f, featureId, btn, targetTransform); }

protected:
    GameAdditionalFeatureControllerBase& Controller() const;

    void Created() override;
    void Enabled() override;

    virtual void OnClick();
    virtual void SetData();
    template <class... Messages> void SetDataOn()
    {
        Listen<Messages...>([this] { SetData(); });
    }
    /// Runs `SetData` each time that so many real seconds have passed.
    void SetDataEvery(float seconds);
    void Slide(bool isShown, float seconds, float delay = 0);

    GameAdditionalFeatureId featureId{};
    Link<Button> btn;
    Link<UiRect> targetTransform;

private:
    TweenSlot _slide;
    bool _isShown = false;
    float _updateTimer = 0;
};

class AdditionalFeatureBtnFreeCheat final : public AdditionalFeatureBtn { };

/// With what the boost gives written below it.
class AdditionalFeatureBtnInterval final : public AdditionalFeatureBtn {
public:
    template <class F> void Fields(F& f)
    {
        AdditionalFeatureBtn::Fields(f);
        FIELDS(f, tmpInfo);
    }

private:
    void Started() override;
    void Update() override;
    void SetData() override;

    Link<Label> tmpInfo;
};

/// Stays in view, grey and counting down, while its effect runs.
class AdditionalFeatureBtnTimed : public AdditionalFeatureBtn {
public:
    template <class F> void Fields(F& f)
    {
        AdditionalFeatureBtn::Fields(f);
        FIELDS(f, _imgGeryBg, _countDown);
    }

protected:
    void ShowEffect(bool isRunning);

    Link<SceneObject> _imgGeryBg;
    Link<CountDown> _countDown;
};

class AdditionalFeatureBtnSpeedUp final : public AdditionalFeatureBtnTimed {
public:
    template <class F> void Fields(F& f)
    {
        AdditionalFeatureBtnTimed::Fields(f);
        FIELDS(f, textAddTime);
    }

private:
    void Enabled() override;
    void SetData() override;

    Link<Label> textAddTime;
};

/// Only while the season runs; otherwise its slot folds up.
class AdditionalFeatureBtnBattlePass final : public AdditionalFeatureBtnTimed {
public:
    template <class F> void Fields(F& f)
    {
        AdditionalFeatureBtnTimed::Fields(f);
        FIELDS(f, _imgMainIcon);
    }

private:
    void Enabled() override;
    void SetData() override;

    Link<SceneObject> _imgMainIcon;
    TweenSlot _fold;
};

/// Shows how far a running investment has grown.
class AdditionalFeatureBtnInvest final : public AdditionalFeatureBtn {
public:
    template <class F> void Fields(F& f)
    {
        AdditionalFeatureBtn::Fields(f);
        FIELDS(f, transGeryBG, tmpInfo);
    }

private:
    void Update() override { SetDataEvery(1); }
    void OnClick() override;
    void SetData() override;

    Link<SceneObject> transGeryBG;
    Link<Label> tmpInfo;
};

} // namespace AppLogic
