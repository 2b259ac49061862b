#pragma once

#include "app/Prelude.h"
#include "platform/ui/controls/Button.h"
#include "platform/ui/text/Label.h"
#include "ui/pages/UIPage.h"

#include <functional>

namespace AppLogic {

/// A pop-up with a text and one or two buttons. Open it, then call `SetData`; an action runs once at most.
class CommonPopPage final : public UIPage {
public:
    Link<Button> Button1, Button2;
    Link<Label> Description, Text1, Text2;

    template <class F> void Fields(F& f)
    {
        UIPage::Fields(f);
        FIELDS(f, Button1, Button2, Description, Text1, Text2);
    }

    void SetData(std::string_view desc, std::string_view btn1Text, std::function<void()> action = {});
    void SetData(std::string_view desc, std::string_view btn1Text, std::string_view btn2Text,
        std::function<void()> action1, std::function<void()> action2);

    bool OnMobileNativeBackEvent() override;

protected:
    void Created() override;

private:
    void Close1() { CloseWith(_closeAction); }
    void Close2() { CloseWith(_confirmAction); }
    void CloseWith(std::function<void()>& action);

    std::function<void()> _closeAction, _confirmAction;
};

} // namespace AppLogic
