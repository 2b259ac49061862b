#pragma once

namespace Content {

class ContentBuild;

/// That every boost waits between two takings, and gives what its page promises, on every map.
void CheckBoosts(ContentBuild& build);

} // namespace Content
