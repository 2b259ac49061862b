#pragma once

#include "framework/messages/Listening.h"
#include "gacha/ui/GachaWidgets.h"
#include "ui/hints/UIHintViews.h"
#include "ui/pages/NoticePage.h"

namespace AppLogic {

/// Opens one box once: for a wrench, free, by video or for diamonds.
class AdEventBtnGachaPageAdDrawV2 final : public GachaAdDrawButton {
public:
    Link<PriceButton> price;

    template <class F> void Fields(F& f)
    {
        GachaAdDrawButton::Fields(f);
        FIELDS(f, price);
    }

    void UpdateBtnStyle() override;
};

/// One box on the page.
class GachaItemV2 final : public Component {
public:
    template <class F> void Fields(F& f) { FIELDS(f, _boxID, btnAd, btnCurrencyPurchase, firstTenGachaText); }

    int BoxId() const { return _boxID; }
    void UpdateUI();

private:
    void Created() override;

    int _boxID = 0;
    Link<AdEventBtnGachaPageAdDrawV2> btnAd;
    Link<GachaPriceButton> btnCurrencyPurchase;
    Link<Label> firstTenGachaText;
};

/// The boxes, and the score that opens one more.
class GachaPageV2 final : public Listening<StatePage> {
public:
    template <class F> void Fields(F& f)
    {
        StatePage::Fields(f);
        FIELDS(f, Items, BtnKeyPack, BtnScore, BtnHelp, ScoreFill, ScoreText, ScoreDot, ScoreBubble);
    }

    void UpdateUI();

private:
    void Created() override;
    void Enabled() override;
    void OnOpenBefore() override;
    void Leave() override;
    void OnScoreBtnPressed();

    std::vector<Link<GachaItemV2>> Items;
    Link<Button> BtnKeyPack, BtnScore, BtnHelp;
    Link<Picture> ScoreFill;
    Link<Label> ScoreText;
    Link<SceneObject> ScoreDot;
    Link<UIHintBubble> ScoreBubble;
};

/// The odds of each box at the player's rating.
class GachaPopTipsPage final : public NoticePage {
public:
    template <class F> void Fields(F& f)
    {
        NoticePage::Fields(f);
        FIELDS(f, _boxIDList, _boxRowList);
    }

    const std::vector<int>& BoxIds() const { return _boxIDList; }
    size_t RowCount() const { return _boxRowList.size(); }
    void SetShowText(bool onlyShowRare); // only the first box

private:
    void OnOpenBefore() override;

    std::vector<int> _boxIDList;
    std::vector<Link<SceneObject>> _boxRowList; // each with a label "Detail"
};

} // namespace AppLogic
