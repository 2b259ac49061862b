#pragma once

#include <memory>
#include <vector>

namespace cfg {

/// The base of every family: records of which a field holds one member, told apart by a fixed type id.
struct ConfigBean {
    virtual ~ConfigBean() = default;
    virtual int GetTypeId() const = 0;

    template <class Member> bool Is() const { return GetTypeId() == Member::TypeId; }
    /// None when it is another member.
    template <class Member> const Member* As() const
    {
        return Is<Member>() ? static_cast<const Member*>(this) : nullptr;
    }

    template <class F> void Fields(F&) { }
};

template <class Base, int Id> struct MemberOf : Base {
    static constexpr int TypeId = Id;
    int GetTypeId() const final { return Id; }
};

/// The members that a family's base allows.
template <class... Member> struct Family {
    /// Calls `use(std::type_identity<Member>)` for each member until it returns true, and tells whether it did.
    template <class Use> static bool Find(Use&& use) { return (use(std::type_identity<Member>{}) || ...); }
};

/// A field that holds one member of a family.
template <class Base> using OneOf = std::shared_ptr<const Base>;

/// A field that holds one member of a family, or none.
template <class Base> struct NoneOrOneOf : OneOf<Base> {
    using OneOf<Base>::operator=;
};

/// The first entry of a kind, or none.
template <class Member, class Base> const Member* FirstOf(const std::vector<OneOf<Base>>& list)
{
    for (const OneOf<Base>& entry : list) {
        if (const Member* member = entry->template As<Member>())
            return member;
    }
    return nullptr;
}

/// Calls `use` with the record as the member that it is.
template <class Base, class Use> void WithMember(const Base& record, Use&& use)
{
    Base::Members::Find([&]<class Member>(std::type_identity<Member>) {
        const Member* member = record.template As<Member>();
        if (member)
            use(*member);
        return member != nullptr;
    });
}

} // namespace cfg
