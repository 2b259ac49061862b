#pragma once

#include "platform/core/Enums.h"

#include <cstdint>
#include <map>
#include <set>
#include <string>
#include <vector>

/// A record lists its members in `Fields`, in wire order; members may only ever be added at the end.
/// One that says `IsRaw` is stored as a padded image without a member count, and can never change.
namespace Vornet {

/// A text or collection of a record. The file tells "null" from "empty"; readers needn't, as null reads as empty.
/// It is null until it is assigned or filled.
template <class Collection> class Nullable : public Collection {
public:
    Nullable() = default;
    Nullable(Collection values) : Collection(std::move(values)), _isAssigned(true) { }
    Nullable(std::initializer_list<typename Collection::value_type> values) : Nullable(Collection(values)) { }

    bool IsNull() const { return !_isAssigned && this->empty(); }

private:
    bool _isAssigned = false;
};

using RecordText = Nullable<std::string>;
using RecordIdSet = Nullable<std::set<int>>;
template <class Element> using RecordList = Nullable<std::vector<Element>>;
template <class Value, class Key = int> using RecordMap = Nullable<std::map<Key, Value>>;

} // namespace Vornet
