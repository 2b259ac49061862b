/*
 * Keeps the console's panels grouped into tabs and draws the tab buttons and the selected tab's
 * contents. Add files a panel under its category, making the tab if it is new, and returns the id
 * that Remove needs. A tab is never removed, so the selected index keeps pointing at the same one.
 * While drawing, a tab that isn't selected blinks if one of its panels asks for notice.
 */
#include "framework/console/ConsoleTabs.h"

#include "framework/console/ConsoleColours.h"
#include "platform/core/Log.h"
#include "platform/host/Clock.h"

#include <algorithm>
#include <cmath>

namespace Vornet {

namespace {

/// From red half way to white and back, once a second.
ImVec4 BlinkColour()
{
    // A triangle wave: 0 at the start of each second, 0.25 after a quarter, 0.5 at the half and
    // back to 0.
    const float paleness = 0.5f - std::abs(static_cast<float>(std::fmod(Platform::FrameTime().ScaledTotal, 1)) - 0.5f);
    return {1, paleness, paleness, 1};
}

/// The colour is darkened, so that the white name stays readable on it.
bool TintedButton(const std::string& name, const ImVec4& tint)
{
    for (const ImGuiCol part : {ImGuiCol_Button, ImGuiCol_ButtonHovered, ImGuiCol_ButtonActive})
        ImGui::PushStyleColor(part, {0.6f * tint.x, 0.6f * tint.y, 0.6f * tint.z, 1});
    const bool isPressed = ImGui::Button(name.c_str());
    // Must match the three colours pushed above, or the tint leaks into later widgets.
    ImGui::PopStyleColor(3);
    return isPressed;
}

bool TabButton(const GameConsoleCategory& tab, bool isSelected)
{
    if (isSelected)
        return TintedButton(tab.Name, ConsoleColours::Green);
    return tab.IsShowNotice() ? TintedButton(tab.Name, BlinkColour()) : ImGui::Button(tab.Name.c_str());
}

} // namespace

bool GameConsoleCategory::IsShowNotice() const
{
    // A panel without a callback never asks for notice.
    return std::ranges::any_of(States, [](const auto& panel) { return panel.IsShowNotice && panel.IsShowNotice(); });
}

GameConsole::PanelId ConsoleTabs::Add(std::string_view category, GameConsoleState panel)
{
    auto tab = std::ranges::find(_categories, category, &GameConsoleCategory::Name);
    if (tab == _categories.end())
        tab = _categories.insert(tab, {std::string(category)});

    // Ids start at 1, which leaves 0 free to mean no panel.
    panel.Id = ++_lastId;
    // Finds the place behind panels of equal priority: among 0, 0 and 5, a new 0 goes to index 2.
    const auto place = std::ranges::upper_bound(tab->States, panel.Priority, {}, &GameConsoleState::Priority);
    return tab->States.insert(place, std::move(panel))->Id;
}

void ConsoleTabs::Remove(GameConsole::PanelId panel)
{
    for (GameConsoleCategory& tab : _categories)
        std::erase_if(tab.States, [&](const GameConsoleState& state) { return state.Id == panel; });
}

void ConsoleTabs::Draw()
{
    DrawButtons();
    if (!_selected)
        return;

    const GameConsoleCategory tab = _categories[*_selected]; // a copy: a panel may add or remove panels
    ImGui::BeginChild(tab.Name.c_str(), {0, 0}, /*border=*/true);
    ImGui::PushTextWrapPos();
    for (const GameConsoleState& panel : tab.States) {
        // Keeps widgets with the same label in different panels apart.
        ImGui::PushID(panel.Id);
        Platform::Guarded(tab.Name, panel.OnGUI);
        ImGui::PopID();
    }
    ImGui::PopTextWrapPos();
    ImGui::EndChild();
}

void ConsoleTabs::DrawButtons()
{
    const ImGuiStyle& style = ImGui::GetStyle();
    const float rowEnd = ImGui::GetCursorScreenPos().x + ImGui::GetContentRegionAvail().x;
    for (size_t i = 0; i < _categories.size(); ++i) {
        const GameConsoleCategory& tab = _categories[i];
        const float width = ImGui::CalcTextSize(tab.Name.c_str()).x + 2 * style.FramePadding.x;
        // Stays in the row only if the button fits. With the row ending at 400, the last button at
        // 300 and a spacing of 8, a width of 90 reaches 398 and fits, while 100 starts a new row.
        if (i > 0 && ImGui::GetItemRectMax().x + style.ItemSpacing.x + width <= rowEnd)
            ImGui::SameLine();

        if (TabButton(tab, i == _selected))
            _selected = i;
    }
}

} // namespace Vornet
