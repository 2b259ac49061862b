#pragma once

#include "app/ads/AdEventBtnCtrlBasic.h"
#include "framework/messages/Listening.h"
#include "platform/ui/UiRect.h"
#include "platform/ui/controls/Slider.h"
#include "platform/ui/pictures/Picture.h"
#include "platform/ui/text/Label.h"
#include "ui/pages/NoticePage.h"
#include "ui/pieces/CellList.h"
#include "ui/rewards/RewardCell.h"

namespace AppLogic {

class ChapterTaskModelBase;

/// One task on the quest page: its progress, its reward, and the way to it or the button that collects it.
class ChapterTaskCell final : public Component {
public:
    template <class F> void Fields(F& f)
    {
        FIELDS(f, _icon, _description, _bar, _progress, _rewardIcon, _rewardValue, _btnCollect, _btnGo, _check,
            _claimable);
    }

    void Show(const ChapterTaskModelBase& task);

private:
    void Created() override;

    Link<Picture> _icon, _rewardIcon;
    Link<Label> _description, _progress, _rewardValue;
    Link<Slider> _bar;
    Link<Button> _btnCollect, _btnGo;
    Link<SceneObject> _check, _claimable;
    const ChapterTaskModelBase* _task = nullptr; // lives as long as its manager
};

/// The current chapter and its tasks.
class ChapterTaskPage final : public Listening<StatePage> {
public:
    template <class F> void Fields(F& f)
    {
        StatePage::Fields(f);
        FIELDS(f, _chapterNumber, _chapterName, _route, _stops, _reachedStops, _plane, _reward, _extra, _btnExtra,
            _tasks, _btnFinish);
    }

private:
    void Created() override;
    void Enabled() override;
    void OnOpenBefore() override;
    void Refresh();
    void ShowRoute(int reachedStops, int stops);
    void OnBtnFinishClick();

    Link<Label> _chapterNumber, _chapterName;
    Link<Slider> _route;
    Link<CellList> _stops, _reachedStops, _tasks;
    Link<UiRect> _plane;
    Link<RewardCell> _reward;
    Link<RewardRow> _extra;
    Link<AdEventBtnCtrlBasic> _btnExtra;
    Link<Button> _btnFinish;
};

} // namespace AppLogic
