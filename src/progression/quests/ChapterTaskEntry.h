#pragma once

#include "app/Prelude.h"
#include "framework/messages/Listening.h"
#include "platform/scene/Component.h"
#include "platform/ui/controls/Button.h"
#include "platform/ui/controls/Slider.h"
#include "platform/ui/text/Label.h"

namespace cfg {
struct GameLevelMapData;
}

namespace AppLogic {

struct ChapterModel;

/// Names the next step on the main page and leads there: a quest, or after a map's last chapter the next airport.
class ChapterTaskEntry final : public Listening<Component> {
public:
    template <class F> void Fields(F& f) { FIELDS(f, _btnQuests, _description, _bar, _progress, _dot); }

private:
    void Created() override;
    void Enabled() override;
    void Refresh();
    void ShowTaskOf(const ChapterModel& chapter);
    void ShowWayTo(const GameLevelMapData& map);

    Link<Button> _btnQuests;
    Link<Label> _description, _progress;
    Link<Slider> _bar;
    Link<SceneObject> _dot;
};

} // namespace AppLogic
