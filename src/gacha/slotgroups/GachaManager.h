#pragma once

#include "app/RestingRecorder.h"

namespace AppLogic {

/// The aircraft draw by slot groups. At rest: nothing is drawn.
class GachaManager final : public RestingRecorder {
public:
    void Init() { }
    void Update() { }
    void TryTriggerGoGachaUIHint() { }

    int GlobalGachaCounter() const { return 0; }

private:
    void CopyRecord(const GameRecord& from, GameRecord& to) const override;
};

} // namespace AppLogic
