/*
 * Moves parameter objects between three lists that own them, so that they are reused rather than
 * destroyed. Taking one looks among the free objects first and makes a new one only when none has
 * the exact class. Only the owning pointers move, so a reference stays valid, but after recycling
 * the same object may be lent to someone else.
 */
#include "framework/states/StateParamPool.h"

#include "platform/core/RunState.h"

#include <algorithm>
#include <vector>

namespace Vornet {

namespace {

using ParamList = std::vector<std::unique_ptr<StateParamBase>>;

struct Pool {
    ParamList Temporary;
    ParamList Persistent;
    ParamList Free;

    ParamList::iterator FindPersistent(const StateParamBase& param)
    {
        return std::ranges::find_if(Persistent, [&](const auto& lent) { return lent.get() == &param; });
    }
};

} // namespace

StateParamBase& StateParamPool::Take(const std::type_info& type, Maker make, bool isPersistent)
{
    Pool& pool = Platform::RunState<Pool>();
    ParamList& lent = isPersistent ? pool.Persistent : pool.Temporary;

    const auto isOfType = [&](const StateParamBase& param) { return typeid(param) == type; };
    const auto last = std::find_if(pool.Free.rbegin(), pool.Free.rend(), [&](auto& free) { return isOfType(*free); });
    if (last == pool.Free.rend())
        return *lent.emplace_back(make());

    lent.push_back(std::move(*last));
    // `last` is a reverse iterator, whose `base()` lies one element further on; stepping once more
    // first gives the element itself. The pointer was moved out above, so this erases an empty
    // slot.
    pool.Free.erase(std::next(last).base());
    return *lent.back();
}

void StateParamPool::RecycleTempStateParam()
{
    Pool& pool = Platform::RunState<Pool>();
    std::ranges::move(pool.Temporary, std::back_inserter(pool.Free));
    // The move leaves null pointers behind, which have to go before the list is filled again.
    pool.Temporary.clear();
}

void StateParamPool::RecyclePersistentStateParam(const StateParamBase& stateParam)
{
    Pool& pool = Platform::RunState<Pool>();
    const auto lent = pool.FindPersistent(stateParam);
    if (lent == pool.Persistent.end())
        return;
    pool.Free.push_back(std::move(*lent));
    pool.Persistent.erase(lent);
}

bool StateParamPool::IsPersistent(const StateParamBase& stateParam)
{
    Pool& pool = Platform::RunState<Pool>();
    return pool.FindPersistent(stateParam) != pool.Persistent.end();
}

} // namespace Vornet
