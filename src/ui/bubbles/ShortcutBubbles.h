#pragma once

#include "app/Prelude.h"
#include "platform/motion/Tween.h"
#include "ui/pages/WorldUIElement.h"

namespace Platform {
class Button;
class Label;
class Picture;
} // namespace Platform

// Bubbles whose tap leads to the page of a feature.
namespace AppLogic {

class TurntableWheelBubble final : public WorldUIElement {
public:
    template <class F> void Fields(F& f)
    {
        WorldUIElement::Fields(f);
        FIELDS(f, _btnWheel);
    }

    void SetBtnShowOrHide(bool isShow);

protected:
    void Created() override;

private:
    Link<Button> _btnWheel;
};

/// Waves over a manager who waits to be hired.
class EmployeeActorBubble final : public WorldUIElement {
public:
    Link<Button> btnCheck;
    Link<SceneObject> rectBubble;

    template <class F> void Fields(F& f)
    {
        WorldUIElement::Fields(f);
        FIELDS(f, btnCheck, rectBubble);
    }

protected:
    void Created() override;
    void Enabled() override;
    void Disabled() override;

private:
    TweenSlot _bubbleSeq;
};

/// Over somebody who has lost something: a button at first, then the time that is left to find it.
class LostFoundBubble final : public WorldUIElement {
public:
    template <class F> void Fields(F& f)
    {
        WorldUIElement::Fields(f);
        FIELDS(f, _transNotStartRoot, _btnOpenLostFoundPage, _transFindingRoot, _imgItemIcon, _filledImageProcess,
            _textTimeleft);
    }

    void RefreshData();

protected:
    void Created() override;
    void Update() override;

private:
    Link<SceneObject> _transNotStartRoot, _transFindingRoot;
    Link<Button> _btnOpenLostFoundPage;
    Link<Picture> _imgItemIcon, _filledImageProcess;
    Link<Label> _textTimeleft;
    float _refreshTimer = 0;
};

} // namespace AppLogic
