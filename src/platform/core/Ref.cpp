/*
 * Keeps the counters by which references notice that their target has gone. A slot is taken at the
 * first reference and goes back to the free list with its counts intact, so old references can't
 * match its next owner.
 */
#include "platform/core/Ref.h"

#include <deque>
#include <stdexcept>
#include <vector>

namespace Platform {
namespace {

struct SlotStore {
    // A deque, because growing at the end leaves the addresses of existing slots valid.
    std::deque<RefSlot> Slots;
    std::vector<RefSlot*> Free;
};

// Never destroyed: things that live to the end of the process still give their slots back.
SlotStore& Store()
{
    static auto* store = new SlotStore;
    return *store;
}

} // namespace

void ThrowDeadReference()
{
    throw std::logic_error("A reference was followed that points at nothing");
}

Referable::~Referable()
{
    if (!_slot)
        return;
    // The counts must go up before the slot can be reused.
    EndLife();
    Store().Free.push_back(_slot);
}

void Referable::EndUse()
{
    // Without a slot there is no reference to end.
    if (_slot)
        ++_slot->Use;
}

void Referable::EndLife()
{
    _hasEndedLife = true;
    if (_slot) {
        ++_slot->Life;
        ++_slot->Use;
    }
}

RefSlot& Referable::Slot() const
{
    if (!_slot) {
        SlotStore& store = Store();
        if (store.Free.empty()) {
            _slot = &store.Slots.emplace_back();
        } else {
            _slot = store.Free.back();
            store.Free.pop_back();
        }
    }
    return *_slot;
}

} // namespace Platform
