#pragma once

#include "app/Prelude.h"
#include "app/states/AppStateMachine.h"
#include "framework/config/ConfigBase.h"
#include "platform/core/OrderedMap.h"
#include "platform/scene/Template.h"
#include "progression/guides/TutorialFlowGraphModel.h"
#include "ui/pages/UIPageId.h"

#include <optional>
#include <vector>

namespace AppLogic {

NAMED_ENUM(GuideTrigger, int, AppLaunch, CurrencyChange, PageOpen, GlobalRatingChange, DevZoneLevelChange, Landing);
NAMED_ENUM(GuideShowCondition, int, Always, InAppState);

struct GuideInfo {
    int GuideId = 0; // its key in the configuration
    int Priority = 0;
    AssetLink<TutorialFlowGraphModel> TutorialFlowGraph; // without one it ends at once

    std::vector<GuideTrigger> Triggers;
    std::optional<UIPageId> TriggerPage;

    // A trigger counts on this map, from this rating, and with this zone built.
    int LevelId = 1;
    int UnlockRating = 0;
    std::optional<int> UnlockDevZoneId;

    GuideShowCondition ShowCondition = GuideShowCondition::Always;
    AppStateId ShowState = AppStateId::Sim_MainPageState;

    template <class F> void Fields(F& f)
    {
        FIELDS(f, Priority, TutorialFlowGraph, Triggers, TriggerPage, LevelId, UnlockRating, UnlockDevZoneId,
            ShowCondition, ShowState);
    }
};

/// The beginner guides on offer.
struct TutorialConfig final : GameConfig<TutorialConfig> {
    OrderedMap<int, GuideInfo> AllGuideInfos;
    AssetLink<Template> Hand, SkipButton;
    bool SkipsGuides = false; // for tests, before the launch: every guide counts as completed

    template <class F> void Fields(F& f) { FIELDS(f, AllGuideInfos, Hand, SkipButton); }

    void AfterLoad() override
    {
        for (auto& [id, guide] : AllGuideInfos)
            guide.GuideId = id;
    }
};

} // namespace AppLogic
