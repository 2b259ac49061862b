#include "ui/hints/UIHintViews.h"

#include "app/App.h"
#include "platform/motion/Sequence.h"
#include "platform/scene/SceneObject.h"
#include "platform/ui/text/Label.h"
#include "ui/hints/GameUIHintManager.h"

namespace AppLogic {

void UIHintController::Enabled()
{
    Component::Enabled();
    App::Instance().GameUIHintManager().Register(*this);
}

void UIHintController::Disabled()
{
    Component::Disabled();
    if (App::Exists())
        App::Instance().GameUIHintManager().UnRegister(*this);
}

void UIHintPermanent::Enabled()
{
    UIHintController::Enabled();
    UpdateState();
}

void UIHintPermanent::UpdateState()
{
    ObjControlled->SetActive(App::Instance().GameUIHintManager().GetPermanentHintState(HintId));
}

void UIHintBubble::Created()
{
    UIHintOneTime::Created();
    RectAllContent->SetActive(false);
}

void UIHintBubble::UpdateText(std::string_view text)
{
    TextHint->SetText(text);
}

void UIHintBubble::Trigger(std::string_view text)
{
    UpdateText(text);
    PlayPopAnim();
}

void UIHintBubble::PlayPopAnim()
{
    RectAllContent->SetActive(true);
    RectBubble->SetLocalScale(Vec3(0));
    _playingSeq = Sequence()
                      .Then(Scale(*RectBubble, 1.f, {.Seconds = 0.5f, .Easing = Ease::OutBack}))
                      .Wait(1)
                      .Then(Scale(*RectBubble, 0.f, {.Seconds = 0.5f, .Easing = Ease::InBack}))
                      .OnEnd([this] { RectAllContent->SetActive(false); });
}

} // namespace AppLogic
