#pragma once

#include "records/codec/WireLayout.h"

#include <array>
#include <limits>
#include <random>
#include <string_view>

/// Writes into a record what no build of the game would: foreign ids and enumerators, absurd numbers, lists that are
/// too long or too short. It spares the versions, without which nobody would read the rest.
class RecordVandal {
public:
    /// Spoils one value in so many; with 1, every value of every record.
    RecordVandal(int seed, size_t oneIn) : _dice(seed), _oneIn(oneIn) { }

    template <Platform::HasFields Record> void Spoil(Record& record)
    {
        auto spoilField = [&](std::string_view name, auto& field) {
            if (!name.ends_with("ersion") && name != "recordId")
                Spoil(field);
        };
        record.Fields(spoilField);
    }

private:
    template <Vornet::Wire::Scalar T> void Spoil(T& value)
    {
        if (Roll(_oneIn) == 0)
            value = Absurd<T>();
    }

    void Spoil(std::string& text)
    {
        if (Roll(_oneIn) == 0)
            text = std::string("{0} <b \xff") + std::string(300, 'W');
    }

    void Spoil(Vornet::RecordIdSet& ids) { ids.insert(Absurd<int>()); }

    template <class Element> void Spoil(Vornet::RecordList<Element>& list)
    {
        if (Roll(3) == 0)
            list.resize(Roll(list.size() + 3), list.empty() ? Element() : Element(list.front()));
        if (Roll(_oneIn) == 0)
            list.emplace_back();
        for (size_t i = 0; i < list.size(); ++i) {
            Element element = list[i];
            Spoil(element);
            list[i] = element;
        }
    }

    template <class Value, class Key> void Spoil(Vornet::RecordMap<Value, Key>& map)
    {
        map.emplace(Absurd<Key>(), map.empty() ? Value() : map.begin()->second);
        for (auto& [key, value] : map)
            Spoil(value);
    }

    template <class T> T Absurd()
    {
        using Limits = std::numeric_limits<T>;
        if constexpr (std::is_enum_v<T>)
            return static_cast<T>(Roll(2) ? 99 : -1);
        else if constexpr (std::is_same_v<T, bool>)
            return Roll(2);
        else if constexpr (std::is_floating_point_v<T>)
            return std::array<T, 5>{
                -1, Limits::lowest(), Limits::max(), Limits::infinity(), Limits::quiet_NaN()}[Roll(5)];
        else
            return std::array<T, 5>{0, T(-1), T(7777), T(Limits::min() / 2), T(Limits::max() / 2)}[Roll(5)];
    }

    size_t Roll(size_t sides) { return _dice() % sides; }

    std::mt19937 _dice;
    size_t _oneIn;
};
