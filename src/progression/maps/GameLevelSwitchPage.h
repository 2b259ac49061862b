#pragma once

#include "framework/messages/Listening.h"
#include "platform/ui/controls/Slider.h"
#include "platform/ui/pictures/Picture.h"
#include "platform/ui/text/Label.h"
#include "progression/maps/GameLevelManager.h"
#include "ui/pages/NoticePage.h"
#include "ui/pieces/CellList.h"

namespace AppLogic {

/// One of the two things that a locked airport asks for.
class GameLevelNeed final : public Component {
public:
    template <class F> void Fields(F& f) { FIELDS(f, _have, _need, _met); }

    void Show(int have, int need);

private:
    Link<Label> _have, _need;
    Link<SceneObject> _met;
};

/// One airport of the list: what it still asks for or how far its chapters are, and the way there.
class GameLevelCell final : public Component {
public:
    template <class F> void Fields(F& f)
    {
        FIELDS(f, _airport, _placeholder, _image, _here, _lock, _name, _description, _needs, _stars, _aircraft);
        FIELDS(f, _chapters, _chapterCount, _chapterBar, _prize, _prizeIcon, _prizeValue, _claimed, _btnGo, _btnClaim);
    }

    void Show(GameLevelModel model);

private:
    void Created() override;
    void ShowChapters(const GameLevelMapData& map);

    Link<SceneObject> _airport, _placeholder, _here, _lock, _needs, _chapters, _prize, _claimed;
    Link<Picture> _image, _prizeIcon;
    Link<Label> _name, _description, _chapterCount, _prizeValue;
    Link<GameLevelNeed> _stars, _aircraft;
    Link<Slider> _chapterBar;
    Link<Button> _btnGo, _btnClaim;
    GameLevelModel _model;
};

/// The list of airports.
class GameLevelSwitchPage final : public Listening<StatePage> {
public:
    template <class F> void Fields(F& f)
    {
        StatePage::Fields(f);
        FIELDS(f, _airports);
    }

private:
    void Enabled() override;
    void OnOpenBefore() override;
    void Refresh();

    Link<CellList> _airports;
};

} // namespace AppLogic
