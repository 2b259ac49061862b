/*
 * Plays the part of the game in save tests, so that they can watch one number travel to disk and
 * back. Launch prepares the host and hands the record manager this object as its handler; from
 * then on the rating passes through Load and Save, while the manager's services report into the
 * public fields. Reach changes the rating inside a transaction and steps a frame, and Relaunch
 * goes through the load again on a restarted host.
 */
#pragma once

#include "framework/config/ConfigBase.h"
#include "platform/content/Assets.h"
#include "platform/content/Types.h"
#include "platform/host/Files.h"
#include "platform/host/Workers.h"
#include "records/GameRecord.h"
#include "records/IRecorderHandler.h"
#include "records/RecordManager.h"
#include "records/RecordTransaction.h"
#include "records/RecordTypes.h"
#include "records/codec/RecordCodec.h"
#include "records/engine/SaveFolder.h"
#include "support/TestHost.h"

namespace Vornet {

/// The least game that saves: one number, its global rating, beside whatever else was loaded.
struct SavingGame : IRecorderHandler {
    static constexpr int RejectedRating = -1;

    int Rating = 0;
    // The record as last loaded; Save starts from it, so fields beside the rating go back
    // unchanged.
    GameRecord Rest;
    bool IsGuideRunning = false;
    std::vector<std::string> SlotTexts;
    std::vector<SaveNotice> Notices;
    // The failure callback of the latest upload, kept so that a test can call it when it likes.
    RecordServices::Answer FailUpload;
    TestHost Host; // last, so that its workers end first

    explicit SavingGame(Platform::HostOptions options = {}) : Host(std::move(options)) { }

    void Load(const GameRecord& record) override
    {
        Rest = record;
        Rating = record.AccountSystemRecord.GlobalRating;
    }

    void Save(GameRecord& record) override
    {
        // Copied first, or the old rating in Rest would overwrite the new one.
        record = Rest;
        record.AccountSystemRecord.GlobalRating = Rating;
    }

    bool IsAllowSave() const override { return !IsGuideRunning; }
    bool Validate(const GameRecord& record) const override
    {
        return record.AccountSystemRecord.GlobalRating != RejectedRating;
    }

    void Launch(std::string config = "{}")
    {
        RegisterRecordTypes(Host->Types());
        Host->Types().Add<BuildRuntimeConfig>();
        Host->Assets().AddResource("BuildRuntimeConfig", "{}");
        Host->Assets().AddResource("GameConfigs/RecordConfig", std::move(config));
        RecordManager::Connect({
            .SetSaveInfo = [this](const std::string& text) { SlotTexts.push_back(text); },
            .UploadSaveInfo = [this](auto, auto onFailure) { FailUpload = onFailure; },
            .GlobalRating = [this] { return Rating; },
            .ShowNotice = [this](SaveNotice notice, std::string_view) { Notices.push_back(notice); },
        });
        // The handler goes in before Load, so that it is there to receive the record.
        RecordManager::AddRecorderHandler(*this);
        RecordManager::Load();
    }

    void Relaunch(std::string config = "{}")
    {
        // Notices and SlotTexts live through the restart, so their counts span both runs.
        Host.Restart();
        Launch(std::move(config));
    }

    /// An essential change, and the frame after it.
    void Reach(int rating)
    {
        {
            // The inner scope ends the transaction before the frame runs.
            RecordTransaction transaction(ETransactionName::FacilityUpgrade, /*isEssential=*/true);
            Rating = rating;
        }
        Host.Step();
    }

    /// The third week's save, of which a file system has lost some bytes.
    static Platform::Bytes SaveWithZeros(size_t from, size_t count)
    {
        Platform::Bytes save = Platform::Files("tests/support/saves").Read("third-week.sav").value();
        std::fill_n(save.begin() + from, count, 0);
        return save;
    }

    Platform::Files& Files() { return Host->Files(); }
    GameRecord OnDisk() { return *DecodeGameRecord(Files().Read(SaveFolder::SaveFile).value()); }
    int RatingOnDisk() { return OnDisk().AccountSystemRecord.GlobalRating; }
    std::vector<std::string> Backups() { return Files().List("Save/Backup", "*.sav"); }
};

} // namespace Vornet
