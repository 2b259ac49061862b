#include "liveops/battlepass/BattlePassStar.h"

#include "app/App.h"
#include "framework/audio/AudioManager.h"
#include "liveops/battlepass/BattlePassManager.h"
#include "platform/scene/SceneObject.h"
#include "platform/ui/controls/Button.h"
#include "progression/guides/TutorialUiRef.h"

#include <algorithm>
#include <cmath>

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

void BattlePassStar::StepAside()
{
    constexpr int Tries = 80;
    constexpr float GoldenAngle = 2.39996f; // its spiral covers the ground evenly
    const float width = startBtn->OwnRect().Width();
    const auto isFree = [&](Vec2 place) {
        return std::ranges::none_of(Object().Parent()->Children(), [&](const SceneObject* other) {
            return other != &Object() && other->OwnActive()
                && glm::distance(Vec2(other->LocalPosition()), place) < width;
        });
    };

    const Vec3 fallen = Object().LocalPosition();
    for (int attempt = 0; attempt < Tries; ++attempt) {
        const auto turn = static_cast<float>(attempt);
        const Vec2 away(std::cos(turn * GoldenAngle), std::sin(turn * GoldenAngle));
        if (const Vec2 place = Vec2(fallen) + away * std::sqrt(turn) * width / 4.f; isFree(place))
            return Object().SetLocalPosition(Vec3(place, fallen.z));
    }
}

} // namespace AppLogic
