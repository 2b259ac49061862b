#include "orders/doubleincome/DoubleIncomeManager.h"

#include "records/GameRecord.h"

namespace AppLogic {

void DoubleIncomeManager::CopyRecord(const GameRecord& from, GameRecord& to) const
{
    to.DoubleIncomeRecord = from.DoubleIncomeRecord;
    to.DoubleIncomeRecordObsolete = from.DoubleIncomeRecordObsolete;
}

} // namespace AppLogic
