#include "platform/ui/ToolkitTypes.h"

#include "platform/content/Types.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/Gradient.h"
#include "platform/ui/GreyEffect.h"
#include "platform/ui/Layout.h"
#include "platform/ui/Mask.h"
#include "platform/ui/UiGroup.h"
#include "platform/ui/controls/Button.h"
#include "platform/ui/controls/Dropdown.h"
#include "platform/ui/controls/Slider.h"
#include "platform/ui/controls/TextInput.h"
#include "platform/ui/controls/Toggle.h"
#include "platform/ui/controls/VirtualGrid.h"
#include "platform/ui/pictures/Picture.h"
#include "platform/ui/pictures/UiParticles.h"
#include "platform/ui/text/Label.h"

namespace Platform {

void RegisterToolkitTypes(Types& types)
{
    types.Add<UiRect, Canvas, UiGroup, Mask, GreyEffect, Gradient>();
    types.Add<UiRow, UiColumn, LayoutElement, SizeFitter>();
    types.Add<Sprite, Picture, UiParticles, Font, Label>();
    types.Add<Button, Toggle, Dropdown, Slider, TextInput, ScrollView, VirtualGrid, GridCell, SecondTapGuard,
        MomentGuard>();
}

} // namespace Platform
