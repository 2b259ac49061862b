#pragma once

#include "app/RestingRecorder.h"

namespace AppLogic {

/// The list of maps and what unlocks them. At rest: the list is not offered.
class GameLevelManager final : public RestingRecorder {
public:
    void Init() { }

private:
    void CopyRecord(const GameRecord& from, GameRecord& to) const override;
};

} // namespace AppLogic
