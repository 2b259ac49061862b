/*
 * Copies the template until there are enough cells and hides the spare ones: five cells at a count
 * of three leave two hidden.
 */
#include "ui/pieces/CellList.h"

#include "platform/host/Host.h"
#include "platform/scene/Scenes.h"

namespace AppLogic {

void CellList::SetCount(size_t count)
{
    _count = count;
    while (_cells.size() < count)
        _cells.emplace_back(Host::Current().Scenes().Copy(*Cell, &Object()));
    for (size_t index = 0; index < _cells.size(); ++index)
        _cells[index]->SetActive(index < count);
}

} // namespace AppLogic
