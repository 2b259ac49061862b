/*
 * Turns ids into templates and makes the pages from them. The page manager asks `TryGetPage` first
 * and calls `HandlePreloadNotFinish` only when that gives null, since the latter makes a new copy
 * at each call.
 */
#include "ui/pages/UIPreloadManager.h"

#include "framework/assets/GameAssetHelper.h"
#include "platform/core/Log.h"
#include "platform/core/Text.h"
#include "platform/host/Host.h"
#include "platform/scene/Scenes.h"
#include "platform/scene/Template.h"
#include "platform/ui/Canvas.h"
#include "ui/pages/UIPage.h"

namespace Vornet {

using namespace Platform;

static const Template* FindTemplate(const std::string& address, const std::string& idName)
{
    // A failed search becomes a log line and null here, so that callers need to check only for
    // null.
    try {
        return GameAssetHelper::FindAsset<Template>(address);
    } catch (const std::exception& error) {
        Log::Error(Fill("LightWeight UIManager 加载UI资源失败: 失败资源ID {0}，错误信息 {1}", idName, error.what()));
        return nullptr;
    }
}

const Template* GameAssetsLoader::LoadUIObjectSync(UIPageId id)
{
    return FindTemplate(GetUIPageResAddress(id), ToString(id));
}

const Template* GameAssetsLoader::LoadUIObjectSync(WorldUIId id)
{
    return FindTemplate(GetWorldUIResAddress(id), ToString(id));
}

void UIPreloadManager::Init(Canvas& uiCacheCanvas)
{
    _uiCacheCanvas = uiCacheCanvas;
}

UIPage* UIPreloadManager::TryGetPage(UIPageId id) const
{
    const Link<UIPage>* page = _pageInstanceCache.Find(id);
    return page ? page->Get() : nullptr;
}

UIPage& UIPreloadManager::HandlePreloadNotFinish(UIPageId id)
{
    const Template* original = GameAssetsLoader::LoadUIObjectSync(id);
    if (!original)
        throw std::runtime_error(Fill("The page {0} has no template", id));

    SceneObject& object = Host::Current().Scenes().Copy(*original, &_uiCacheCanvas->Object());
    UIPage* page = object.Get<UIPage>();
    if (!page) {
        // The copy is already in the scene, so it has to go before the throw.
        object.Destroy();
        throw std::runtime_error(Fill("加载出的ID为{0}的页面预制上找不到UIPage类脚本,请见检查UI资源配置是否正确", id));
    }
    page->InitPage(id);
    // Stored only after `InitPage`, so a page whose setup throws is not handed out later.
    _pageInstanceCache[id] = page;
    return *page;
}

} // namespace Vornet
