#pragma once

namespace Vornet {

struct GameRecord;

/// A manager that saves.
class IRecorderHandler {
public:
    virtual ~IRecorderHandler() = default;

    /// Copies the handler's state out of the record, once at start.
    virtual void Load(const GameRecord& record) = 0;
    /// Writes the handler's state into a fresh record.
    virtual void Save(GameRecord& record) = 0;
    /// False vetoes the save that is being attempted.
    virtual bool IsAllowSave() const { return true; }
    /// False rejects a record that was just read from a file.
    virtual bool Validate(const GameRecord&) const { return true; }
};

} // namespace Vornet
