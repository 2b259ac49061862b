#pragma once

#include "app/Prelude.h"
#include "config/rows/Currency.h"
#include "config/rows/GameItems.h"
#include "platform/ui/controls/VirtualGrid.h"
#include "platform/ui/pictures/Picture.h"
#include "platform/ui/text/Label.h"

namespace AppLogic {

/// One entry of the rewards dialog: a game item, or without one an amount of a currency.
struct RewardItemModel {
    GameCurrencyNum Amount;
    OneOf<GameItem> Item;
    bool HasDuplicateRefund = false; // an aircraft that was owned already shows as its refund

    std::string ItemTypeName() const;
};

/// Base of the dialog's cells.
class RewardsDialogPageCell : public GridCell {
public:
    virtual void SetData(const RewardItemModel&) { }
};

/// A currency, cash by minutes of income, or an aircraft's refund.
class RewardsDialogPageCell_Currency final : public RewardsDialogPageCell {
public:
    Link<Picture> imgCurrencyIcon;
    Link<Label> textValue;

    template <class F> void Fields(F& f) { FIELDS(f, imgCurrencyIcon, textValue); }

    void SetData(const RewardItemModel& model) override;

private:
    void Show(const GameCurrencyNum& amount);
};

class RewardsDialogPageCell_Aircraft final : public RewardsDialogPageCell {
public:
    Link<Picture> imgQualityIcon, imgAircraftIcon, imgDuplicateRefundIcon;
    Link<SceneObject> imgNewMark;
    Link<Label> textName;

    template <class F> void Fields(F& f)
    {
        FIELDS(f, imgQualityIcon, imgAircraftIcon, imgNewMark, textName, imgDuplicateRefundIcon);
    }

    void SetData(const RewardItemModel& model) override;
};

class RewardsDialogPageCell_Assistant final : public RewardsDialogPageCell {
public:
    Link<Picture> ImgProfile;
    Link<Label> TextName;

    template <class F> void Fields(F& f) { FIELDS(f, ImgProfile, TextName); }

    void SetData(const RewardItemModel& model) override;
};

class RewardsDialogPageCell_BattlePass final : public RewardsDialogPageCell {
public:
    Link<Picture> ImgBattlePass;
    Link<Label> textValue;

    template <class F> void Fields(F& f) { FIELDS(f, ImgBattlePass, textValue); }

    void SetData(const RewardItemModel& model) override;
};

// The look of these is all in their templates
class RewardsDialogPageCell_GrowthFund final : public RewardsDialogPageCell { };
class RewardsDialogPageCell_NoAds final : public RewardsDialogPageCell { };
class RewardsDialogPageCell_SevenDaySignIn final : public RewardsDialogPageCell { };

} // namespace AppLogic
