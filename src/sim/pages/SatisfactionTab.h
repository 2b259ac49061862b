#pragma once

#include "platform/content/Asset.h"
#include "platform/core/Curve.h"
#include "platform/motion/Tween.h"
#include "platform/scene/Component.h"
#include "sim/pages/Widgets.h"

namespace AppLogic {

class DevZoneModel;

/// Satisfaction counts from a global rating on.
bool IsSatisfactionUnlocked();

/// One of the three tiers: what it pays while it holds, else how many of its conditions are met.
class SatisfactionCell final : public Component {
public:
    void SetData(bool isHighLight, float cashMultiple, int compliantCount, int requireCount);

    template <class F> void Fields(F& f)
    {
        f("_imgBGHighLight", _imgBGHighLight);
        f("_textMultiple", _textMultiple);
        f("_textRequire", _textRequire);
    }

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
        f("_imgBGLock", _imgBGLock);
        f("_imgPurchaseBGUnlock", _imgPurchaseBGUnlock);
        f("_imgPurchaseBGLock", _imgPurchaseBGLock);
        f("_imgIcon", _imgIcon);
        f("_objGreenLayer", _objGreenLayer);
        f("_objRedLayer", _objRedLayer);
        f("_objRequireLevel", _objRequireLevel);
        f("_textGreenCompliant", _textGreenCompliant);
        f("_textRedCompliant", _textRedCompliant);
        f("_textRequireLevel", _textRequireLevel);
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
        f("_objTabs", _objTabs);
        f("_btnNormal", _btnNormal);
        f("_btnSatisfaction", _btnSatisfaction);
        f("_imgBGHighLightNormal", _imgBGHighLightNormal);
        f("_imgBGHighLightSatisfaction", _imgBGHighLightSatisfaction);
        f("_objTopNormalLayer", _objTopNormalLayer);
        f("_objGridNormalLayer", _objGridNormalLayer);
        f("_objTopSatisfacsionLayer", _objTopSatisfacsionLayer);
        f("_objGridSatisfacsionLayer", _objGridSatisfacsionLayer);
        f("_satisfactionCell_Satisfied", _satisfied);
        f("_satisfactionCell_Passed", _passed);
        f("_satisfactionCell_Angry", _angry);
        f("_satisfactionViewRoot", _satisfactionViewRoot);
        f("ConditionCellTemplate", _conditionCellTemplate);
        f("_imgFaceIcon", _imgFaceIcon);
        f("_objSatisfactionTip", _objSatisfactionTip);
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
