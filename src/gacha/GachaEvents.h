#pragma once

namespace AppLogic::Gacha {
struct GachaRewardApplyEvent { }; // after each aircraft from a slot group
} // namespace AppLogic::Gacha

namespace AppLogic::GachaV2 {
struct GachaRewardApplyEvent { }; // after each aircraft from a box
struct GachaSuccessEvent { }; // after the last of them
} // namespace AppLogic::GachaV2
