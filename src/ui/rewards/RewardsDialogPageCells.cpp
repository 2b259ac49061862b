/*
 * Fills the cells of the rewards dialog, each class putting one `RewardItemModel` into the
 * pictures and labels of its template. The grid has picked the template by the kind of item
 * beforehand, so the aircraft and battle pass cells read their item without testing its kind. The
 * currency cell serves three kinds and tells them apart itself. Texts and sprites come from the
 * tables and configs at the time a cell is filled.
 */
#include "ui/rewards/RewardsDialogPageCells.h"

#include "app/App.h"
#include "app/utility/FormatUtility.h"
#include "app/utility/GameCurrencyUtility.h"
#include "app/utility/GameItemUtility.h"
#include "config/TableManager.h"
#include "config/rows/Aircraft.h"
#include "fleet/AircraftManager.h"
#include "framework/localization/UiUtility.h"
#include "platform/core/Log.h"
#include "platform/core/Text.h"
#include "platform/core/TypeName.h"
#include "platform/scene/SceneObject.h"
#include "platform/ui/pictures/Picture.h"
#include "platform/ui/text/Label.h"
#include "shop/ShopUIConfig.h"
#include "sim/SimManager.h"
#include "ui/rewards/RewardLook.h"

namespace AppLogic {

// Call it only for a model that holds an aircraft, since the result of `As` is used without a
// test.
static const AircraftInfo& AircraftOf(const RewardItemModel& model)
{
    return TableManager::Tables().TbAircraft.Get(model.Item->As<GameItemAircraft>()->AircraftId);
}

// A quality without a case of its own ends in the exception, so a new one needs its fragment added
// here.
static GameCurrencyType FragmentOf(AircraftQualityType quality)
{
    switch (quality) {
    case AircraftQualityType::Normal:
        return GameCurrencyType::AircraftFragmentNormal;
    case AircraftQualityType::Rare:
        return GameCurrencyType::AircraftFragmentRare;
    case AircraftQualityType::Epic:
        return GameCurrencyType::AircraftFragmentEpic;
    case AircraftQualityType::Legend:
        return GameCurrencyType::AircraftFragmentLegend;
    }
    throw std::out_of_range("No fragment belongs to the quality " + ToString(quality));
}

std::string RewardItemModel::ItemTypeName() const
{
    std::string name;
    // Needs a model with an item. The lambda receives it as its concrete class, and so gets the
    // name of that class and not of the base.
    WithMember(*Item, [&]<class Member>(const Member&) { name = TypeName<Member>(); });
    return name;
}

void RewardsDialogPageCell_Currency::SetData(const RewardItemModel& model)
{
    if (!model.Item) {
        Show(model.Amount);
    } else if (model.Item->Is<GameItemAircraft>()) {
        // The grid sends an aircraft to this cell only when it pays a refund; a new one has the
        // aircraft cell.
        if (const GameCurrencyNum* refund = GameItemUtility::RefundOf(AircraftOf(model).Id))
            Show(*refund);
    } else if (const auto* cash = model.Item->As<GameItemDynamicCash>()) {
        const int64_t amount = App::Instance().SimManager().EvaluateDynamicCashByRealTime(cash->RewardMinutes);
        Show({GameCurrencyType::Cash, amount});
        // Must follow `Show`, which writes the amount as a plain number; this replaces it with the
        // money format and keeps the icon.
        textValue->SetText(FormatUtility::FormatMoney(amount));
    } else {
        Log::Error(Fill("【通用奖励展示页面】 物品类型: {0} 无法在货币Cell中显示", model.ItemTypeName()));
    }
}

void RewardsDialogPageCell_Currency::Show(const GameCurrencyNum& amount)
{
    // The `Few` sprite serves for amounts of any size, unlike the piles that `RewardLook` picks.
    imgCurrencyIcon->SetSprite(amount.GetCurrencySprite(GameCurrencySpriteType::Few));
    textValue->SetText(FormatUtility::FormatNumber(static_cast<double>(amount.Num)));
}

void RewardsDialogPageCell_Aircraft::SetData(const RewardItemModel& model)
{
    const AircraftInfo& aircraft = AircraftOf(model);
    Sprite* qualityIcon = App::Instance().AircraftManager().GetQualityIcon(aircraft.QualityType);
    imgQualityIcon->SetSprite(qualityIcon);
    // Without an icon for the quality, the picture is hidden and not left empty.
    imgQualityIcon->Object().SetActive(qualityIcon != nullptr);
    imgAircraftIcon->SetSprite(GameAssetHelper::FindAsset<Sprite>(aircraft.DefaultAircraftImagePath));
    textName->SetText(UiUtility::GetText(aircraft.NameIdt));
    // Chosen by the aircraft's quality alone; the refund itself isn't looked up.
    imgDuplicateRefundIcon->SetSprite(GameCurrencyUtility::GetCurrencySprite(FragmentOf(aircraft.QualityType)));
    imgNewMark->SetActive(!model.HasDuplicateRefund);
}

void RewardsDialogPageCell_Assistant::SetData(const RewardItemModel& model)
{
    // Shares the look-up of `RewardLook`, so employees and the shop's assistants both work, and an
    // unknown id shows "..." with the picture hidden.
    const RewardLook look = RewardLook::Of(model.Item);
    ImgProfile->SetSprite(look.Icon);
    ImgProfile->Object().SetActive(look.Icon != nullptr);
    TextName->SetText(look.Value);
}

void RewardsDialogPageCell_BattlePass::SetData(const RewardItemModel& model)
{
    const auto& pass = *model.Item->As<GameItemBattlePass>();
    // Stays empty for a type other than 1 or 2, and the text then begins with the title of the
    // pass. Type 2 gives the luxurious grade, the title and "X1".
    std::string grade;
    if (pass.BattlePassType == 1)
        grade = UiUtility::GetText("SeasonPass_Reward_Title_Premium");
    else if (pass.BattlePassType == 2)
        grade = UiUtility::GetText("SeasonPass_Reward_Title_Luxurious");
    textValue->SetText(grade + UiUtility::GetText("SeasonPass_Icon_Title_Txt") + "X1");

    const auto* images = ShopUIConfig::Instance().BattlePassImageDict.Find(pass.SimLevelId);
    // The images are found by level first and then by type. A miss at either step leaves the
    // picture as it is and logs both keys.
    if (const AssetPathRef* image = images ? images->Find(pass.BattlePassType) : nullptr)
        ImgBattlePass->SetSprite(image->FindGameAsset<Sprite>());
    else
        Log::Error(
            Fill("无通行证图片数据，请检查  level:{0} BattlePassType:{1} ", pass.SimLevelId, pass.BattlePassType));
}

} // namespace AppLogic
