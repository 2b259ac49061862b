/*
 * Lets the player enter a new name, through a free button or a paid one depending on whether a
 * free change is left. Both lead to Rename, and each edit runs UpdateStates, which enables a
 * button just for an acceptable name and, for the paid one, enough money.
 */
#include "liveops/rank/ChangeNamePop.h"

#include "config/TableManager.h"
#include "config/rows/Leaderboard.h"
#include "framework/audio/AudioManager.h"
#include "framework/audio/ClickSound.h"
#include "platform/core/Text.h"
#include "platform/scene/SceneObject.h"
#include "sim/SimManager.h"

namespace AppLogic {

static bool IsValidName(std::string_view name)
{
    size_t units = 0;
    bool isBlank = true;
    while (!name.empty()) {
        const char32_t character = TakeCodePoint(name);
        // Length is counted in UTF-16 units, so a character above 0xFFFF counts as two. Two of
        // those make 4 and pass, while two plain letters make 2 and fail.
        units += character > 0xFFFF ? 2 : 1;
        // Stays true while nothing but spaces has been seen, including the no-break, ideographic
        // and other wide or narrow ones.
        isBlank &= character == U' ' || character == U'\u00A0' || character == U'\u3000'
            || (character >= U'\u2000' && character <= U'\u200A');
    }
    return units > 2 && !isBlank;
}

void ChangeNamePop::Created()
{
    NoticePage::Created();
    OnClickWithSound(*btnOk->Btn, [this] { Rename(); });
    OnClickWithSound(*btnFree, [this] { Rename(); });
    inputField->Changed.Add([this](const std::string&) { UpdateStates(); });
}

void ChangeNamePop::OnOpenBefore()
{
    NoticePage::OnOpenBefore();
    const bool isFree = SimManager::Instance().IsCanFreeChangeName();
    btnFree->Object().SetActive(isFree);
    btnOk->Object().SetActive(!isFree);
    btnOk->Show(TableManager::Tables().TbRankConfig->RenameConsumption);
    inputField->SetText("");
    UpdateStates();
}

void ChangeNamePop::UpdateStates()
{
    const bool isValid = IsValidName(inputField->Text());
    btnFree->SetInteractable(isValid);
    btnOk->Btn->SetInteractable(isValid && SimManager::Instance().IsChangeCostEnough());
}

void ChangeNamePop::Rename()
{
    // A refused change leaves the popup open with the buttons brought up to date.
    if (!SimManager::Instance().ChangePlayerName(inputField->Text(), /*isCountNum=*/true))
        return UpdateStates();
    btnFree->SetInteractable(false); // a second tap while it closes would rename again
    btnOk->Btn->SetInteractable(false);
    AudioManager::PlaySound(AudioClipName::CloseUI);
    CloseSelf();
}

} // namespace AppLogic
