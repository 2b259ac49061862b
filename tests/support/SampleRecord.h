/*
 * Fills records with repeatable values for tests. A record's Fields hands each member back to the
 * filler, which derives a new seed from the member's name and goes down until it meets plain
 * values. Equal seeds therefore give equal records.
 */
#pragma once

#include "platform/core/Fields.h"
#include "records/GameRecord.h"

/// Sets every member of a record to a value that follows from its name, with two elements in every collection.
class RecordFiller {
public:
    template <class T> static T Make(int seed)
    {
        T value{};
        RecordFiller(seed).Fill(value);
        return value;
    }

    template <class T> void operator()(std::string_view name, T& member)
    {
        // From seed 1, a member "ab" gets 1 * 31 + 97 = 128, then 128 * 31 + 98 = 4066. The
        // remainder keeps the product within an int.
        int seed = _seed;
        for (const char letter : name)
            seed = (seed * 31 + letter) % 99991;
        RecordFiller(seed).Fill(member);
    }

private:
    explicit RecordFiller(int seed) : _seed(seed) { }

    void Fill(std::string& text) { text = "機場" + std::to_string(_seed); }
    void Fill(Vornet::RecordText& text) { text = Make<std::string>(_seed); }

    template <class T> void Fill(T& value)
    {
        if constexpr (Platform::HasFields<T>)
            value.Fields(*this);
        else
            value = static_cast<T>(_seed);
    }

    template <class Collection> void Fill(Vornet::Nullable<Collection>& values)
    {
        // Two neighbouring seeds keep integer or text keys apart, so that the second does not
        // overwrite the first.
        for (const int seed : {_seed, _seed + 1}) {
            if constexpr (requires { typename Collection::mapped_type; })
                values[Make<typename Collection::key_type>(seed)] = Make<typename Collection::mapped_type>(seed);
            else
                values.insert(values.end(), Make<typename Collection::value_type>(seed));
        }
    }

    int _seed;
};

/// The save of a long-played game: 3 maps, 60 zones, 300 facilities, 100 aircraft, and something in every other member.
inline Vornet::GameRecord LongPlayedRecord()
{
    using namespace Vornet;
    auto record = RecordFiller::Make<GameRecord>(1);
    // Entries that the filler made count too, so the loop goes by size and not by id.
    const auto grow = []<class Value>(RecordMap<Value>& records, size_t count) {
        for (int id = 1; records.size() < count; ++id)
            records[id] = RecordFiller::Make<Value>(id);
    };
    grow(record.SimSystemRecord.SimLevelRecords, 3);
    grow(record.SimSystemRecord.DevZoneRecords, 60);
    grow(record.SimSystemRecord.FacilityRecords, 300);
    // Keeps the elements that are there and appends copies of one record.
    record.AircraftSystemRecord.AircraftRecords.resize(100, RecordFiller::Make<AircraftRecord>(1));
    return record;
}
