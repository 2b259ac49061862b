#pragma once

#include "support/TestGame.h"

#include <variant>

/// A tap on the control of that name, or anything else that has to happen.
struct Deed {
    Deed(const char* control) : Do([control](TestGame& game) { game.Tap(control); }) { }
    Deed(std::invocable<TestGame&> auto deed) : Do(deed) { }

    std::function<void(TestGame&)> Do;
};

/// A page or a bubble, and the way to it from the sight before.
struct Sight {
    std::variant<Vornet::UIPageId, Vornet::WorldUIId> What;
    std::string State; // tells the sights of one page apart
    std::vector<Deed> Way;
    float Seconds = 0.7f; // until it stands still

    std::string Name() const;
    /// Goes the way, and plays until it is in view. Throws when it doesn't come.
    void Visit(TestGame& game) const;
};

/// One game, and what is seen in it, in order.
struct Walk {
    std::string Name;
    TestGameOptions Game;
    std::vector<Sight> Sights;
};

/// Together they pass every page and every bubble.
const std::vector<Walk>& Walks();
