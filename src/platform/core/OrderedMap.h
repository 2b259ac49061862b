#pragma once

#include <stdexcept>
#include <utility>
#include <vector>

namespace Platform {

/// A small map that is walked in the order of adding. A lookup walks it too: for thousands of keys, keep an index.
template <class K, class V> class OrderedMap {
public:
    using key_type = K;
    using mapped_type = V;
    using value_type = std::pair<K, V>;

    OrderedMap() = default;
    OrderedMap(std::initializer_list<value_type> entries) : _entries(entries) { }

    template <class Key> V* Find(const Key& key)
    {
        for (value_type& entry : _entries)
            if (entry.first == key)
                return &entry.second;
        return nullptr;
    }
    template <class Key> const V* Find(const Key& key) const { return const_cast<OrderedMap*>(this)->Find(key); }
    template <class Key> bool Contains(const Key& key) const { return Find(key) != nullptr; }

    /// The value of a key that must be there.
    template <class Key> V& At(const Key& key)
    {
        V* value = Find(key);
        if (!value)
            throw std::out_of_range("OrderedMap: no such key");
        return *value;
    }
    template <class Key> const V& At(const Key& key) const { return const_cast<OrderedMap*>(this)->At(key); }

    /// The key's value, added at the end when it is new.
    V& operator[](const K& key)
    {
        V* value = Find(key);
        return value ? *value : _entries.emplace_back(key, V()).second;
    }

    /// False, and nothing changes, when the key is there already.
    bool TryAdd(K key, V value)
    {
        if (Contains(key))
            return false;
        _entries.emplace_back(std::move(key), std::move(value));
        return true;
    }

    template <class Key> bool Remove(const Key& key)
    {
        return std::erase_if(_entries, [&](const value_type& entry) { return entry.first == key; }) > 0;
    }

    auto begin() { return _entries.begin(); }
    auto end() { return _entries.end(); }
    auto begin() const { return _entries.begin(); }
    auto end() const { return _entries.end(); }
    size_t size() const { return _entries.size(); }
    bool empty() const { return _entries.empty(); }
    void clear() { _entries.clear(); }

    friend bool operator==(const OrderedMap&, const OrderedMap&) = default;

private:
    std::vector<value_type> _entries;
};

} // namespace Platform
