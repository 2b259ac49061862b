/*
 * Builds the two animation players from the configured types and hands out one cancel token per
 * flow.
 */
#include "ui/pages/UIObject.h"

#include "ui/pages/UIAnimControllers.h"

namespace Vornet {

using namespace Platform;

UIObject::UIObject() = default;
UIObject::~UIObject() = default;

void UIObject::Created()
{
    Component::Created();
    _inAnimController = MakeAnimController(OpenAnimType, *this);
    _outAnimController = MakeAnimController(CloseAnimType, *this);
}

Task<> UIObject::OpenAnim(CancelToken token)
{
    if (_inAnimController)
        co_await _inAnimController->PlayOpen(std::move(token));
}

Task<> UIObject::CloseAnim(CancelToken token)
{
    if (_outAnimController)
        co_await _outAnimController->PlayClose(std::move(token));
}

CancelToken UIObject::BeginFlow()
{
    // The new token is in place before the old one is cancelled. A cancelled closing returns
    // without clearing the flag, so that happens here.
    std::exchange(_pendingFlow, CancelToken()).Cancel();
    _isInFlow = false;
    return _pendingFlow;
}

} // namespace Vornet
