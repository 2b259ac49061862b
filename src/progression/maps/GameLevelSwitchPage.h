#pragma once

#include "app/Prelude.h"
#include "platform/scene/Template.h"
#include "progression/maps/GameLevelManager.h"
#include "ui/pages/UIPage.h"

namespace Platform {
class Button;
class Label;
class Picture;
} // namespace Platform

namespace AppLogic {

/// One airport of the list: what it still asks for or how far its chapters are, and the way there.
class GameLevelCell final : public Component {
public:
    template <class F> void Fields(F& f) { FIELDS(f, _image, _name, _status, _btnGo, _btnClaim); }

    void Show(GameLevelModel model);

private:
    void Created() override;
    std::string Status() const;

    Link<Picture> _image;
    Link<Label> _name, _status;
    Link<Button> _btnGo, _btnClaim;
    GameLevelModel _model;
};

/// The list of airports.
class GameLevelSwitchPage final : public UIPage {
public:
    template <class F> void Fields(F& f)
    {
        UIPage::Fields(f);
        FIELDS(f, BtnClose, BtnBgClose, Body, _cellTemplate);
    }

    bool OnMobileNativeBackEvent() override;

private:
    void Created() override;
    void OnOpenBefore() override;

    Link<Button> BtnClose, BtnBgClose;
    Link<SceneObject> Body;
    AssetLink<Template> _cellTemplate;
    std::vector<Link<GameLevelCell>> _cells;
};

} // namespace AppLogic
