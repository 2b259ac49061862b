#include "sim/pages/DevZoneCells.h"

#include "framework/assets/GameAssetHelper.h"
#include "platform/scene/SceneObject.h"
#include "platform/ui/GreyEffect.h"
#include "platform/ui/controls/Button.h"
#include "platform/ui/pictures/Picture.h"
#include "platform/ui/text/Label.h"
#include "sim/pages/ColourOfBytes.h"
#include "sim/pages/DevZoneOperatePage.h"
#include "sim/zones/DevZoneModel.h"
#include "sim/zones/FacilityModel.h"

namespace AppLogic {

namespace {

constexpr Colour BetterColour = ColourOfBytes(10, 164, 24);
constexpr Colour WorseColour = ColourOfBytes(202, 18, 5);

} // namespace

Sprite* FindIcon(const std::string& path)
{
    return GameAssetHelper::FindAsset<Sprite>(path);
}

bool IsSpecialFacility(const SimObjectModel& model)
{
    const auto* facility = dynamic_cast<const FacilityModel*>(&model);
    return facility && facility->IsSpecial();
}

void SimObjectCell::Created()
{
    GridCell::Created();
    BtnClick->OnClick([this] { OnBtnClick(); });
}

void SimObjectCell::SetData(DevZoneOperatePage& page, const SimObjectModel& model, bool isSelected)
{
    _fatherPage = page;
    UpdateBgAndIcon(model);
    UpdateLevelUnit(model);
    ImgSelected->SetActive(isSelected);
}

void SimObjectCell::UpdateBgAndIcon(const SimObjectModel& model)
{
    const bool isSpecial = IsSpecialFacility(model);
    RectBgNormalUnlock->SetActive(!isSpecial && model.IsBuilt());
    RectBgNormalLock->SetActive(!isSpecial && !model.IsBuilt());
    RectBgSpecialUnlock->SetActive(isSpecial && model.IsBuilt());
    RectBgSpecialLock->SetActive(isSpecial && !model.IsBuilt());

    ImgIcon->SetSprite(FindIcon(model.IconPath()));
    UnbuiltGrey->Factor = model.Level() > 0 ? 0 : 1;
}

void SimObjectCell::UpdateLevelUnit(const SimObjectModel& model)
{
    const bool isUnlocked = model.MeetNextLevelUnlockCondition();
    const bool canGrow = model.IsBuilt() && !model.IsMaxLevel();
    RectLevelUnitMax->SetActive(model.IsMaxLevel());
    RectLevelUnitReady->Object().SetActive(canGrow && isUnlocked);
    RectLevelUnitNotReady->SetActive(canGrow && !isUnlocked);
    RectLevelUnitAdd->Object().SetActive(!model.IsBuilt() && isUnlocked);
    ImgGeryMask->SetActive(!model.IsBuilt() && !isUnlocked);

    const std::string level = std::to_string(model.Level());
    TextLevelStrReady->SetText(level);
    TextLevelStrNotReady->SetText(level);

    const bool isAffordable = model.CheckUpgradeConsume() && model.CheckUpgradeCost();
    RectLevelUnitReady->Factor = RectLevelUnitAdd->Factor = isAffordable ? 0 : 1;
}

void SimObjectCell::OnBtnClick()
{
    if (!_fatherPage)
        return;
    _pulse = Scale(ImgIcon->Object(), 1, 1.15f, {.Seconds = 0.8f, .Shape = &CurveSelectAnim, .Unscaled = true});
    _fatherPage->OnCellClick(Index());
}

void SimObjectPropertyCell::SetData(const PropertyDisplayData& data)
{
    ImgPropertyIcon->SetSprite(data.PropertyIcon);
    TextPropertyValue->SetText(data.PropertyCurrentValueStr);
    TextNextLvDiffValue->Object().SetActive(false);
}

void SimObjectPropertyCell::SetData(const SelfPropertyDisplayData& data)
{
    ImgPropertyIcon->SetSprite(data.PropertyIcon);
    TextPropertyValue->SetText(data.IsSpecialDisplay ? data.SpecialDisplayStr : data.PropertyCurrentValueStr);
    TextNextLvDiffValue->Object().SetActive(!data.IsSpecialDisplay && data.NextLvDiffType != NextLevelChange::None);
    TextNextLvDiffValue->SetText(data.PropertyNextLvDiffStr);
    TextNextLvDiffValue->SetColour(data.NextLvDiffType == NextLevelChange::Better ? BetterColour : WorseColour);
}

void SimZonePropertyCell::SetData(const EntireZonePropertyDisplayData& data, SatisfactionType satisfaction)
{
    TextPropertyName->SetText(data.PropertyName);
    TextPropertyValue->SetText(data.PropertyCurrentValueStr);
    ImgPropertyIcon->SetSprite(data.PropertyIcon);

    const bool isCash = data.PropertyType == DevZoneUiPropertyType::TotalSettlementAmount
        || data.PropertyType == DevZoneUiPropertyType::Tip;
    const bool followsSatisfaction = isCash && IsSatisfactionUnlocked();
    ImgUpArrow->SetActive(followsSatisfaction && satisfaction == SatisfactionType::Satisfied);
    ImgDownArrow->SetActive(followsSatisfaction && satisfaction == SatisfactionType::Angry);
}

} // namespace AppLogic
