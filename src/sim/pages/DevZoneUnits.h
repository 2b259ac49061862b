#pragma once

#include "app/Prelude.h"
#include "platform/core/Curve.h"
#include "platform/motion/Tween.h"
#include "platform/scene/SceneObject.h"
#include "platform/ui/controls/Slider.h"
#include "platform/ui/pictures/Picture.h"
#include "platform/ui/pictures/UiParticles.h"
#include "platform/ui/text/Label.h"
#include "sim/pages/DevZoneCells.h"

#include <vector>

// The parts of the operate page that only show something. Their fields are the page's own.
namespace AppLogic {

class DevZoneModel;
class SimObjectModel;

/// How many of all its levels the zone has, and how near it is to its next star.
class ZoneProgressUnit {
public:
    void Show(const DevZoneModel& zone);
    void RefreshRattingRatio(float ratio); // 0 to 1; its text pulses
    void Celebrate() const;

    template <class F> void Fields(F& f)
    {
        f("ImgProgressFill", _levelsFill);
        f("TextProgressStr", _levelsText);
        f("_imgRattingBGFull", _ratingFill);
        f("_textRattingRatio", _ratingText);
        f("curveRatingTextAnim", _pulseCurve);
        FIELDS(f, _ratingCaption, _fxGlint);
        f("_fxRingRxplo", _fxRing);
    }

private:
    Link<Picture> _levelsFill, _ratingFill;
    Link<Label> _levelsText, _ratingText, _ratingCaption;
    Link<UiParticles> _fxGlint, _fxRing;
    Curve _pulseCurve;
    TweenSlot _pulse;
};

/// The figures of the whole zone; for a terminal, its flight as well.
class ZoneFiguresUnit {
public:
    void Show(const DevZoneModel& zone) const;

    template <class F> void Fields(F& f)
    {
        f("RectNormalPropertyUnitStyle", _normalStyle);
        f("DevZonePropertyCells", _cells);
        f("RectTerminalPropertyUnitStyle", _terminalStyle);
        f("flightInfoText", _flightInfo);
        f("TextAircraftTicketPrice", _ticketPrice);
        f("TextAircraftPassengerCapacity", _passengers);
        f("TextTotalIncomeValue", _totalIncome);
        f("TextProperty1Name", _terminalFigures[0].Name);
        f("TextProperty1Value", _terminalFigures[0].Value);
        f("ImgProperty1Icon", _terminalFigures[0].Icon);
        f("TextProperty2Name", _terminalFigures[1].Name);
        f("TextProperty2Value", _terminalFigures[1].Value);
        f("ImgProperty2Icon", _terminalFigures[1].Icon);
    }

private:
    struct TerminalFigure {
        Link<Label> Name, Value;
        Link<Picture> Icon;
    };

    void ShowCells(const DevZoneModel& zone) const;
    void ShowFlight(int terminalId) const;
    void ShowTerminalFigures(const DevZoneModel& zone) const;

    Link<SceneObject> _normalStyle, _terminalStyle;
    std::vector<Link<SimZonePropertyCell>> _cells;
    Link<Label> _flightInfo, _ticketPrice, _passengers, _totalIncome;
    TerminalFigure _terminalFigures[2];
};

/// Name, picture and figures of the zone or facility that is selected.
class SelectedTargetUnit {
public:
    void Show(const SimObjectModel& model) const;

    template <class F> void Fields(F& f)
    {
        f("TextSelectedTargetName", _name);
        f("TextSelectedTargetDesc", _description);
        f("ImgSelectedTargetIcon", _icon);
        f("ImgSelectedTargetBgNormal", _bgNormal);
        f("ImgSelectedTargetBgSpecial", _bgSpecial);
        f("SelectedTargetPropertyCells", _cells);
        f("transPartitionLine", _dividers);
    }

private:
    Link<Label> _name, _description;
    Link<Picture> _icon;
    Link<SceneObject> _bgNormal, _bgSpecial;
    std::vector<Link<SimObjectPropertyCell>> _cells;
    std::vector<Link<SceneObject>> _dividers; // each follows the cell of its index
};

/// The task of the quest line that concerns this zone, if there is one.
class ChapterTaskUnit {
public:
    void Show(const DevZoneModel& zone) const;

    template <class F> void Fields(F& f)
    {
        f("ChapterTaskInfoPanel", _panel);
        f("ChapterTaskInfoText", _description);
        f("chapterTaskProgressSlider", _slider);
        f("chapterTaskProgressText", _progress);
    }

private:
    Link<SceneObject> _panel;
    Link<Label> _description, _progress;
    Link<Slider> _slider;
};

} // namespace AppLogic
