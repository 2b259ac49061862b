#pragma once

namespace Content {

class ContentBuild;

/// Builds all content, then checks it. What was refused stands in the build.
void RunAllSteps(ContentBuild& build);

} // namespace Content
