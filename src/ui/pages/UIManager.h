#pragma once

#include "platform/core/Math.h"
#include "platform/core/OrderedMap.h"
#include "ui/pages/UIPage.h"

#include <functional>

namespace Platform {
class Camera;
class Canvas;
class Template;
} // namespace Platform

namespace Vornet {

class UIPreloadManager;
class WorldUIElement;

/// Opens and closes every page and bubble: keeps pages in sorted layers, says which of them take input, runs their
/// hooks and animations, and walks the back key down from the top.
class UIManager : public Platform::Referable {
public:
    using PageAction = std::function<void(UIPage&)>;

    /// Throws before `Init`.
    static UIManager& Instance();

    void Init(Platform::Canvas& rootCanvas, Platform::Canvas& worldUICanvas, Platform::Camera* uiCamera,
        UIPreloadManager& uiPreloader);
    void Tick();

    /// Opens the page, or opens it anew on top of its layer. `onInit` runs before `OnOpenBefore`.
    UIPage& OpenPage(UIPageId id, bool needAnim = true, bool isModal = false, const PageAction& onInit = {});
    /// Only when it isn't open; tells whether it opened it.
    bool TryOpenPage(UIPageId id, bool needAnim = true, bool isModal = false, const PageAction& onInit = {});

    void ClosePage(UIPageId id, bool needAnim = true); // warns when it isn't open
    void ClosePage(UIPage& page, bool needAnim = true);
    bool TryClosePage(UIPageId id, bool needAnim = true); // tells whether it was open

    void MovePageToLayerTop(UIPageId id); // without hooks, animation or message

    /// A page that is closing no longer counts as open.
    bool IsPageOpen(UIPageId id) const { return GetPage(id) != nullptr; }
    UIPage* GetPage(UIPageId id) const;
    template <class Page> Page* GetPage(UIPageId id) const { return dynamic_cast<Page*>(GetPage(id)); }

    Platform::SceneObject* GetLayerTransform(std::string_view layerName) const;
    Platform::Canvas& RootCanvas() const { return *_rootCanvas; }
    Platform::Camera* UICamera() const { return _uiCamera.Get(); }
    void ShowHideRoot();

    /// A bubble over `showTransform`, which it follows or not. Throws when the id has no template.
    WorldUIElement& OpenWorldUI(WorldUIId id, Platform::SceneObject& showTransform, bool needAnim = true,
        bool needFollowTransform = false, Platform::Vec3 offset = Platform::Vec3(0));
    /// Closing one that is closing already only cuts its animation short, if `needAnim` is false.
    void CloseWorldUI(WorldUIElement& whichOne, bool needAnim = true);

private:
    struct UILayer {
        std::string LayerName;
        int LayerBase = 0;
        Platform::Link<Platform::UiGroup> LayerCanvasGroup;
        std::vector<UIPage*> PageStack; // the open pages, bottom first
        bool IsModal = false; // that of the page which last came to its top
    };

    void GenerateLayers();
    UILayer& LayerOf(const UIPage& page);
    void SetLayerModal(UILayer& layer, bool isModal);
    void PutOnTop(UILayer& layer, UIPage& page);
    void TakeOffStack(UILayer& layer, UIPage& page);
    static void RefuseIfInFlow(const UIPage& page);

    static Platform::Task<> FinishOpening(UIObject& element, bool needAnim, Platform::CancelToken token);
    static Platform::Task<> FinishClosing(UIPage& page, bool needAnim, Platform::CancelToken token);
    static Platform::Task<> FinishClosing(WorldUIElement& bubble, bool needAnim, Platform::CancelToken token);

    Platform::Link<Platform::Canvas> _rootCanvas, _worldUICanvas;
    Platform::Link<Platform::Camera> _uiCamera;
    UIPreloadManager* _uiPreloader = nullptr;
    std::vector<UILayer> _layerStack; // bottom first
    Platform::OrderedMap<WorldUIId, Platform::Link<const Platform::Template>> _worldUITemplates;
};

} // namespace Vornet
