#include "app/account/AccountManager.h"

#include "config/TableManager.h"
#include "config/rows/GameItems.h"
#include "framework/console/GameConsole.h"
#include "platform/core/Text.h"

#include <imgui.h>

namespace AppLogic {

namespace {

struct DebugAmounts {
    int First;
    int Minimum;
};

DebugAmounts DebugAmountsOf(GameCurrencyType type)
{
    using enum GameCurrencyType;
    switch (type) {
    case Cash:
    case TurntableRaffleTicket:
        return {100'000'000, 1000};
    case Diamond:
        return {100'000, 100};
    case Gold:
    case Widget:
    case AdvancedWidget:
        return {10'000, 10};
    default:
        return {100, 1};
    }
}

void StayInRowIfItFits(const std::string& buttonCaption)
{
    ImGui::SameLine();
    const float width = ImGui::CalcTextSize(buttonCaption.c_str()).x + 2 * ImGui::GetStyle().FramePadding.x;
    if (ImGui::GetContentRegionAvail().x < width)
        ImGui::NewLine();
}

void ShowLine(const std::string& line)
{
    ImGui::TextUnformatted(line.c_str());
}

} // namespace

void AccountManager::AddDebugPanels()
{
    GameConsole::AddDebug("货币", [this] { DrawCurrencyPanel(); });
    GameConsole::AddDebug("新版评级", [this] { DrawRatingPanel(); });
}

void AccountManager::DrawCurrencyPanel()
{
    for (const GameCurrency& currency : TableManager::Tables().TbGameCurrency.DataList()) {
        const GameCurrencyType type = currency.CurrencyType;
        const bool belongsToMap = currency.ScopeType == GameCurrencyScopeType::SimLevel;
        ImGui::PushID(currency.Id);
        ShowLine(Fill("Id:{0}  {1} 作用于：{2}", currency.Id, type, belongsToMap ? "模拟经营关卡" : "账号"));
        ShowLine(Fill("{0}: {1}", type, GetCurrency(type)));

        const auto [first, minimum] = DebugAmountsOf(type);
        for (int amount = first; amount >= minimum; amount /= 10) {
            const std::string caption = Fill("+{0} {1}", type, amount);
            if (amount != first)
                StayInRowIfItFits(caption);
            if (ImGui::Button(caption.c_str()))
                AddCurrency(type, amount);
        }
        if (ImGui::Button("清空货币"))
            CostCurrency(type, GetCurrency(type));
        ImGui::Separator();
        ImGui::PopID();
    }
}

void AccountManager::DrawRatingPanel()
{
    ShowLine(Fill("当前玩家的全局评级:{0}", _globalRating));
    ShowLine("全局评级由以下提供者贡献:");
    for (IGlobalRatingProvider* provider : _globalRatingProviders) {
        if (ImGui::CollapsingHeader(provider->GetProviderName().c_str(), ImGuiTreeNodeFlags_DefaultOpen)) {
            ShowLine(Fill("提供评级: {0}", provider->GetRating()));
            provider->OnGMConsoleDraw();
        }
    }
}

} // namespace AppLogic
