#include "ui/hints/GameUIHintManager.h"

#include "config/TableManager.h"
#include "config/rows/Hints.h"
#include "framework/localization/UiUtility.h"
#include "framework/time/AppTimeUtil.h"
#include "progression/guides/TutorialManager.h"
#include "ui/hints/UIHintViews.h"

namespace AppLogic {

static const OneTimeHint* FindOneTimeHint(int hintId)
{
    const GameUIHintBase* row = TableManager::Tables().TbGameUIHint.GetOrDefault(hintId);
    return row ? row->As<OneTimeHint>() : nullptr;
}

void GameUIHintManager::Init()
{
    for (const OneOf<GameUIHintBase>& row : TableManager::Tables().TbGameUIHint.DataList()) {
        if (row->Is<PermanentHint>())
            _permanentHintDict[row->Id] = false;
    }
    _guideStart = MessageSystem::Subscribe<GuideStartEvent>([this] { SetOverride(false); });
    _guideEnd = MessageSystem::Subscribe<GuideEndEvent>([this] { SetOverride(std::nullopt); });
}

void GameUIHintManager::Register(UIHintController& hintController)
{
    _runningViews.emplace_back(hintController);
}

void GameUIHintManager::UnRegister(UIHintController& hintController)
{
    std::erase_if(_runningViews, [&](const auto& view) { return !view || view == &hintController; });
}

void GameUIHintManager::SetPermanentStateHint(int hintId, bool isActive)
{
    const auto state = _permanentHintDict.find(hintId);
    if (state == _permanentHintDict.end() || state->second == isActive)
        return;
    state->second = isActive;
    UpdateRedDots(hintId);
}

bool GameUIHintManager::GetPermanentHintState(int hintId) const
{
    const auto state = _permanentHintDict.find(hintId);
    return _overridePermanentHint.value_or(state != _permanentHintDict.end() && state->second);
}

void GameUIHintManager::SetOverride(std::optional<bool> state)
{
    _overridePermanentHint = state;
    UpdateRedDots(std::nullopt);
}

void GameUIHintManager::UpdateRedDots(std::optional<int> onlyHintId)
{
    for (const auto views = _runningViews; const auto& view : views) { // a dot may hold further views
        auto* dot = dynamic_cast<UIHintPermanent*>(view.Get());
        if (dot && dot->HintId == onlyHintId.value_or(dot->HintId))
            dot->UpdateState();
    }
}

void GameUIHintManager::TriggerOneTimeHint(int hintId)
{
    if (TutorialManager::IsGuideRunning() || !IsOneTimeHintReady(hintId))
        return;

    const std::string text = UiUtility::GetText(FindOneTimeHint(hintId)->HintIdt);
    for (const auto views = _runningViews; const auto& view : views) {
        auto* bubble = dynamic_cast<UIHintOneTime*>(view.Get());
        if (bubble && bubble->HintId == hintId)
            bubble->Trigger(text);
    }
    _oneTimeHintLastTriggerMap[hintId] = AppTimeUtil::GetNow();
}

bool GameUIHintManager::CanOneTimeHintTrigger(const OneTimeHint& hintInfo) const
{
    const auto last = _oneTimeHintLastTriggerMap.find(hintInfo.Id);
    return !hintInfo.CoolDownSeconds || last == _oneTimeHintLastTriggerMap.end()
        || last->second + *hintInfo.CoolDownSeconds < AppTimeUtil::GetNow();
}

bool GameUIHintManager::IsOneTimeHintReady(int hintId) const
{
    const OneTimeHint* hint = FindOneTimeHint(hintId);
    return hint && CanOneTimeHintTrigger(*hint);
}

} // namespace AppLogic
