#pragma once

#include "app/Prelude.h"

#include <array>
#include <vector>

namespace cfg {
struct TerminalScheduleAttribute;
}

namespace AppLogic {

class DevZoneModel;

/// The schedule of the running map as the player edits it. The flights follow it only once it is committed.
struct SimLevelScheduleModel {
    struct TerminalData {
        int TerminalId = 0;
        AppLogic::DevZoneModel* DevZoneModel = nullptr;
        const TerminalScheduleAttribute* ScheduleAttribute = nullptr; // may be none
        std::vector<int> ScheduleTable; // an aircraft id for each hour, -1 for none
    };

    int BelongedSimLevelId = 0;
    std::vector<TerminalData> TerminalDataInSimLevel; // unbuilt ones too
    bool IsAlteredButNotSaved = false; // not committed yet; the save file may hold it already

    const TerminalData* Find(int terminalId) const
    {
        for (const TerminalData& terminal : TerminalDataInSimLevel)
            if (terminal.TerminalId == terminalId)
                return &terminal;
        return nullptr;
    }

    TerminalData* Find(int terminalId)
    {
        return const_cast<TerminalData*>(static_cast<const SimLevelScheduleModel&>(*this).Find(terminalId));
    }
};

} // namespace AppLogic
