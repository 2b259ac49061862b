/*
 * Defines the layout of one save: a short header, then one record for each feature. `RecordWriter`
 * walks the list in `Fields` and `RecordReader` fills the members in the same order, so that list
 * is the file format. Handlers copy their parts out in `Load` and write them into a fresh record
 * in `Save`.
 */
#pragma once

#include "records/ETransactionName.h"
#include "records/layout/AccountRecords.h"
#include "records/layout/AdditionalFeatureRecords.h"
#include "records/layout/AirRouteRecords.h"
#include "records/layout/AircraftRecords.h"
#include "records/layout/AnalyticsRecords.h"
#include "records/layout/BattlePassRecords.h"
#include "records/layout/ChapterTaskRecords.h"
#include "records/layout/DoubleIncomeRecords.h"
#include "records/layout/FlightScheduleRecords.h"
#include "records/layout/GachaRecords.h"
#include "records/layout/GameLevelRecords.h"
#include "records/layout/GoodsItemRecords.h"
#include "records/layout/GrowthFundRecords.h"
#include "records/layout/LostFoundRecords.h"
#include "records/layout/OnlineDurationRecords.h"
#include "records/layout/OrderRecords.h"
#include "records/layout/RankRecords.h"
#include "records/layout/SignInRecords.h"
#include "records/layout/SimRecords.h"
#include "records/layout/TurntableRecords.h"
#include "records/layout/TutorialRecords.h"

namespace Vornet {

// Saves hold the number, not the name, so an enumerator must keep its value.
NAMED_ENUM(GameRecordVersion, int, NoVersion, InitialVersion);

/// The whole saved game. A feature's record without a version was written by nobody: the feature starts fresh.
/// Time stamps are Unix seconds of the game clock. What was loaded is foreign input: any id, enumerator or length of a
/// list may be one that this build doesn't know.
struct GameRecord {
    int recordId = 0; // counts the saves
    GameRecordVersion version = GameRecordVersion::NoVersion; // `NoVersion`: never saved, a new game
    RecordText dateTime; // local, "yyyy-MM-dd-HH-mm-ss"
    ETransactionName transactionName = ETransactionName::SimEntryLevel; // what caused the save
    // The qualified type is needed here and below: a member named like its type hides that type
    // inside the struct.
    Vornet::AccountSystemRecord AccountSystemRecord;
    Vornet::SimSystemRecord SimSystemRecord;
    Vornet::OrderSystemRecord OrderSystemRecord;
    Vornet::AircraftSystemRecord AircraftSystemRecord;
    // Must keep its place although a record without the suffix follows further down: the bytes
    // carry no names, so taking it out would make the reader fill each later member from the wrong
    // bytes.
    Vornet::GameAdditionalFeatureSystemRecordObsolete GameAdditionalFeatureSystemRecordObsolete;
    Vornet::FlightScheduleSystemRecord FlightScheduleSystemRecord;
    Vornet::BattlePassSystemRecord BattlePassSystemRecord;
    Vornet::GoodsItemSystemRecord GoodsItemSystemRecord;
    Vornet::DoubleIncomeRecordObsolete DoubleIncomeRecordObsolete;
    Vornet::ChapterTaskSystemRecord ChapterTaskSystemRecord;
    Vornet::GachaSystemRecord GachaSystemRecord;
    Vornet::TutorialRecord TutorialRecord;
    Vornet::AnalyticsRecord AnalyticsRecord;
    Vornet::SevenDaySignInRecord SevenDaySignInRecord;
    Vornet::GrowthFundSystemRecord GrowthFundSystemRecord;
    Vornet::OnlineDurationRecord OnlineDurationRecord;
    // The member's name differs from its type's, so nothing is hidden and no qualifier is needed.
    RankSystemRecord RankRecord;
    Vornet::TurntableRecord TurntableRecord;
    Vornet::GameLevelRecord GameLevelRecord;
    Vornet::AirRouteSystemRecord AirRouteSystemRecord;
    Vornet::DoubleIncomeRecord DoubleIncomeRecord;
    Vornet::GameAdditionalFeatureSystemRecord GameAdditionalFeatureSystemRecord;
    Vornet::GachaSystemRecordV2 GachaSystemRecordV2;
    Vornet::LostFoundRecord LostFoundRecord;
    Vornet::NoviceThreeDaySignInRecord NoviceThreeDaySignInRecord;

    // Add new members at the end only. The writer puts the member count in front, 29 at present: a
    // save with 28 members leaves `NoviceThreeDaySignInRecord` at its defaults, while one with 30
    // is rejected as unreadable. The count is a single byte whose value 255 marks an absent
    // record, so the list can't grow past 254.
    template <class F> void Fields(F& f)
    {
        FIELDS(f, recordId, version, dateTime, transactionName, AccountSystemRecord, SimSystemRecord, OrderSystemRecord,
            AircraftSystemRecord, GameAdditionalFeatureSystemRecordObsolete, FlightScheduleSystemRecord,
            BattlePassSystemRecord, GoodsItemSystemRecord, DoubleIncomeRecordObsolete, ChapterTaskSystemRecord,
            GachaSystemRecord, TutorialRecord, AnalyticsRecord, SevenDaySignInRecord, GrowthFundSystemRecord,
            OnlineDurationRecord, RankRecord, TurntableRecord, GameLevelRecord, AirRouteSystemRecord,
            DoubleIncomeRecord, GameAdditionalFeatureSystemRecord, GachaSystemRecordV2, LostFoundRecord,
            NoviceThreeDaySignInRecord);
    }
};

} // namespace Vornet
