/*
 * Reads binary rows by letting each record walk its own fields. Read passes the reader to the
 * record's Fields, which calls operator() with a name and a value, and the overload for the
 * value's type takes its bytes. Containers and nested records recurse the same way. The file
 * carries no field names, so Fields must list the fields in the order in which they are stored.
 */
#pragma once

#include "config/format/FieldKinds.h"
#include "config/format/TableByteReader.h"

namespace cfg {

/// Fills records from a table file: their fields in order, without names, tags or padding.
class RowReader {
public:
    explicit RowReader(TableByteReader& bytes) : _bytes(bytes) { }

    /// The field that was being read last.
    const char* Field() const { return _field; }

    // A companion lands in the unnamed pack: it takes no bytes and is left for the resolver.
    template <class T> void operator()(const char* name, T& value, auto&...)
    {
        _field = name;
        Read(value);
    }

    /// Every element takes at least one byte, so a count above what remains is damage.
    std::size_t CheckCount(int count) const
    {
        if (count < 0 || count > _bytes.Remaining())
            throw TableFormatError(Platform::Fill("a count of {0} with {1} bytes left", count, _bytes.Remaining()));
        return count;
    }

    void Read(bool& value) { value = _bytes.ReadBool(); }
    void Read(int& value) { value = _bytes.ReadInt(); }
    void Read(std::int64_t& value) { value = _bytes.ReadLong(); }
    void Read(float& value) { value = _bytes.ReadFloat(); }
    void Read(std::string& value) { value = _bytes.ReadString(); }
    template <Platform::NamedEnum E> void Read(E& value) { value = static_cast<E>(_bytes.ReadInt()); }
    void Read(Platform::HasFields auto& record) { record.Fields(*this); }

    void Read(OptionalField auto& value)
    {
        if (_bytes.ReadBool())
            Read(value.emplace());
    }

    void Read(ListField auto& list)
    {
        list.resize(CheckCount(_bytes.ReadSize()));
        for (auto& element : list)
            Read(element);
    }

    void Read(MapField auto& map)
    {
        for (std::size_t left = CheckCount(_bytes.ReadSize()); left > 0; --left) {
            const int key = _bytes.ReadInt();
            // Checked first, since map[key] would return the earlier entry and the read would
            // overwrite it.
            if (map.Contains(key))
                throw TableFormatError(Platform::Fill("duplicate key {0}", key));
            Read(map[key]);
        }
    }

    template <class Base> void Read(OneOf<Base>& value)
    {
        const int typeId = _bytes.ReadInt();
        const bool isKnown = Base::Members::Find([&]<class Member>(std::type_identity<Member>) {
            if (typeId != Member::TypeId)
                return false;
            auto member = std::make_shared<Member>();
            // Filled while the concrete type is known, because Fields isn't virtual and the
            // pointer stored next is to a const base.
            Read(*member);
            value = std::move(member);
            return true;
        });
        if (!isKnown)
            throw TableFormatError(Platform::Fill("type id {0} isn't allowed here", typeId));
    }

    template <class Base> void Read(NoneOrOneOf<Base>& value)
    {
        // The cast selects the overload above. Without it this one would call itself and read
        // another flag.
        if (_bytes.ReadBool())
            Read(static_cast<OneOf<Base>&>(value));
    }

private:
    TableByteReader& _bytes;
    const char* _field = "(row count)";
};

} // namespace cfg
