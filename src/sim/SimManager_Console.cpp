/*
 * Draws two developer panels in the game console: one for the running map's clock, crowd and
 * zones, one for its daily income and passenger capacity. ImGui redraws everything from live state
 * in each frame, so little is stored here beyond the time scale slider and a checkbox. The buttons
 * act through the same SimManager methods that change zones elsewhere, and both panels draw
 * nothing while no map is set up.
 */
#include "sim/SimManager.h"
#include "app/App.h"
#include "app/utility/ConditionUtility.h"
#include "app/utility/FormatUtility.h"
#include "crowd/CrowdManager.h"
#include "crowd/actor/CrowdActor.h"
#include "crowd/spawn/CrowdSpawner.h"
#include "fleet/flights/FlightScheduleManager.h"
#include "framework/console/GameConsole.h"
#include "framework/localization/UiUtility.h"
#include "platform/core/Text.h"
#include "platform/core/TypeName.h"
#include "platform/host/Clock.h"
#include "platform/host/Host.h"
#include "platform/scene/SceneObject.h"
#include "sim/SimConfig.h"
#include "sim/camera/SimMainCamera.h"
#include "sim/pages/DataStatisticsPage.h"
#include "sim/zones/DevZoneModel.h"
#include "sim/zones/FacilityModel.h"

#include <fmt/format.h>
#include <imgui.h>

namespace AppLogic {
namespace {

constexpr float TenMinutes = 600;

void Line(const std::string& text)
{
    // Unformatted, so that a percent sign in a name or text is printed as it is.
    ImGui::TextUnformatted(text.c_str());
}

bool Box(const char* title)
{
    return ImGui::CollapsingHeader(title, ImGuiTreeNodeFlags_DefaultOpen);
}

/// It stays open while its caption changes. Close an open one with `ImGui::TreePop`.
bool Foldout(const SimObjectModel& model, const std::string& suffix = {})
{
    // The caption holds the level, which changes. The tree node is therefore identified by the
    // model's id alone, and the caption goes in as a plain argument of the format.
    const std::string caption =
        Fill("{0}-{1} 等级:{2}", model.Id(), UiUtility::GetText(model.NameIdt()), model.Level());
    return ImGui::TreeNode(std::to_string(model.Id()).c_str(), "%s%s", caption.c_str(), suffix.c_str());
}

void DrawFigures(const SimObjectModel& model)
{
    Line(Fill("总交易金额：{0}", model.GetTotalSettlementAmount()));
    Line(Fill("金额增长：{0}", model.CashIncome));
    Line(Fill("交互时间：{0}秒", model.InteractionTime));
}

std::string_view KindOf(const ConditionBase& condition)
{
    // WithMember calls the lambda with the condition's concrete type, and the template parameter
    // yields that type's name. No list of kinds has to be kept up to date here.
    std::string_view name;
    WithMember(condition, [&]<class Kind>(const Kind&) { name = TypeName<Kind>(); });
    return name;
}

/// What the next level asks for, and the button that buys it. `verb` is "建造" or "升级".
template <class Model> void DrawNextLevel(Model& model, const char* verb)
{
    // Must come first: the loop below dereferences the next level's row, and there is none to show
    // at the top level.
    if (model.IsMaxLevel())
        return Line("已满级");
    for (const OneOf<ConditionBase>& condition : model.NextLevelInfo()->UnlockConditions)
        Line(Fill("{0}解锁条件[{1}]:{2}", verb, KindOf(*condition), ConditionUtility::Check(*condition, &model)));
    for (const GameCurrencyNum& cost : model.UpgradeCost())
        Line(Fill("{0}消耗[{1}]:{2}", verb, cost.Type, cost.Num));
    // Drawn even when a condition above fails, since TryUpgradeSimObject makes its own checks and
    // pays nothing when one fails. Many models share the same button text. The open tree node
    // around each one keeps their ImGui ids apart.
    if (ImGui::Button(verb))
        SimManager::Instance().TryUpgradeSimObject(model);
}

void DrawWork(const DevZoneModel& zone, const char* caption)
{
    Line(caption + FormatUtility::FormatTime(zone.GetUpgradeTimeRemain()));
    // Takes 600 seconds off the work without an ad or diamonds, and asks for it not to be counted
    // as an acceleration.
    if (ImGui::Button("加速10分钟"))
        SimManager::Instance().DoAccelerateDevZoneUpgrade(zone.Id(), TenMinutes, /*countAccelerated=*/false);
}

void DrawState(DevZoneModel& zone)
{
    // Each state ends in its own return. A zone under work shows only its remaining time, so the
    // next level is offered only for zones that are unbuilt or operational.
    switch (zone.CurrentState()) {
    case DevZoneState::Inactive:
        return Line(fmt::format("激活依赖区域Id:{}", fmt::join(zone.Info().ActiveDependent, ",")));
    case DevZoneState::Upgrading:
        return DrawWork(zone, "升级剩余时间:");
    case DevZoneState::UnderConstruction:
        return DrawWork(zone, "施工剩余时间:");
    case DevZoneState::Unbuilt:
        return DrawNextLevel(zone, "建造");
    case DevZoneState::Operational:
        return DrawNextLevel(zone, "升级");
    }
}

void DrawZone(DevZoneModel& zone)
{
    // A closed node must return before TreePop, because ImGui pushes a level only for an open one.
    if (!Foldout(zone, Fill(" 状态:{0}", zone.CurrentState())))
        return;
    DrawFigures(zone);
    DrawState(zone);
    for (FacilityModel* facility : zone.FacilityModelList()) {
        // Closed facilities skip the TreePop at the end of the loop for the same reason.
        if (!Foldout(*facility))
            continue;
        DrawFigures(*facility);
        // Only a notice: the facility's next level is still drawn below it.
        if (!zone.IsBuilt())
            Line("所属区域还没建造");
        DrawNextLevel(*facility, "升级");
        ImGui::TreePop();
    }
    ImGui::TreePop();
}

void DrawSpawner(const CrowdSpawner& spawner, double cycleSeconds)
{
    Line(spawner.Object().Name());
    ImGui::Indent();
    if (!spawner.IsUnlocked()) {
        // Flow and countdown are shown only for an unlocked spawner that comes first in its group.
        // The others get one line that says why.
        Line("未解锁");
    } else if (!spawner.IsGroupFirst()) {
        Line("属于刷新组");
    } else {
        Line(Fill("每{0}秒客流量:{1}", cycleSeconds, spawner.CustomerFlow()));
        Line(fmt::format("每波次时间:{:.2f}秒", spawner.SpawnInterval()));
        Line(fmt::format("下波次倒计时:{:.2f}秒", spawner.SpawnCountdown()));
        Line(Fill("每波次数量:{0}", spawner.CustomerCountPerWave()));
    }
    ImGui::Unindent();
}

/// The running map's clock, crowd and zones.
class DevZoneAndFacilityPanel {
public:
    explicit DevZoneAndFacilityPanel(SimManager& sim) : _sim(sim) { }

    void Draw()
    {
        // Without a map there is no record or camera to read, and the time scale is left alone
        // too.
        if (!_sim.IsLevelValid())
            return;
        DrawTimeScale();
        Line(Fill("模拟经营镜头输入是否禁用:{0}", _sim.MainCamera->isDisableInput));
        Line(Fill("模拟经营镜头移动是否禁用:{0}", _sim.MainCamera->DisableMoves()));
        if (Box("时间"))
            DrawClock();
        if (Box("关卡升级次数"))
            Line(Fill("当前关卡升级次数:{0}", _sim.CurrentSimLevelUpgradeCounter()));
        if (Box("人群刷新点"))
            DrawCrowd();
        if (Box("建筑设施"))
            DrawZones();
    }

private:
    /// While it is drawn, it overrides the game's own time scale.
    void DrawTimeScale()
    {
        Line(Fill("调试时间缩放:{0}", _debugTimeScale));
        // The clamp also holds for typed values, so the scale stays between 0.1 and 5 and can't
        // pause the game.
        ImGui::SliderFloat("##debugTimeScale", &_debugTimeScale, 0.1f, 5, "", ImGuiSliderFlags_AlwaysClamp);
        ImGui::SameLine();
        if (ImGui::Button("重置"))
            _debugTimeScale = 1;
        // Set again in each drawn frame, not just when the slider moves. SimTimeScale multiplies
        // by this value, so at 2 the simulated clock runs twice as fast.
        Host::Current().Clock().SetTimeScale(_debugTimeScale);
    }

    void DrawClock() const
    {
        Line(Fill("模拟时间:{0}时{1}分", _sim.SimTimeHour(), _sim.SimTimeMinute()));
        Line(Fill("模拟时间:{0}天", _sim.SimTimeTotalDay()));
        Line(Fill("模拟时间缩放:{0}", _sim.SimTimeScale()));
        Line(Fill("真实时间:{0}天", _sim.RealTimeTotalDay()));
        Line(Fill("最大站立等候人数:{0}", _sim.MaxStandCountCache()));
        Line(Fill("总小费:{0}", _sim.TotalTip()));
    }

    void DrawCrowd()
    {
        const std::vector<Ref<CrowdSpawner>>& spawners = _sim.Crowd().CrowdSpawnerList();
        const double cycleSeconds = SimConfig::Instance().CrowdSpawnCycleTime_RealTime();
        int totalFlow = 0;
        // Locked spawners add nothing, so flows of 10 and 20 with the second one locked give a
        // total of 10.
        for (const Ref<CrowdSpawner>& spawner : spawners)
            totalFlow += spawner->IsUnlocked() ? spawner->CustomerFlow() : 0;

        Line(Fill("当前人群数量：{0}", CrowdActor::AllActorList().size()));
        Line(Fill("每{0}秒总客流量:{1}", cycleSeconds, totalFlow));
        ImGui::Checkbox("显示所有刷新点信息", &_showAllCrowdSpawnerInfo);
        if (_showAllCrowdSpawnerInfo)
            for (const Ref<CrowdSpawner>& spawner : spawners)
                DrawSpawner(*spawner, cycleSeconds);
    }

    void DrawZones() const
    {
        // Writes straight into the manager's flag, so it stays set after the panel is closed,
        // until it is unticked.
        ImGui::Checkbox("建筑设施可以强制升级", &_sim.DebugUpgradeMode);
        if (ImGui::Button("一键升满建筑和设施"))
            _sim.DebugLevelAllDevZoneAndFacilityUntilMax();
        for (DevZoneModel* zone : _sim.DevZoneModels().List())
            DrawZone(*zone);
    }

    SimManager& _sim;
    float _debugTimeScale = 1;
    bool _showAllCrowdSpawnerInfo = false;
};

void DrawStatistics(const SimManager& sim)
{
    if (!sim.IsLevelValid())
        return;
    const std::string separator(49, '~');
    Line(separator);
    // The income lines show cached totals, which the running map refreshes every 5 scaled seconds.
    // The passenger figures further down are summed anew in each draw.
    Line("总收入:" + FormatUtility::FormatMoney(sim.DayTotalIncome()));
    Line("飞机收入:" + FormatUtility::FormatMoney(sim.DayAircraftIncome()));
    Line("小费收入:" + FormatUtility::FormatMoney(sim.DayTipIncome()) + " ");
    Line("交易收入:" + FormatUtility::FormatMoney(sim.DayTradeIncome()) + " ");
    Line(separator);

    const DataStatisticsConfig& limits = DataStatisticsConfig::Instance();
    const int seats = App::Instance().FlightScheduleManager().GetAllScheduledAircraftPassengerCapacity();
    Line(Fill("乘客客流:{0} 文本显示最大位数:{1}", sim.GetPassengerAmount(), limits.PassengerMax));
    Line(Fill("检票效率:{0} 文本显示最大位数:{1}", sim.GetCheckinAmount(), limits.CheckinMax));
    Line(Fill("安检效率:{0} 文本显示最大位数:{1}", sim.GetSecurityAmount(), limits.SecurityMax));
    Line(Fill("航线运力:{0} 文本显示最大位数:{1}", seats, limits.AirlineMax));
    Line(separator);
}

} // namespace

void SimManager::Init_Debug()
{
    // The callback owns the panel, so the slider and the checkbox keep their values between draws.
    // The panel itself holds only a reference to the manager, which must outlive the callback.
    GameConsole::AddDebug("模拟经营", [panel = std::make_shared<DevZoneAndFacilityPanel>(*this)] { panel->Draw(); });
    GameConsole::AddDebug("数据统计", [this] { DrawStatistics(*this); });
}

} // namespace AppLogic
