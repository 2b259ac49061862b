#include "sim/pages/SatisfactionTab.h"

#include "app/App.h"
#include "app/account/AccountManager.h"
#include "framework/audio/AudioManager.h"
#include "platform/core/Text.h"
#include "platform/host/Host.h"
#include "platform/scene/Scenes.h"
#include "platform/scene/Template.h"
#include "platform/ui/controls/Button.h"
#include "platform/ui/pictures/Picture.h"
#include "platform/ui/text/Label.h"
#include "sim/SimConfig.h"
#include "sim/pages/ColourOfBytes.h"
#include "sim/pages/DevZoneCells.h"
#include "sim/zones/DevZoneModel.h"
#include "sim/zones/FacilityModel.h"

#include <algorithm>
#include <cmath>

namespace AppLogic {

namespace {

struct Face {
    const char* Picture;
    Colour Tint;
};

Face FaceOf(SatisfactionType tier)
{
    if (tier == SatisfactionType::Satisfied)
        return {"pictures/pages/face-happy", ColourOfBytes(243, 192, 52)};
    if (tier == SatisfactionType::Passed)
        return {"pictures/pages/face-neutral", ColourOfBytes(147, 184, 253)};
    return {"pictures/pages/face-angry", ColourOfBytes(234, 71, 45)};
}

/// The first facility of the type gives the looks; any of them can unlock the cell.
void ShowFacilityType(SatisfactionFacilityCell& cell, const DevZoneModel& zone, FacilityType type)
{
    const FacilityModel* first = nullptr;
    bool isUnlock = false;
    for (FacilityModel* facility : zone.FacilityModelList()) {
        if (facility->Info().Type != type)
            continue;
        first = first ? first : facility;
        isUnlock = isUnlock || facility->Level() > 0 || facility->CheckAndUpdateNextLvUnlockCondition();
    }
    cell.SetBaseData(FindIcon(first ? first->IconPath() : zone.IconPath()), isUnlock, first && first->IsSpecial());
}

} // namespace

bool IsSatisfactionUnlocked()
{
    return App::Instance().AccountManager().GlobalRating() >= SimConfig::Instance().SatisfactionUnlockLevel;
}

void SatisfactionCell::SetData(bool isHighLight, float cashMultiple, int compliantCount, int requireCount)
{
    _imgBGHighLight->SetActive(isHighLight);
    _textMultiple->Object().SetActive(isHighLight);
    _textMultiple->SetText(Fill("x{0}%", std::round(cashMultiple * 1000) / 10));
    _textRequire->Object().SetActive(!isHighLight);
    _textRequire->SetText(Fill("{0}/{1}", compliantCount, requireCount));
}

void SatisfactionFacilityCell::SetBaseData(Sprite* icon, bool isUnlock, bool isPurchase)
{
    _imgIcon->SetSprite(icon);
    _imgBGLock->SetActive(!isUnlock);
    _imgPurchaseBGUnlock->SetActive(isPurchase);
    _imgPurchaseBGLock->SetActive(isPurchase && !isUnlock);
    for (const Link<SceneObject>& count : {_objGreenLayer, _objRedLayer, _objRequireLevel})
        count->SetActive(false);
}

void SatisfactionFacilityCell::SetData(int compliantCount, int requireCount, int requireLevel)
{
    _objGreenLayer->SetActive(compliantCount >= requireCount);
    _objRedLayer->SetActive(compliantCount < requireCount);
    for (const Link<Label>& count : {_textGreenCompliant, _textRedCompliant})
        count->SetText(Fill("{0}/{1}", compliantCount, requireCount));
    _objRequireLevel->SetActive(true);
    _textRequireLevel->SetText(std::to_string(requireLevel));
}

void SatisfactionTab::WireTabs()
{
    _btnNormal->OnClick([this] { ChooseTab(/*isSatisfaction=*/false); });
    _btnSatisfaction->OnClick([this] { ChooseTab(/*isSatisfaction=*/true); });
}

void SatisfactionTab::ChooseTab(bool isSatisfaction) const
{
    AudioManager::PlaySound(AudioClipName::ClickUI);
    for (const auto& part : {_imgBGHighLightNormal, _objTopNormalLayer, _objGridNormalLayer})
        part->SetActive(!isSatisfaction);
    for (const auto& part : {_imgBGHighLightSatisfaction, _objTopSatisfacsionLayer, _objGridSatisfacsionLayer})
        part->SetActive(isSatisfaction);
}

void SatisfactionTab::Show(const DevZoneModel& zone)
{
    _objTabs->SetActive(IsSatisfactionUnlocked() && zone.IsNeedSatisfaction());
    if (IsSatisfactionUnlocked())
        ShowFace(zone);
    for (SceneObject* cell : _satisfactionViewRoot->Children())
        cell->SetActive(false);
    if (zone.CurrentLevelInfo()) {
        ShowTiers(zone);
        ShowConditions(zone);
    }
}

void SatisfactionTab::ShowFace(const DevZoneModel& zone)
{
    const Face face = FaceOf(zone.CurrentSatisfaction());
    _imgFaceIcon->SetSprite(FindIcon(face.Picture));
    _imgFaceIcon->SetColour(face.Tint);
    _tipPop.Stop();
    _objSatisfactionTip->SetLocalScale(Vec3(0));
    if (zone.CurrentSatisfaction() == SatisfactionType::Angry) {
        _tipPop = Scale(*_objSatisfactionTip, 0, 1,
            {.Seconds = 2, .Shape = &_tipCurve, .Unscaled = true, .Rounds = Motion::Endless, .Rest = 5});
    }
}

void SatisfactionTab::ShowTiers(const DevZoneModel& zone) const
{
    const SimConfig& config = SimConfig::Instance();
    const DevZoneLevelInfo& level = *zone.CurrentLevelInfo();
    const SatisfactionType tier = zone.CurrentSatisfaction();
    _satisfied->SetData(tier == SatisfactionType::Satisfied, config.CashMultiple_Satisfied,
        zone.Satisfaction_SatisfiedCount(), static_cast<int>(level.SatisfactoryConditions.size()));
    _passed->SetData(tier == SatisfactionType::Passed, config.CashMultiple_Passed, zone.Satisfaction_PassCount(),
        static_cast<int>(level.PassingConditions.size()));
    _angry->SetData(tier == SatisfactionType::Angry, config.CashMultiple_Angry, 1, 1);

    // The tier that holds stands in the middle
    const bool isSatisfied = tier == SatisfactionType::Satisfied;
    const auto& current = isSatisfied ? _satisfied : tier == SatisfactionType::Passed ? _passed : _angry;
    (isSatisfied ? _passed : _satisfied)->Object().SetSiblingIndex(0);
    current->Object().SetSiblingIndex(1);
}

void SatisfactionTab::ShowConditions(const DevZoneModel& zone) const
{
    const DevZoneLevelInfo& level = *zone.CurrentLevelInfo();
    // An angry zone shows what it needs to pass
    const auto& goals =
        zone.CurrentSatisfaction() == SatisfactionType::Angry ? level.PassingConditions : level.SatisfactoryConditions;

    for (size_t i = 0; i < level.SatisfactoryConditions.size(); ++i) {
        const FacilityType type = level.SatisfactoryConditions[i].TargetFacilityType;
        SatisfactionFacilityCell& cell = ConditionCell(i);
        cell.Object().SetActive(true);
        ShowFacilityType(cell, zone, type);

        const auto goal = std::ranges::find(goals, type, &SatisfactionlevelInfo::TargetFacilityType);
        if (goal != goals.end())
            cell.SetData(zone.GetTargetSatisfactionCompliantCount(*goal), goal->TargetCount, goal->TargetLevel);
    }
}

SatisfactionFacilityCell& SatisfactionTab::ConditionCell(size_t index) const
{
    while (_satisfactionViewRoot->Children().size() <= index)
        Host::Current().Scenes().Copy(*_conditionCellTemplate, _satisfactionViewRoot.Get());
    return *_satisfactionViewRoot->Children()[index]->Get<SatisfactionFacilityCell>();
}

} // namespace AppLogic
