#pragma once

#include "framework/audio/AudioClipName.h"
#include "ui/pages/UIObject.h"
#include "ui/pages/UIPageId.h"

#include <vector>

namespace Platform {
class UiGroup;
}

namespace Vornet {

/// Base of every screen. One instance of each id lives for the whole run; closing only hides it.
class UIPage : public UIObject {
public:
    std::vector<AudioClipName> VFXPlayedWhenOpen;
    bool IsPlayCloseSound = false;
    std::string LayerName = "PopUp"; // one of the layers of `UIConfig`

    template <class F> void Fields(F& f)
    {
        UIObject::Fields(f);
        FIELDS(f, VFXPlayedWhenOpen, IsPlayCloseSound, LayerName);
    }

    UIPageId ID() const { return _id; }
    bool IsModal() const { return _isModal; }
    Platform::UiGroup& CanvasGroup() const;

    /// Runs once, after `Created`.
    virtual void InitPage(UIPageId id) { _id = id; }

    /// True passes the back key on to the page below, false consumes it.
    virtual bool OnMobileNativeBackEvent() = 0;

protected:
    void OnOpenBefore() override;
    void OnCloseBefore() override;

    /// Closes this page with its animation, unless it is closed or closing already.
    void CloseSelf();

private:
    friend class UIManager;

    UIPageId _id{};
    bool _isModal = false;
};

/// The open flow has run up to its animation.
struct PageOpenEvent {
    UIPage* Page = nullptr;
};

/// The close flow has ended.
struct PageCloseEvent {
    UIPage* Page = nullptr;
};

} // namespace Vornet
