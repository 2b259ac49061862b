#pragma once

#include "platform/core/OrderedMap.h"

#include <span>
#include <string>

namespace AppLogic {

/// The zones or the facilities of a map: in order of adding, by id and by type. It owns none of them.
template <class T, class Type> class Registry {
public:
    std::span<T* const> List() const { return _list; }

    std::span<T* const> OfType(Type type) const
    {
        const std::vector<T*>* found = _typeMap.Find(type);
        return found ? std::span<T* const>(*found) : std::span<T* const>();
    }

    T* Find(int id) const
    {
        T* const* found = _map.Find(id);
        return found ? *found : nullptr;
    }

    T& Get(int id) const
    {
        T* found = Find(id);
        if (!found)
            throw std::out_of_range("The map has no zone or facility " + std::to_string(id));
        return *found;
    }

    void Add(int id, Type type, T& entry)
    {
        if (!_map.TryAdd(id, &entry))
            throw std::invalid_argument("The map has two zones or facilities " + std::to_string(id));
        _list.push_back(&entry);
        _typeMap[type].push_back(&entry);
    }

    void Clear() { *this = {}; }

private:
    std::vector<T*> _list;
    Platform::OrderedMap<int, T*> _map;
    Platform::OrderedMap<Type, std::vector<T*>> _typeMap;
};

} // namespace AppLogic
