#include "progression/guides/TutorialUiRef.h"

#include "platform/core/OrderedMap.h"
#include "platform/core/RunState.h"

namespace AppLogic {
namespace {

struct Registered : OrderedMap<std::string, Ref<TutorialUiRef>> { };

} // namespace

void TutorialUiRef::RegisterId(std::string_view id)
{
    if (id.empty())
        return;
    std::string newId(id); // it may be a view of the id that is cleared below
    Withdraw();
    UnRegisterId(newId);
    _id = std::move(newId);
    RunState<Registered>()[_id] = this;
}

void TutorialUiRef::UnRegisterId(std::string_view id)
{
    TutorialUiRef* holder = Find(id);
    RunState<Registered>().Remove(id);
    if (holder)
        holder->_id.clear();
}

void TutorialUiRef::Withdraw()
{
    if (Find(_id) == this)
        UnRegisterId(_id);
    _id.clear();
}

TutorialUiRef* TutorialUiRef::Find(std::string_view id)
{
    const Ref<TutorialUiRef>* found = RunState<Registered>().Find(id);
    return found ? found->Get() : nullptr;
}

} // namespace AppLogic
