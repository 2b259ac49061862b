#pragma once

namespace Content {

class ContentBuild;

/// That every look of a hut or machine can move, and that only its service point sets it off.
void CheckAnimatedFacilities(ContentBuild& build);

} // namespace Content
