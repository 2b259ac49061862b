/*
 * Runs the life of a toast or bar: enter clip, stay, exit clip, hidden. `PlayEnterAnimation`
 * starts it, `OnClipEnd` stamps the time at which the stay begins, and `Update` starts the exit
 * once the stay is over.
 */
#include "ui/messages/GameMessageUi.h"

#include "framework/localization/LocalizationHelper.h"
#include "framework/time/AppTimeUtil.h"
#include "platform/scene/SceneObject.h"
#include "ui/widgets/SimpleAnimation.h"

namespace AppLogic {

static constexpr std::string_view EnterClip = "进入";
static constexpr std::string_view ExitClip = "退出";

void GameMessageUi::Created()
{
    Component::Created();
    _simpleAnimation = Object().Get<SimpleAnimation>();
    _simpleAnimation->OnClipEnd = [this](const AnimationClipInfo& clip) { OnClipEnd(clip.PlayName); };
    // A message on screen is rewritten in the new language. A hidden one needs nothing, as its
    // text is written anew before it next enters.
    _languageChanged = MessageSystem::Subscribe<CurrentLanguageChangedEvent>([this] {
        if (IsBusy())
            ShowMessage();
    });
    Object().SetActive(false);
}

void GameMessageUi::Destroyed()
{
    Component::Destroyed();
    _languageChanged.Reset();
}

bool GameMessageUi::IsPlayAnim() const
{
    return _simpleAnimation && _simpleAnimation->IsPlaying();
}

double GameMessageUi::MessageExistTime() const
{
    return _playEnterCompleteTime ? AppTimeUtil::GetNow() - *_playEnterCompleteTime : 0;
}

void GameMessageUi::PlayEnterAnimation()
{
    Object().SetActive(true);
    _simpleAnimation->Play(EnterClip, {}, WrapMode::Once);
    // Clears the stamp of an earlier showing; otherwise `Update` could count the old time and
    // start the exit during the enter clip.
    _playEnterCompleteTime.reset();
    _isEnter = true;
}

void GameMessageUi::PlayExitAnimation()
{
    _simpleAnimation->Play(ExitClip, {}, WrapMode::Once);
    _playEnterCompleteTime.reset();
    _isEnter = false;
}

void GameMessageUi::OnClipEnd(std::string_view playName)
{
    if (playName == EnterClip)
        _playEnterCompleteTime = AppTimeUtil::GetNow();
    else if (playName == ExitClip)
        Object().SetActive(false);
}

void GameMessageUi::Update()
{
    // With a stay of 1 and an enter clip that ended at 10.0, the exit starts at the first update
    // after 11.0.
    if (_isEnter && MessageExistTime() > GetMessageExistTime())
        PlayExitAnimation();
}

} // namespace AppLogic
