#pragma once

#include "app/Prelude.h"
#include "platform/content/Asset.h"
#include "platform/core/Curve.h"
#include "platform/motion/Tween.h"
#include "platform/scene/Component.h"
#include "platform/scene/SceneObject.h"
#include "platform/scene/Template.h"
#include "platform/ui/controls/Button.h"
#include "platform/ui/pictures/Picture.h"
#include "platform/ui/pictures/Sprite.h"
#include "platform/ui/text/Label.h"

namespace AppLogic {

class DevZoneModel;

/// Satisfaction counts from a global rating on.
bool IsSatisfactionUnlocked();

/// One of the three tiers: what it pays while it holds, else how many of its conditions are met.
class SatisfactionCell final : public Component {
public:
    void SetData(bool isHighLight, float cashMultiple, int compliantCount, int requireCount);

    template <class F> void Fields(F& f) { FIELDS(f, _imgBGHighLight, _textMultiple, _textRequire); }

private:
    Link<SceneObject> _imgBGHighLight;
    Link<Label> _textMultiple, _textRequire;
};

/// One condition: so many facilities of a type at a level.
class SatisfactionFacilityCell final : public Component {
public:
    /// Leaves it without a count.
    void SetBaseData(Sprite* icon, bool isUnlock, bool isPurchase);
    void SetData(int compliantCount, int requireCount, int requireLevel);

    template <class F> void Fields(F& f)
    {
        FIELDS(f, _imgBGLock, _imgPurchaseBGUnlock, _imgPurchaseBGLock, _imgIcon, _objGreenLayer, _objRedLayer,
            _objRequireLevel, _textGreenCompliant, _textRedCompliant, _textRequireLevel);
    }

private:
    Link<SceneObject> _imgBGLock, _imgPurchaseBGUnlock, _imgPurchaseBGLock;
    Link<Picture> _imgIcon;
    Link<SceneObject> _objGreenLayer, _objRedLayer, _objRequireLevel;
    Link<Label> _textGreenCompliant, _textRedCompliant, _textRequireLevel;
};

/// The operate page's second tab, offered for zones whose level has conditions. Its fields are the page's own.
class SatisfactionTab {
public:
    void WireTabs();
    void OnBtnNormalClick() const { ChooseTab(/*isSatisfaction=*/false); }
    void Show(const DevZoneModel& zone);

    template <class F> void Fields(F& f)
    {
        FIELDS(f, _objTabs, _btnNormal, _btnSatisfaction, _imgBGHighLightNormal, _imgBGHighLightSatisfaction,
            _objTopNormalLayer, _objGridNormalLayer, _objTopSatisfacsionLayer, _objGridSatisfacsionLayer);
        f("_satisfactionCell_Satisfied", _satisfied);
        f("_satisfactionCell_Passed", _passed);
        f("_satisfactionCell_Angry", _angry);
        FIELDS(f, _satisfactionViewRoot);
        f("ConditionCellTemplate", _conditionCellTemplate);
        FIELDS(f, _imgFaceIcon, _objSatisfactionTip);
        f("satisfactionTipCurve", _tipCurve);
    }

private:
    void ChooseTab(bool isSatisfaction) const;
    void ShowFace(const DevZoneModel& zone);
    void ShowTiers(const DevZoneModel& zone) const;
    void ShowConditions(const DevZoneModel& zone) const;
    SatisfactionFacilityCell& ConditionCell(size_t index) const;

    Link<SceneObject> _objTabs;
    Link<Button> _btnNormal, _btnSatisfaction;
    Link<SceneObject> _imgBGHighLightNormal, _objTopNormalLayer, _objGridNormalLayer;
    Link<SceneObject> _imgBGHighLightSatisfaction, _objTopSatisfacsionLayer, _objGridSatisfacsionLayer;
    Link<SatisfactionCell> _satisfied, _passed, _angry;
    Link<SceneObject> _satisfactionViewRoot;
    AssetLink<Template> _conditionCellTemplate;
    Link<Picture> _imgFaceIcon;
    Link<SceneObject> _objSatisfactionTip;
    Curve _tipCurve;
    TweenSlot _tipPop;
};

} // namespace AppLogic
