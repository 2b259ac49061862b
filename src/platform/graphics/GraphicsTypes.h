/*
 * Declares the graphics types' registration call, with `Types` only forward declared to spare
 * includers its header.
 */
#pragma once

namespace Platform {

class Types;

void RegisterGraphicsTypes(Types& types);

} // namespace Platform
