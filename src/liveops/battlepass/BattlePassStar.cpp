#include "liveops/battlepass/BattlePassStar.h"

#include "app/App.h"
#include "framework/audio/AudioManager.h"
#include "liveops/battlepass/BattlePassManager.h"
#include "platform/ui/controls/Button.h"
#include "progression/guides/TutorialUiRef.h"

namespace AppLogic {

void BattlePassStar::Created()
{
    WorldUIElement::Created();
    startBtn->OnClick([this] { OnClickStar(); });
}

void BattlePassStar::Update()
{
    if (!_close)
        WorldUIElement::Update();
}

void BattlePassStar::OnClickStar()
{
    if (std::exchange(_close, true))
        return;
    App::Instance().BattlePassManager().OnStarClicked(*this);
    AudioManager::PlaySound(AudioClipName::ClickUI);
}

TutorialUiRef& BattlePassStar::TutorialUiRef() const
{
    return Object().GetOrAdd<AppLogic::TutorialUiRef>();
}

void BattlePassStar::SetData(int devZoneId)
{
    _devZoneId = devZoneId;
    _close = false;
}

} // namespace AppLogic
