#include "liveops/battlepass/BattlePassManager.h"

#include "app/utility/ConditionUtility.h"
#include "config/TableManager.h"
#include "framework/console/GameConsole.h"
#include "framework/time/AppTimeUtil.h"
#include "liveops/battlepass/BattlePassEvents.h"
#include "platform/core/Log.h"
#include "platform/core/Text.h"
#include "records/GameRecord.h"
#include "sim/SimConfig.h"
#include "sim/SimEvents.h"
#include "sim/SimManager.h"

#include <imgui.h>

namespace AppLogic {

using enum BattlePassState;

void BattlePassManager::Init()
{
    if (!SimConfig::Instance().EnableBattlePassSystem)
        return;
    GameConsole::AddDebug("通行证", [this] { DrawDebugPanel(); });
    for (const BattlePassInfo& info : TableManager::Tables().TbBattlePass.DataList()) {
        const auto [pass, isNew] = _battlePassDict.try_emplace(info.LevelId, info);
        if (!isNew)
            Log::Error("已存在该关卡的通行证");
        else if (_loaded.BattlePassRecordDict.contains(info.Id))
            pass->second.Restore(_loaded.BattlePassRecordDict.at(info.Id), AppTimeUtil::GetNow());
    }
    // When a map is entered its zones don't exist yet, so the condition is judged again once they do.
    _subscriptions.Add<EntryLevelPostEvent, DevZoneUpgradeEvent>([this] { UnlockByCondition(); });
}

void BattlePassManager::OnEnterSimLevel(int levelId, int /*levelScore*/)
{
    if (!SimConfig::Instance().EnableBattlePassSystem)
        return;
    _currBattlePass = FindBattlePass(levelId);
    if (!_currBattlePass)
        return Log::Warning(Fill("关卡{0} 未配置通行证  等待策划配置", levelId));
    UnlockByCondition();
    UpdatePhaseByTime();
}

void BattlePassManager::Tick(float frameTime)
{
    if (!_currBattlePass)
        return;
    UpdatePhaseByTime();
    TickAutoCollect(frameTime);
}

BattlePassModel* BattlePassManager::FindBattlePass(int levelId)
{
    const auto found = _battlePassDict.find(levelId);
    return found != _battlePassDict.end() ? &found->second : nullptr;
}

BattlePassState BattlePassManager::GetCurrBattlePassState() const
{
    return _currBattlePass ? _currBattlePass->CurrState : Uninitialized;
}

void BattlePassManager::UnlockByCondition()
{
    if (!_currBattlePass || _currBattlePass->CurrState >= Activation)
        return;
    if (ConditionUtility::Check(*_currBattlePass->Info.DevZoneUnlockRequired))
        SwitchState(Activation);
    else if (_currBattlePass->CurrState == Uninitialized)
        SwitchState(Locked);
}

void BattlePassManager::UpdatePhaseByTime()
{
    const double elapsed = AppTimeUtil::GetNow() - _currBattlePass->ActivationTimestamp;
    for (const auto& [phase, next] :
        {std::pair(Activation, Settlement), {Settlement, Cooling}, {Cooling, Activation}}) {
        if (_currBattlePass->CurrState == phase && elapsed > *_currBattlePass->PhaseEnd())
            SwitchState(next);
    }
}

void BattlePassManager::SwitchState(BattlePassState state)
{
    _currBattlePass->CurrState = state;
    if (state == Cooling)
        _currBattlePass->Reset();
    else if (state == Activation)
        _currBattlePass->ActivationTimestamp = AppTimeUtil::GetNow();
    MessageSystem::Send(CurrBattlePassStateChangeEvent{state});
}

double BattlePassManager::GetCurrStateRemainingTime() const
{
    const std::optional<double> end = _currBattlePass->PhaseEnd();
    return end ? *end - (AppTimeUtil::GetNow() - _currBattlePass->ActivationTimestamp) : -1;
}

void BattlePassManager::Load(const GameRecord& record)
{
    _loaded = record.BattlePassSystemRecord;
}

void BattlePassManager::Save(GameRecord& record)
{
    BattlePassSystemRecord& saved = record.BattlePassSystemRecord = _loaded;
    for (const auto& [levelId, pass] : _battlePassDict) {
        saved.Version = BattlePassRecordVersion::Init;
        saved.BattlePassRecordDict[pass.Id] = pass.ToRecord();
    }
}

void BattlePassManager::DrawDebugPanel()
{
    const auto label = [](const std::string& text) { ImGui::TextUnformatted(text.c_str()); };
    if (!_currBattlePass)
        return label("无通行证（未进入关卡）");

    const BattlePassModel& pass = *_currBattlePass;
    label("通行证");
    label(Fill("通行证id:{0} 当前状态:{1}(剩余时间:{2:F0})", pass.Id, pass.CurrState, GetCurrStateRemainingTime()));
    if (ImGui::Button("通行证计时快进 3 h"))
        FastForwardCurrBattlePassTimer(3 * 3600);
    if (const auto* zone = pass.Info.DevZoneUnlockRequired->As<Condition_DevZoneLevel>())
        label(Fill("激活此关卡通行证需要解锁的区域:{0} Lv.{1}", zone->Id, zone->Level));
    label(Fill("升级进度：(等级){0}/{1}  (经验值):{2}/{3}    升级需要钻石:{4}", pass.Level, pass.LevelCap, pass.CurrExp,
        pass.ExpRequired(), pass.DiamondRequired()));
    for (const int exp : {1, 5}) {
        if (ImGui::Button(Fill("获得 {0} 经验", exp).c_str()))
            CurrBattlePassGetExp(exp);
        ImGui::SameLine();
    }
    if (ImGui::Button("升 1 级"))
        TryCurrBattlePassLevelUp(1);
    label(Fill("激活持续时间:{0}    结算持续时间:{1}    冷却持续时间:{2}", pass.ActivationTime, pass.SettlementTime,
        pass.CoolingTime));
}

} // namespace AppLogic
