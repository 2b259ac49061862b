#include "fleet/ui/AircraftStarUpPage.h"

#include "app/App.h"
#include "fleet/AircraftManager.h"
#include "framework/audio/AudioManager.h"
#include "liveops/rank/RankManager.h"
#include "platform/core/Text.h"
#include "platform/tasks/Waits.h"
#include "records/RecordTransaction.h"
#include "ui/pages/UIManager.h"

#include <algorithm>

namespace AppLogic {

void AircraftStarUpPage::Created()
{
    NoticePage::Created();
    rankUpBtn->OnClick([this] { OnRankUpBtnClick(); });
}

void AircraftStarUpPage::OnOpenBefore()
{
    NoticePage::OnOpenBefore();
    _closing.Stop();
}

void AircraftStarUpPage::Init(AircraftModel& aircraft)
{
    _aircraftModel = &aircraft;
    SetData();
}

void AircraftStarUpPage::SetData()
{
    const AircraftModel& aircraft = *_aircraftModel;
    const bool isMaxRank = aircraft.IsMaxRank();
    currStars->SetRank(aircraft.Rank);
    nextStars->SetRank(aircraft.Rank + 1);
    const PerEquipment<int>& nextLimit = isMaxRank ? aircraft.RankLimit : aircraft.NextRankLimit;
    for (size_t index = 0; index < nextLimit.Values.size(); ++index) {
        currAttributeValueTexts.at(index)->SetText(Fill("LV.{0}", aircraft.RankLimit.Values[index]));
        nextAttributeValueTexts.at(index)->SetText(Fill("LV.{0}", nextLimit.Values[index]));
    }

    costInfoPanel->Object().SetActive(!isMaxRank);
    if (!isMaxRank)
        costInfoPanel->Show(*aircraft.NextRankCosts);
    rankUpBtn->SetInteractable(!isMaxRank);
    greyScaleEffectRankUpBtn->Factor = AircraftManager::CanRankUpAircraft(aircraft) ? 0 : 1;
}

void AircraftStarUpPage::OnRankUpBtnClick()
{
    const bool isStreak = _streak.GoesOn();
    if (!AircraftManager::CanRankUpAircraft(*_aircraftModel)) {
        if (!isStreak)
            JumpToSourceOfShortage(*_aircraftModel->NextRankCosts);
        return;
    }

    RecordTransaction transaction(ETransactionName::AircraftUpgrade, /*isEssential=*/true); // with its points
    if (App::Instance().AircraftManager().RankUpAircraft(*_aircraftModel, /*needCost=*/true)) {
        AudioManager::PlaySound(AudioClipName::AircraftRankUp);
        PlayStarUpAnim();
        App::Instance().RankManager().OnRankUpAircraft(*rankUpBtn, *_aircraftModel);
    }
    SetData();
    if (_aircraftModel->IsMaxRank())
        _closing = StartFor(*this, CloseAfterLastStar());
}

void AircraftStarUpPage::PlayStarUpAnim()
{
    const Motion pop{.Seconds = 0.45f, .Shape = &popCurve};
    const int gained = std::clamp(_aircraftModel->Rank, 1, static_cast<int>(nextStars->Stars.size())) - 1;
    for (const Link<AircraftRankStars>& row : {currStars, nextStars})
        Scale(*row->Stars.at(static_cast<size_t>(gained)), 1.0f, 1.7f, pop);
    for (const Link<Label>& cap : currAttributeValueTexts)
        Scale(cap->Object(), 1.0f, 1.3f, pop);
}

Task<> AircraftStarUpPage::CloseAfterLastStar()
{
    co_await Seconds(0.5f);
    if (UIManager::Instance().IsPageOpen(ID()))
        OnMobileNativeBackEvent();
}

} // namespace AppLogic
