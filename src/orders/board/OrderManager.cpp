#include "orders/board/OrderManager.h"

#include "records/GameRecord.h"

namespace AppLogic {

void OrderManager::CopyRecord(const GameRecord& from, GameRecord& to) const
{
    to.OrderSystemRecord = from.OrderSystemRecord;
}

} // namespace AppLogic
