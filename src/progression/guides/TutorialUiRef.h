#pragma once

#include "app/Prelude.h"
#include "platform/scene/Component.h"

#include <string>
#include <string_view>

namespace AppLogic {

/// Lets the guides find its object by an id.
class TutorialUiRef final : public Component {
public:
    /// What the features register, and so what a guide can point at.
    static constexpr std::string_view KnownIds[] = {
        "OrderBubble", "ExtraCash", "AirplaneListPlan", "BattlePassStar", "BattlePassFreeReward1", "排行榜第1名"};

    /// Takes the id from whoever had it. An empty one changes nothing.
    void RegisterId(std::string_view id);
    static void UnRegisterId(std::string_view id);
    void Withdraw(); // gives up the id that it has, if any
    static TutorialUiRef* Find(std::string_view id); // none, too, once it has gone back to its pool

    const std::string& Id() const { return _id; }

private:
    std::string _id;
};

} // namespace AppLogic
