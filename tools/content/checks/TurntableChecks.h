#pragma once

namespace Content {

class ContentBuild;

/// That every group of the lucky wheel can be rolled and shown, and that no map has two wheels.
void CheckTurntable(ContentBuild& build);

} // namespace Content
