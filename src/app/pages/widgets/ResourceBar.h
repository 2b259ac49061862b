#pragma once

#include "app/Prelude.h"
#include "config/enums/CurrencyEnums.h"
#include "framework/messages/Listening.h"
#include "platform/scene/Component.h"
#include "platform/ui/controls/Button.h"
#include "platform/ui/pictures/Picture.h"
#include "ui/widgets/NumberRoller.h"

namespace AppLogic {

/// The counter of one currency. It counts when a change is announced, which for a reward is when its first icon lands.
class ResourceBar final : public Listening<Component> {
public:
    GameCurrencyType gameCurrencyType{};

    template <class F> void Fields(F& f)
    {
        FIELDS(f, gameCurrencyType);
        f("imgCurrencyIcon", _imgCurrencyIcon);
        f("numberRoller", _numberRoller);
        f("addBtn", _addBtn);
    }

    void SetAddButton(bool isShow);

protected:
    void Created() override;
    void Enabled() override;

private:
    void ShowBalance(bool showEffect);
    void OnAddBtnPressed() const;

    OptionalLink<Picture> _imgCurrencyIcon;
    Link<NumberRoller> _numberRoller;
    OptionalLink<Button> _addBtn;
};

} // namespace AppLogic
