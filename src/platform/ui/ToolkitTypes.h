#pragma once

namespace Platform {

class Types;

void RegisterToolkitTypes(Types& types);

} // namespace Platform
