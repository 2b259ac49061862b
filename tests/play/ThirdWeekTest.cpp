#include "support/ThirdWeek.h"
#include "platform/host/Files.h"
#include "records/GameRecord.h"
#include "records/RecordManager.h"
#include "records/codec/RecordCodec.h"
#include "records/codec/WireLayout.h"
#include "records/engine/SaveFolder.h"

#include <gmock/gmock.h>

using namespace AppLogic;

namespace {

/// Every value of a record, by its path.
using Values = std::map<std::string, std::string>;

template <class T> void List(const std::string& path, T value, Values& values)
{
    if constexpr (Wire::Scalar<T> || std::derived_from<T, std::string>) {
        values[path] = testing::PrintToString(value);
    } else if constexpr (HasFields<T>) {
        auto listField = [&](const char* name, auto& field) { List(path + "/" + name, field, values); };
        value.Fields(listField);
    } else if constexpr (requires { typename T::mapped_type; }) {
        for (const auto& [key, element] : value)
            List(path + "/" + testing::PrintToString(key), element, values);
    } else {
        for (int index = 0; const typename T::value_type& element : value)
            List(path + "/" + std::to_string(index++), element, values);
    }
}

/// What is in the save file, but for the clocks, which a launch moves on. A zero says as much as no entry.
Values Saved(Host& host)
{
    GameRecord record = *DecodeGameRecord(host.Files().Read(SaveFolder::SaveFile).value());
    for (auto& [chapterId, chapter] : record.ChapterTaskSystemRecord.ChapterRecords) {
        for (auto& [taskId, task] : chapter.TasksRecord) {
            if (task.TaskPhase == ChapterTaskPhase::Complete) // what it counted is told anew by today's tables
                task = {ChapterTaskPhase::Complete};
        }
    }
    Values values;
    List("", record, values);
    std::erase_if(values, [](const auto& value) {
        constexpr std::array clocks{"/recordId", "/dateTime", "/transactionName", "/LastSyncTime",
            "/AccumulatedOnlineDuration", "/2/RealTime", "/2/SimTime", "/2/LastUpdateAppNow"};
        return value.second == "0"
            || std::ranges::any_of(clocks, [&](const char* clock) { return value.first.ends_with(clock); });
    });
    return values;
}

std::vector<std::string> Differences(Values before, Values after)
{
    std::set<std::string> paths;
    for (const Values* values : {&before, &after})
        for (const auto& [path, value] : *values)
            paths.insert(path);

    std::vector<std::string> differences;
    for (const std::string& path : paths) {
        if (before[path] != after[path])
            differences.push_back(fmt::format("{}: {}, then {}", path, before[path], after[path]));
    }
    return differences;
}

} // namespace

TEST(ThirdWeek, KilledAndRestartedItWritesTheSameRecordsAgain)
{
    TestGameOptions options = ThirdWeek();
    options.WaitsForLaunch = false;
    TestGame game(options);

    for (int launch = 1; launch <= 2; ++launch) {
        const Values loaded = Saved(*game);
        ASSERT_GT(loaded.size(), 500);
        game.FinishLaunch();
        RecordManager::Save(ETransactionName::Debug);
        game.Step(2);

        EXPECT_THAT(Differences(loaded, Saved(*game)), testing::IsEmpty()) << "launch " << launch;
        game.KillAndRestart();
    }
}
