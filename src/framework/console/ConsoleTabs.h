#pragma once

#include "framework/console/GameConsole.h"

#include <optional>
#include <vector>

namespace Vornet {

/// One registered panel.
struct GameConsoleState {
    int Priority = 0;
    std::function<void()> OnGUI;
    std::function<bool()> IsShowNotice; // may be none
    GameConsole::PanelId Id = 0;
};

/// One tab.
struct GameConsoleCategory {
    std::string Name;
    std::vector<GameConsoleState> States; // by priority, then in order of registration

    bool IsShowNotice() const;
};

/// The inside of the console's window: rows of tabs, in order of first registration, and the selected one's panels.
class ConsoleTabs {
public:
    const std::vector<GameConsoleCategory>& Categories() const { return _categories; }

    GameConsole::PanelId Add(std::string_view category, GameConsoleState panel);
    void Remove(GameConsole::PanelId panel); // its tab stays

    void Draw();

private:
    void DrawButtons();

    std::vector<GameConsoleCategory> _categories;
    std::optional<size_t> _selected;
    GameConsole::PanelId _lastId = 0;
};

} // namespace Vornet
