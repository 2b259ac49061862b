#pragma once

#include "app/Prelude.h"
#include "platform/ui/UiRect.h"
#include "ui/pages/UIPage.h"

namespace Platform {
struct Motion;
} // namespace Platform

namespace AppLogic {

/// Moves each cloud between its three markers. The four lists go index by index.
class CloudMoveAnimationController final : public Component {
public:
    using Rects = std::vector<Link<UiRect>>;

    Rects rectCloudList, rectCloudStartList, rectCloudMiddleList, rectCloudEndList;

    template <class F> void Fields(F& f)
    {
        FIELDS(f, rectCloudList, rectCloudStartList, rectCloudMiddleList, rectCloudEndList);
    }

    Task<> PlayCloudMoveIn();
    Task<> PlayCloudMoveOut();
    void MoveIn(); // the same, for a caller who doesn't wait
    void MoveOut();

private:
    Task<> MoveClouds(const Rects& from, const Rects& to, Motion motion);
};

/// A curtain of clouds, behind which the world changes.
class CloudLoadPage final : public UIPage {
public:
    Link<CloudMoveAnimationController> cloudAnimController;

    template <class F> void Fields(F& f)
    {
        UIPage::Fields(f);
        FIELDS(f, cloudAnimController);
    }

    Task<> WaitUntilCloudIn();
    Task<> WaitUntilCloudOut(); // and closes the page

    bool OnMobileNativeBackEvent() override { return false; }
};

} // namespace AppLogic
