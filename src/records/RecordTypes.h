/*
 * Declares the registration of record types, with `Types` only forward-declared.
 */
#pragma once

namespace Platform {
class Types;
}

namespace Vornet {

void RegisterRecordTypes(Platform::Types& types);

} // namespace Vornet
