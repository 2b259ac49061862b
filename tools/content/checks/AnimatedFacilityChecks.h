#pragma once

namespace Content {

class ContentBuild;

/// That every look of a hut, machine or gate can move, and that only a service point sets it off.
void CheckAnimatedFacilities(ContentBuild& build);

} // namespace Content
