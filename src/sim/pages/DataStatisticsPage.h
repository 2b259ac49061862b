#pragma once

#include "app/Prelude.h"
#include "framework/config/ConfigBase.h"
#include "framework/messages/Listening.h"
#include "platform/scene/SceneObject.h"
#include "platform/scene/Template.h"
#include "platform/ui/UiRect.h"
#include "platform/ui/controls/Button.h"
#include "platform/ui/pictures/Picture.h"
#include "platform/ui/text/Label.h"
#include "ui/pages/UIPage.h"

namespace AppLogic {

/// Reference figures for the developer's statistics panel.
struct DataStatisticsConfig final : GameConfig<DataStatisticsConfig> {
    int64_t PassengerMax = 0, CheckinMax = 0, SecurityMax = 0, AirlineMax = 0;

    template <class F> void Fields(F& f) { FIELDS(f, PassengerMax, CheckinMax, SecurityMax, AirlineMax); }
};

/// A day at the airport: what it earns, and where on their way the passengers are held up.
class DataStatisticsPage final : public Listening<UIPage> {
public:
    void RefreshView();

    bool OnMobileNativeBackEvent() override;

    template <class F> void Fields(F& f)
    {
        UIPage::Fields(f);
        FIELDS(f, _maskBtn, _exitBtn);
        f("_IncomeTipsBtn", _incomeTipsBtn);
        FIELDS(f, _passengerTipsBtn, _totalIncomeNumText, _flightIncomeNumText);
        f("_stateIncomeNumText", _tipIncomeNumText);
        f("_commercialIncomeNumText", _tradeIncomeNumText);
        f("_passengerNumText", _passengers.Count);
        f("_passengerBars", _passengers.Bars);
        f("_checkinNumText", _checkIn.Count);
        f("_checkinBars", _checkIn.Bars);
        f("_securityNumText", _security.Count);
        f("_securityBars", _security.Bars);
        f("_airlineNumText", _airline.Count);
        f("_airlineBars", _airline.Bars);
    }

protected:
    void Created() override;
    void Enabled() override;
    void OnOpenBefore() override;

private:
    struct FlowRow {
        Link<Label> Count;
        std::vector<Link<Picture>> Bars; // for a low, a high and a middle share

        void Show(int64_t value, int64_t greatest) const;
    };

    void ShowIncome();
    void ShowFlow();

    Link<Button> _maskBtn, _exitBtn, _incomeTipsBtn, _passengerTipsBtn;
    Link<Label> _totalIncomeNumText, _flightIncomeNumText, _tipIncomeNumText, _tradeIncomeNumText;
    FlowRow _passengers, _checkIn, _security, _airline;
};

/// A few sentences of explanation, for any page.
class DataStatisticsPopTipsPage final : public UIPage {
public:
    void SetData(const std::vector<std::string>& idts);

    bool OnMobileNativeBackEvent() override;

    template <class F> void Fields(F& f)
    {
        UIPage::Fields(f);
        FIELDS(f, _exitBtn, _bgExitBtn, _mainRect, _transTipsTextGroup);
        f("RowTemplate", _rowTemplate);
    }

protected:
    void Created() override;

private:
    Link<Button> _exitBtn, _bgExitBtn;
    Link<UiRect> _mainRect;
    Link<SceneObject> _transTipsTextGroup;
    AssetLink<Template> _rowTemplate;
};

} // namespace AppLogic
