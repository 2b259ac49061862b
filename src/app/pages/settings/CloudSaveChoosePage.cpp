/*
 * Lets the player choose between the save on the device and the one in the cloud. Opening sums up
 * both for display and decides whether there is a choice to make at all; if not, the page closes
 * itself once open. Choosing the cloud reports the choice at once, while choosing the device first
 * writes a fresh save, uploads its text and then reports. _isWaiting blocks both buttons during
 * that write.
 */
#include "app/pages/settings/CloudSaveChoosePage.h"

#include "app/App.h"
#include "app/SaveMessages.h"
#include "app/account/AccountManager.h"
#include "app/sdk/SdkAppManager.h"
#include "app/utility/FormatUtility.h"
#include "framework/audio/AudioManager.h"
#include "framework/localization/UiUtility.h"
#include "platform/core/Log.h"
#include "platform/host/Clock.h"
#include "platform/tasks/Running.h"
#include "platform/ui/controls/Button.h"
#include "platform/ui/text/Label.h"
#include "records/ETransactionName.h"
#include "records/GameRecord.h"
#include "records/RecordManager.h"
#include "records/codec/RecordCodec.h"

namespace AppLogic {

namespace {

struct SaveSummary {
    int GlobalRating = 0;
    int64_t Diamonds = 0;
};

/// None when the cloud slot holds nothing that this build can read.
std::optional<SaveSummary> SummaryOfCloudSave()
{
    const CloudStorageJsonInfo* slot = SdkAppManager::RemoteStorage();
    if (!slot)
        return std::nullopt;
    try {
        const std::unique_ptr<GameRecord> record = DecodeGameRecord(BytesOfSaveText(slot->s0));
        if (!record)
            return std::nullopt;
        const auto& balances = record->AccountSystemRecord.AccountCurrencyRecord.Int64CurrencyRecord;
        const auto diamonds = balances.find(static_cast<int>(GameCurrencyType::Diamond));
        // A record without a diamond entry counts as 0 diamonds and is still a readable save.
        return SaveSummary{record->AccountSystemRecord.GlobalRating, diamonds == balances.end() ? 0 : diamonds->second};
    } catch (const RecordFormatError& error) {
        Log::Warning(std::string("The cloud save can't be read: ") + error.what());
        return std::nullopt;
    }
}

void Show(const SaveSummary& save, Label& rank, Label& diamonds)
{
    rank.SetText(std::to_string(save.GlobalRating));
    diamonds.SetText(FormatUtility::FormatDiamond(save.Diamonds));
}

Task<> UntilOrOutOfPatience(bool (*condition)())
{
    constexpr float PatienceSeconds = 10;
    // The condition is tested before the first wait, so one that already holds costs no frame.
    // Unscaled time keeps the limit real when game time is slowed or stopped. The caller isn't
    // told whether the condition was met or time ran out.
    for (float waited = 0; !condition() && waited < PatienceSeconds; waited += FrameTime().Unscaled)
        co_await NextFrame();
}

} // namespace

void CloudSaveChoosePage::Created()
{
    UIPage::Created();
    _currentSaveBtn->OnClick([this] { OnCurrentSaveBtnPressed(); });
    _cloudSaveBtn->OnClick([this] { OnCloudSaveBtnPressed(); });
}

void CloudSaveChoosePage::OnOpenBefore()
{
    UIPage::OnOpenBefore();
    const AccountManager& account = App::Instance().AccountManager();
    const SaveSummary local{account.GlobalRating(), account.GetCurrency(GameCurrencyType::Diamond)};
    const std::optional<SaveSummary> cloud = SummaryOfCloudSave();

    Show(local, *_rankTextLocal, *_diamondTextLocal);
    // With no readable cloud save this shows zeros until the page closes.
    Show(cloud.value_or(SaveSummary{}), *_rankTextCloud, *_diamondTextCloud);
    _isWaiting = false;
    // The rating alone decides: 300 against 300 closes the page even when the diamonds differ.
    _isNeedClose = !cloud || cloud->GlobalRating == local.GlobalRating;
}

void CloudSaveChoosePage::OnOpenAfter()
{
    UIPage::OnOpenAfter();
    if (_isNeedClose)
        CloseSelf();
}

void CloudSaveChoosePage::OnCurrentSaveBtnPressed()
{
    if (_isWaiting)
        return;
    AudioManager::PlaySound(AudioClipName::ClickUI);
    // Set before the task starts, so a second tap can't start another save. It is cleared on
    // failure and at the next opening.
    _isWaiting = true;
    StartWhileActive(*this, HandOverDeviceSave());
}

Task<> CloudSaveChoosePage::HandOverDeviceSave()
{
    // Emptied first, so that a text found further down stems from a save made after this point and
    // not from an older one.
    RecordManager::ClearLastSavingString();
    co_await UntilOrOutOfPatience(&RecordManager::IsAllowSave);
    RecordManager::Save(ETransactionName::LogInSuccess);
    // Each wait has its own limit of 10 seconds, so the buttons can stay blocked for about 20.
    co_await UntilOrOutOfPatience([] { return !RecordManager::IsWriting(); });

    const std::optional<std::string> written = RecordManager::LastSavingString();
    if (!written) {
        // Frees the buttons again, so the player can retry or take the cloud save. Nothing has
        // been uploaded or reported by then.
        _isWaiting = false;
        co_return SaveMessages::Tell(UiUtility::GetText("Save_Failed"));
    }
    SdkAppManager::SetSaveInfo(SdkAppManager::CloudSaveKey, *written);
    // Reported after the text is handed over, so the choice of the device save isn't announced
    // without one.
    SdkAppManager::ChoiceStorage(/*isCloud=*/false);
    CloseSelf();
}

void CloudSaveChoosePage::OnCloudSaveBtnPressed()
{
    if (_isWaiting)
        return;
    AudioManager::PlaySound(AudioClipName::ClickUI);
    SdkAppManager::ChoiceStorage(/*isCloud=*/true);
    CloseSelf();
}

} // namespace AppLogic
