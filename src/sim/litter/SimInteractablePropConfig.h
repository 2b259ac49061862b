#pragma once

#include "app/Prelude.h"
#include "framework/config/ConfigBase.h"
#include "platform/content/Asset.h"
#include "platform/scene/Template.h"

#include <vector>

namespace AppLogic {

/// How much litter comes, and how soon, while the map's upgrade counter lies in a range.
struct TrashRefreshData {
    int LevelUpgradeMin = 0, LevelUpgradeMax = 0; // both included
    int TrashNumMax = 0; // with those that are due and those being swept up
    float TrashRefrushIntervalMin = 18, TrashRefrushIntervalMax = 24; // seconds

    template <class F> void Fields(F& f)
    {
        FIELDS(f, LevelUpgradeMin, LevelUpgradeMax, TrashNumMax, TrashRefrushIntervalMin, TrashRefrushIntervalMax);
    }
};

struct SimInteractablePropConfig final : GameConfig<SimInteractablePropConfig> {
    int TrashUnlockLevel = 0; // a global rating
    float TrashRewardBase = 0, TrashRewardFloat = 0; // percent of the day's income, and how far it may stray
    int TrashNPCNumber = 0;
    float TrashEmojiTime = 0; // seconds that a visitor stands by a piece
    std::vector<TrashRefreshData> TrashTrashRefreshDatas;
    AssetLink<Template> TrashBasePrefab;
    std::vector<AssetLink<Template>> TrashPrefabs;

    template <class F> void Fields(F& f)
    {
        FIELDS(f, TrashUnlockLevel, TrashRewardBase, TrashRewardFloat, TrashNPCNumber, TrashEmojiTime,
            TrashTrashRefreshDatas, TrashBasePrefab, TrashPrefabs);
    }
};

} // namespace AppLogic
