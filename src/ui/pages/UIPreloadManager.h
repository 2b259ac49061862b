#pragma once

#include "platform/core/OrderedMap.h"
#include "platform/core/Ref.h"
#include "platform/ui/Canvas.h"
#include "ui/pages/UIPage.h"
#include "ui/pages/UIPageId.h"

namespace Platform {
class Template;
} // namespace Platform

namespace Vornet {

/// Finds the templates of pages and bubbles in the open packages.
class GameAssetsLoader {
public:
    static std::string GetUIPageResAddress(UIPageId id) { return "UIPages_" + Platform::ToString(id); }
    static std::string GetWorldUIResAddress(WorldUIId id) { return "WorldUI_" + Platform::ToString(id); }

    /// None, and a line in the log, when the template can't be had.
    static const Platform::Template* LoadUIObjectSync(UIPageId id);
    static const Platform::Template* LoadUIObjectSync(WorldUIId id);
};

/// Makes each page when it is first asked for, and keeps it.
class UIPreloadManager {
public:
    void Init(Platform::Canvas& uiCacheCanvas);

    UIPage* TryGetPage(UIPageId id) const;

    /// Loads and makes the page. Throws when its template is missing or carries no page.
    UIPage& HandlePreloadNotFinish(UIPageId id);

private:
    Platform::Link<Platform::Canvas> _uiCacheCanvas;
    Platform::OrderedMap<UIPageId, Platform::Link<UIPage>> _pageInstanceCache;
};

} // namespace Vornet
