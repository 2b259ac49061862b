#pragma once

#include "app/Prelude.h"
#include "platform/core/Curve.h"
#include "platform/scene/SceneObject.h"
#include "platform/ui/GreyEffect.h"
#include "platform/ui/controls/Button.h"
#include "platform/ui/controls/VirtualGrid.h"
#include "platform/ui/pictures/Picture.h"
#include "platform/ui/pictures/Sprite.h"
#include "platform/ui/text/Label.h"
#include "sim/zones/PropertyDisplayData.h"

namespace AppLogic {

class DevZoneOperatePage;
class SimObjectModel;
enum class SatisfactionType : int;

/// The icon at an address that a table row names.
Sprite* FindIcon(const std::string& path);

/// A facility whose levels all cost diamonds stands on a ground of its own.
bool IsSpecialFacility(const SimObjectModel& model);

/// The zone itself or one of its facilities, in the grid of the operate page.
class SimObjectCell final : public GridCell {
public:
    Link<SceneObject> RectBgNormalUnlock, RectBgNormalLock, RectBgSpecialUnlock, RectBgSpecialLock;
    Link<Picture> ImgIcon;
    Link<GreyEffect> UnbuiltGrey; // the icon's
    Link<GreyEffect> RectLevelUnitReady, RectLevelUnitAdd; // grey while power or money is short
    Link<SceneObject> RectLevelUnitNotReady, RectLevelUnitMax;
    Link<Label> TextLevelStrReady, TextLevelStrNotReady;
    Link<SceneObject> ImgSelected, ImgGeryMask;
    Link<Button> BtnClick;
    Curve CurveSelectAnim;

    template <class F> void Fields(F& f)
    {
        FIELDS(f, RectBgNormalUnlock, RectBgNormalLock, RectBgSpecialUnlock, RectBgSpecialLock, ImgIcon, UnbuiltGrey,
            RectLevelUnitReady, RectLevelUnitAdd, RectLevelUnitNotReady, RectLevelUnitMax, TextLevelStrReady,
            TextLevelStrNotReady, ImgSelected, ImgGeryMask, BtnClick, CurveSelectAnim);
    }

    void SetData(DevZoneOperatePage& page, const SimObjectModel& model, bool isSelected);

protected:
    void Created() override;

private:
    void UpdateBgAndIcon(const SimObjectModel& model);
    void UpdateLevelUnit(const SimObjectModel& model);
    void OnBtnClick();

    Ref<DevZoneOperatePage> _fatherPage;
    TweenSlot _pulse;
};

/// One figure of what is selected, and what the next level makes of it.
class SimObjectPropertyCell final : public Component {
public:
    Link<Picture> ImgPropertyIcon;
    Link<Label> TextPropertyValue, TextNextLvDiffValue;

    template <class F> void Fields(F& f) { FIELDS(f, ImgPropertyIcon, TextPropertyValue, TextNextLvDiffValue); }

    void SetData(const PropertyDisplayData& data); // without a difference
    void SetData(const SelfPropertyDisplayData& data);
};

/// One figure of the whole zone, with an arrow where satisfaction raises or lowers it.
class SimZonePropertyCell final : public Component {
public:
    Link<Label> TextPropertyName, TextPropertyValue;
    Link<Picture> ImgPropertyIcon;
    Link<SceneObject> ImgUpArrow, ImgDownArrow;

    template <class F> void Fields(F& f)
    {
        FIELDS(f, TextPropertyName, TextPropertyValue, ImgPropertyIcon, ImgUpArrow, ImgDownArrow);
    }

    void SetData(const EntireZonePropertyDisplayData& data, SatisfactionType satisfaction);
};

} // namespace AppLogic
