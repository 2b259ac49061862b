/*
 * Runs the screens as stacks of pages inside sorted layers. Opening puts a page on its layer's
 * stack, works out again who takes input, runs the early hooks and leaves the rest to a task,
 * which gives the page its input once the animation is over. Closing takes the page off the stack
 * at once and hides it when its animation ends. Both start with `BeginFlow`, whose token tells a
 * waiting task that a newer flow has taken over its page. `Init` comes before everything else,
 * because it makes the layers that the other methods search.
 */
#include "ui/pages/UIManager.h"

#include "framework/localization/UiUtility.h"
#include "framework/messages/MessageSystem.h"
#include "platform/core/Log.h"
#include "platform/core/RunState.h"
#include "platform/core/Text.h"
#include "platform/graphics/Camera.h"
#include "platform/host/Host.h"
#include "platform/host/Input.h"
#include "platform/scene/Layers.h"
#include "platform/scene/Scenes.h"
#include "platform/tasks/Running.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/UiGroup.h"
#include "ui/pages/UIConfig.h"
#include "ui/pages/UIPreloadManager.h"

#include <algorithm>

namespace Vornet {

using namespace Platform;

UIManager& UIManager::Instance()
{
    UIManager* instance = RunState<Ref<UIManager>>().Get();
    if (!instance)
        throw std::logic_error("The page manager is used before its Init");
    return *instance;
}

void UIManager::Init(Canvas& rootCanvas, Canvas& worldUICanvas, Camera* uiCamera, UIPreloadManager& uiPreloader)
{
    RunState<Ref<UIManager>>() = this;
    _rootCanvas = rootCanvas;
    _worldUICanvas = worldUICanvas;
    _uiCamera = uiCamera;
    _uiPreloader = &uiPreloader;
    // Last, because the layers are made below `_rootCanvas`. A second call would add them all
    // again.
    GenerateLayers();
}

void UIManager::GenerateLayers()
{
    for (const UILayerConfig& config : UIConfig::Instance().LayerSetting) {
        SceneObject& object = Host::Current().Scenes().Make(config.LayerName + " Layer", &_rootCanvas->Object());
        object.SetLayer(Layers::UI);
        UiUtility::SetAndStretchToParentSize(object.Add<UiRect>(), _rootCanvas->OwnRect());
        object.Add<Canvas>().Order = config.SortingOrder;
        // Keeps the stack sorted from bottom to top whatever the order in the config: 0, 200, 100
        // ends as 0, 100, 200. Equal orders stay as configured.
        _layerStack.insert(std::ranges::upper_bound(_layerStack, config.SortingOrder, {}, &UILayer::LayerBase),
            {config.LayerName, config.SortingOrder, object.Add<UiGroup>()});
    }
}

void UIManager::Tick()
{
    if (!Host::Current().Input().WentDown(Key::Back))
        return;

    std::vector<UIPage*> pages; // a copy, since an answer may close its page
    for (const UILayer& layer : _layerStack)
        pages.insert(pages.end(), layer.PageStack.begin(), layer.PageStack.end());
    // The list runs from the lowest layer up, so its last entry is the topmost page. The first
    // page to answer false ends the walk.
    while (!pages.empty() && pages.back()->OnMobileNativeBackEvent())
        pages.pop_back();
}

UIPage& UIManager::OpenPage(UIPageId id, bool needAnim, bool isModal, const PageAction& onInit)
{
    UIPage* cached = _uiPreloader->TryGetPage(id);
    UIPage& page = cached ? *cached : _uiPreloader->HandlePreloadNotFinish(id);
    // Only an open page can be refused. One that is still closing has left its stack, so it is
    // taken over: `BeginFlow` cancels its closing.
    if (IsPageOpen(id))
        RefuseIfInFlow(page);
    // Looked up before anything changes, so that an unknown layer name throws while a pending flow
    // still runs on.
    UILayer& layer = LayerOf(page);

    const CancelToken token = page.BeginFlow();
    page.Object().SetParent(&layer.LayerCanvasGroup->Object(), Keep::Local);
    page._isModal = isModal;
    PutOnTop(layer, page);
    page.CanvasGroup().TakesInput = false;

    // While this is set, an attempt by `onInit` or `OnOpenBefore` to open or close this same page
    // throws.
    page._isInFlow = true;
    try {
        page.Object().SetActive(true);
        if (onInit)
            onInit(page);
        page.OnOpenBefore();
    } catch (...) {
        // Otherwise a throwing hook would leave the page refusing every later open or close by id.
        page._isInFlow = false;
        throw;
    }
    page._isInFlow = false;

    StartFor(page, FinishOpening(page, needAnim, token));
    MessageSystem::Send(PageOpenEvent{&page});
    return page;
}

Task<> UIManager::FinishOpening(UIObject& element, bool needAnim, CancelToken token)
{
    if (needAnim)
        co_await element.OpenAnim(token);
    // A newer flow may have begun during the animation. It owns the element now, so neither the
    // input nor the hook may be touched here.
    if (token.IsCancelled())
        co_return;
    if (const auto* page = dynamic_cast<UIPage*>(&element))
        page->CanvasGroup().TakesInput = true;
    element.OnOpenAfter();
}

bool UIManager::TryOpenPage(UIPageId id, bool needAnim, bool isModal, const PageAction& onInit)
{
    if (IsPageOpen(id))
        return false;
    OpenPage(id, needAnim, isModal, onInit);
    return true;
}

void UIManager::ClosePage(UIPageId id, bool needAnim)
{
    if (!TryClosePage(id, needAnim))
        Log::Warning(Fill("关闭页面失败,找不到已打开的ID为{0}的页面", id));
}

bool UIManager::TryClosePage(UIPageId id, bool needAnim)
{
    UIPage* page = GetPage(id);
    if (page)
        ClosePage(*page, needAnim);
    return page != nullptr;
}

void UIManager::ClosePage(UIPage& page, bool needAnim)
{
    RefuseIfInFlow(page);
    // Leaves a page alone that isn't on a stack, so `TakeOffStack` can rely on finding one that
    // isn't empty.
    if (GetPage(page.ID()) != &page)
        return;

    const CancelToken token = page.BeginFlow();
    // Stays set through the animation, until `FinishClosing` or the `BeginFlow` of a new opening
    // clears it.
    page._isInFlow = true;
    // Comes before the hook, so that in `OnCloseBefore` the page no longer counts as open and may
    // be opened again.
    TakeOffStack(LayerOf(page), page);
    page.CanvasGroup().TakesInput = false;
    Guarded("OnCloseBefore", [&] { page.OnCloseBefore(); });
    if (!token.IsCancelled()) // the hook may have opened the page again
        StartFor(page, FinishClosing(page, needAnim, token));
}

Task<> UIManager::FinishClosing(UIPage& page, bool needAnim, CancelToken token)
{
    if (needAnim)
        co_await page.CloseAnim(token);
    if (token.IsCancelled())
        co_return;
    // The flag and the object are settled before the hook, so that `OnCloseAfter` can open the
    // page again without having it hidden afterwards.
    page._isInFlow = false;
    page.Object().SetActive(false);
    page.OnCloseAfter();
    MessageSystem::Send(PageCloseEvent{&page});
}

void UIManager::MovePageToLayerTop(UIPageId id)
{
    if (UIPage* page = GetPage(id)) {
        RefuseIfInFlow(*page);
        PutOnTop(LayerOf(*page), *page);
    }
}

void UIManager::RefuseIfInFlow(const UIPage& page)
{
    if (page._isInFlow) {
        throw std::logic_error(Fill("页面 [{0}] 正在打开或关闭流程中，此时不可被打断。"
                                    "可能在OnOpenBefore或OnCloseBefore中进行了页面开关操作,"
                                    "请考虑使用OnOpenAfter或OnCloseAfter。",
            page.ID()));
    }
}

void UIManager::PutOnTop(UILayer& layer, UIPage& page)
{
    // A page that is opened anew or moved up is still on the stack, and must not stand there
    // twice.
    std::erase(layer.PageStack, &page);
    SetLayerModal(layer, page.IsModal());
    if (page.IsModal()) {
        for (const UIPage* below : layer.PageStack)
            below->CanvasGroup().TakesInput = false;
    }
    layer.PageStack.push_back(&page);

    // Numbers the pages upwards from the layer's own order: with a base of 100, three pages get
    // 101, 102 and 103. Layers therefore need gaps wider than their number of open pages.
    int order = layer.LayerBase;
    for (const UIPage* stacked : layer.PageStack)
        stacked->Object().GetOrAdd<Canvas>().Order = ++order;
}

void UIManager::TakeOffStack(UILayer& layer, UIPage& page)
{
    const bool wasTop = layer.PageStack.back() == &page;
    std::erase(layer.PageStack, &page);
    if (!wasTop)
        return;

    SetLayerModal(layer, !layer.PageStack.empty() && layer.PageStack.back()->IsModal());
    bool isBelowModal = false;
    // From the top down, pages take input up to and including the first modal one. With A, modal B
    // and C stacked, closing C gives input to B but not to A.
    for (auto stacked = layer.PageStack.rbegin(); stacked != layer.PageStack.rend(); ++stacked) {
        (*stacked)->CanvasGroup().TakesInput = !isBelowModal;
        isBelowModal |= (*stacked)->IsModal();
    }
}

void UIManager::SetLayerModal(UILayer& layer, bool isModal)
{
    layer.IsModal = isModal;
    // The same rule between whole layers: if the middle one of three is modal, it and the top one
    // take input, the bottom one doesn't.
    bool isBelowModal = false;
    for (auto stacked = _layerStack.rbegin(); stacked != _layerStack.rend(); ++stacked) {
        stacked->LayerCanvasGroup->TakesInput = !isBelowModal;
        isBelowModal |= stacked->IsModal;
    }
}

UIPage* UIManager::GetPage(UIPageId id) const
{
    for (const UILayer& layer : _layerStack) {
        if (const auto found = std::ranges::find(layer.PageStack, id, &UIPage::ID); found != layer.PageStack.end())
            return *found;
    }
    return nullptr;
}

UIManager::UILayer& UIManager::LayerOf(const UIPage& page)
{
    const auto found = std::ranges::find(_layerStack, page.LayerName, &UILayer::LayerName);
    if (found == _layerStack.end())
        throw std::runtime_error(Fill("The page {0} names the unknown layer \"{1}\"", page.ID(), page.LayerName));
    return *found;
}

SceneObject* UIManager::GetLayerTransform(std::string_view layerName) const
{
    const auto found = std::ranges::find(_layerStack, layerName, &UILayer::LayerName);
    return found == _layerStack.end() ? nullptr : &found->LayerCanvasGroup->Object();
}

void UIManager::ShowHideRoot()
{
    UiGroup& group = _rootCanvas->Object().GetOrAdd<UiGroup>();
    // Any visible value goes to 0 first, so 0.5 becomes 0 and then 1. The pages stay active
    // meanwhile.
    group.Alpha = group.Alpha == 0 ? 1 : 0;
}

} // namespace Vornet
