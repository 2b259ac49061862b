/*
 * Shows the cash effect by taking an instance from the pool and arranging its return at once, so
 * the caller has nothing to keep or release.
 */
#include "sim/scene/SpendMoney.h"

#include "framework/assets/GameAssetHelper.h"
#include "platform/host/Host.h"
#include "platform/scene/Pools.h"
#include "platform/scene/Template.h"

namespace AppLogic {
namespace {

constexpr std::string_view SpendMoneyEffect = "Assets/Airport/VFX/UI/Prefabs/SpendMoney.prefab";
constexpr float SpendMoneySeconds = 4;

} // namespace

void ShowSpendMoney(const Vec3& position)
{
    // If the asset isn't found, nothing is shown.
    if (const Template* effect = GameAssetHelper::FindAsset<Template>(SpendMoneyEffect)) {
        Pools& pools = Host::Current().Pools();
        pools.GiveBack(pools.Take(*effect, nullptr, position, {1, 0, 0, 0}), SpendMoneySeconds);
    }
}

} // namespace AppLogic
