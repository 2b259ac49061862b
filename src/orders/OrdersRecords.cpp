#include "orders/DoubleIncomeManager.h"
#include "orders/OrderManager.h"
#include "records/GameRecord.h"

namespace AppLogic {

void OrderManager::CopyRecord(const GameRecord& from, GameRecord& to) const
{
    to.OrderSystemRecord = from.OrderSystemRecord;
}

void DoubleIncomeManager::CopyRecord(const GameRecord& from, GameRecord& to) const
{
    to.DoubleIncomeRecord = from.DoubleIncomeRecord;
    to.DoubleIncomeRecordObsolete = from.DoubleIncomeRecordObsolete;
}

} // namespace AppLogic
