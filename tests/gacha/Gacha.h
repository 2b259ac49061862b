#pragma once

#include "app/states/AppStateMachine.h"
#include "config/TableManager.h"
#include "fleet/AircraftManager.h"
#include "gacha/GachaConfig.h"
#include "gacha/GachaRewards.h"
#include "gacha/boxes/GachaManagerV2.h"
#include "gacha/slotgroups/GachaManager.h"
#include "platform/graphics/Camera.h"
#include "platform/ui/pictures/Picture.h"
#include "records/GameRecord.h"
#include "records/RecordManager.h"
#include "sim/SimManager.h"
#include "support/TestGame.h"
#include "support/TestHostUi.h"

#include <gmock/gmock.h>

using namespace AppLogic;
using enum AircraftQualityType;
using enum GameCurrencyType;

inline GachaManagerV2& Boxes()
{
    return App::Instance().GachaManagerV2();
}

inline GachaManager& SlotGroups()
{
    return App::Instance().GachaManager();
}

/// The camera is the map's again, and nothing covers it.
inline bool SeesAirport()
{
    const App& app = App::Instance();
    return VirtualCamera::Leading() == app.SimManager().MainVirtualCamera.Get()
        && app.MainCamera->CullingMask == static_cast<int>(SimManager::CullingMask())
        && !app.CameraFadeInOutImage->Object().IsActive();
}

/// The table's own row, to be changed for this test's process.
template <class Row> Row& Edit(const Row& row)
{
    return const_cast<Row&>(row);
}

/// Leaves on the disk what `change` makes of the running game's record.
inline void RestartWith(TestGame& game, const std::function<void(GameRecord&)>& change)
{
    GameRecord record;
    Boxes().Save(record);
    SlotGroups().Save(record);
    change(record);
    Boxes().Load(record);
    SlotGroups().Load(record);
    RecordManager::Save(ETransactionName::GachaDoProcess);
    game.KillAndRestart();
}
