#include "liveops/boosts/GameAdditionalFeatureManager.h"

#include <imgui.h>

namespace AppLogic {

using enum GameAdditionalFeatureState;

static void DrawRow(const char* name, GameAdditionalFeatureControllerBase& boost, double effectSecondsLeft = 0)
{
    ImGui::Text("---------%s---------", name);
    ImGui::PushID(name);
    if (boost.IsOffered()) {
        ImGui::TextUnformatted("功能等待触发");
        if (ImGui::Button("触发"))
            boost.TriggerFeature();
        ImGui::SameLine();
        if (ImGui::Button("推迟"))
            boost.PostponeFeature();
    } else if (boost.CurrentState() == Locked) {
        ImGui::TextUnformatted("功能未解锁");
    } else if (effectSecondsLeft > 0) {
        ImGui::Text("效果剩余时间： %.1f", effectSecondsLeft);
    } else {
        ImGui::Text("功能冷却中： %.1f", boost.CDSecondsLeft());
    }
    ImGui::PopID();
}

void GameAdditionalFeatureManager::DrawDebugPanel()
{
    DrawRow("大额现金", ExtraCashController);
    if (ExtraCashController.CurrentState() == CoolingDown && ImGui::Button("立刻就绪"))
        ExtraCashController.SetReady();
    if (ExtraCashController.CurrentState() == Locked && ImGui::Button("强制就绪一次,无视是否解锁"))
        ExtraCashController.SetReadyForce();
    DrawRow("快速通行", CrowdActorSpeedUpController);
    DrawRow("额外客人", ExtraCrowdActorController);
    DrawRow("通行证额外星星", ExtraBattlePassStarController, ExtraBattlePassStarController.EffectTimeLeft());

    ImGui::TextUnformatted("商店免费钻石");
    if (!ShopDiamondController.IsOffered())
        ImGui::TextUnformatted("达到触发上限");
    else if (ImGui::Button("触发"))
        ShopDiamondController.TriggerFeature();
    if (ImGui::Button("模拟数据过日重置"))
        ResetOnDayPass();
}

} // namespace AppLogic
