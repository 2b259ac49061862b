#pragma once

#include "ui/messages/GameMessageUi.h"

namespace AppLogic {

/// A short bar on the main page that tells of the hour's tips or of a flight's earnings.
class BulletBar final : public GameMessageUi {
public:
    Link<SceneObject> Tip_MainUi, Aircraft_MainUi;
    Link<Label> Tip_DescriptionText, Tip_PropertyValueText;
    Link<Label> Aircraft_IndexText, Aircraft_DescriptionText, Aircraft_PropertyValueText;
    Link<Picture> Tip_PropertyIcon, Aircraft_PropertyIcon;

    template <class F> void Fields(F& f)
    {
        FIELDS(f, Tip_MainUi, Tip_DescriptionText, Tip_PropertyIcon, Tip_PropertyValueText, Aircraft_MainUi,
            Aircraft_IndexText, Aircraft_DescriptionText, Aircraft_PropertyIcon, Aircraft_PropertyValueText);
    }

    void SetTip(int value);
    void SetAircraftAction(int terminalNumber, int value, std::string aircraftNameIdt);

protected:
    float GetMessageExistTime() const override;
    void ShowMessage() override;

private:
    struct Flight {
        int TerminalNumber;
        std::string AircraftNameIdt;
    };

    int _value = 0;
    std::optional<Flight> _flight; // none: a tip
};

/// The bars on its direct children, in their order.
class BulletBarList final : public Component {
public:
    const std::vector<Link<BulletBar>>& BulletBars() const { return _bulletBars; }

protected:
    void Created() override;

private:
    std::vector<Link<BulletBar>> _bulletBars;
};

} // namespace AppLogic
