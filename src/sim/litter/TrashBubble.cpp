/*
 * Turns a tap on the bubble into a cleaning of its piece and shows what that paid.
 */
#include "sim/litter/TrashBubble.h"

#include "app/App.h"
#include "app/utility/FormatUtility.h"
#include "framework/audio/ClickSound.h"
#include "platform/ui/UiGroup.h"
#include "platform/ui/controls/Button.h"
#include "platform/ui/text/Label.h"
#include "sim/litter/SimInteractablePropManager.h"
#include "sim/litter/TrashObject.h"

namespace AppLogic {

void TrashBubble::Created()
{
    WorldUIElement::Created();
    OnClickWithSound(*_mainBtn, [this] { OnMainBtnPressd(); });
}

void TrashBubble::SetData(TrashObject& litter)
{
    _model = litter;
    // A bubble starts with its reward hidden, whatever it showed before.
    _cashCanvas->Alpha = 0;
}

void TrashBubble::OnMainBtnPressd()
{
    if (!_model || !_model->IsActive())
        return;
    // The callback runs within the call, before the sweep starts to close the bubble. If nothing
    // is paid, the reward stays hidden.
    App::Instance().SimInteractablePropManager().TryCleanTrash(*_model, [this](int64_t cash) {
        _cashText->SetText(FormatUtility::FormatMoney(cash));
        _cashCanvas->Alpha = 1;
    });
}

} // namespace AppLogic
