#pragma once

#include "app/Prelude.h"
#include "records/IRecorderHandler.h"

namespace AppLogic {

/// The manager of a feature that is at rest: it reads nothing of its saved record, and carries it from save to save.
class RestingRecorder : public IRecorderHandler {
public:
    void Load(const GameRecord&) final { }
    void Save(GameRecord& record) final;

private:
    virtual void CopyRecord(const GameRecord& from, GameRecord& to) const = 0;
};

} // namespace AppLogic
