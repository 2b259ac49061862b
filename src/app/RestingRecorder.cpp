#include "app/RestingRecorder.h"

#include "records/RecordManager.h"

namespace AppLogic {

void RestingRecorder::Save(GameRecord& record)
{
    if (const GameRecord* previous = RecordManager::CurrentRecord())
        CopyRecord(*previous, record);
}

} // namespace AppLogic
