#pragma once

#include "records/ETransactionName.h"

namespace Vornet {

/// The scope of one change of saved state: nothing is saved while any is open. When the outermost one ends, an
/// essential change is saved at once, any other by the periodic save.
class [[nodiscard]] RecordTransaction {
public:
    RecordTransaction(ETransactionName name, bool isEssential);
    RecordTransaction(const RecordTransaction&) = delete;
    RecordTransaction& operator=(const RecordTransaction&) = delete;
    /// A save that fails here is logged: the scope may be ending because of another error.
    ~RecordTransaction();

private:
    ETransactionName _name;
    bool _isEssential;
};

} // namespace Vornet
