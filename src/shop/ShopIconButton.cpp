/*
 * Copies the button template under a parent, gives it the icon found at a path and ties the click,
 * with its sound, to the caller's function. The template must carry both a ShopIconButton and a
 * Button, as neither is checked.
 */
#include "shop/ShopIconButton.h"

#include "framework/assets/GameAssetHelper.h"
#include "framework/audio/ClickSound.h"
#include "platform/host/Host.h"
#include "platform/scene/SceneObject.h"
#include "platform/scene/Scenes.h"
#include "platform/scene/Template.h"
#include "platform/ui/controls/Button.h"
#include "platform/ui/pictures/Picture.h"

namespace AppLogic {

SceneObject& ShopIconButton::Create(
    Template& look, SceneObject& parent, std::string_view iconPath, std::function<void()> onClick)
{
    SceneObject& button = Host::Current().Scenes().Copy(look, &parent);
    button.Get<ShopIconButton>()->Icon->SetSprite(GameAssetHelper::FindAsset<Sprite>(iconPath));
    OnClickWithSound(*button.Get<Button>(), std::move(onClick));
    return button;
}

} // namespace AppLogic
