#pragma once

#include "ui/pages/UIObject.h"

namespace Vornet {

/// Plays the open or close animation of a page or bubble. However it ends, also by the token, it leaves the element
/// in its open pose, ready for the next opening.
class IUIAnimController {
public:
    virtual ~IUIAnimController() = default;

    virtual Platform::Task<> PlayOpen(Platform::CancelToken token) = 0;
    virtual Platform::Task<> PlayClose(Platform::CancelToken token) = 0;
};

/// None for a kind that plays nothing.
std::unique_ptr<IUIAnimController> MakeAnimController(UIAnimControllType type, UIObject& targetUI);

} // namespace Vornet
