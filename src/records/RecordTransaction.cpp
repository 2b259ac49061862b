/*
 * Ties a save transaction to a C++ scope, so that an early return or an exception ends it too,
 * under the name it began with.
 */
#include "records/RecordTransaction.h"

#include "platform/core/Log.h"
#include "records/RecordManager.h"

namespace Vornet {

RecordTransaction::RecordTransaction(ETransactionName name, bool isEssential) : _name(name), _isEssential(isEssential)
{
    RecordManager::BeginTransaction(name);
}

RecordTransaction::~RecordTransaction()
{
    Platform::Guarded("ending a save transaction", [&] { RecordManager::EndTransaction(_name, _isEssential); });
}

} // namespace Vornet
