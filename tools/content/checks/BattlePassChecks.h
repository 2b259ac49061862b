#pragma once

namespace Content {

class ContentBuild;

/// Every season pass can be opened, levelled and bought on its own map, and has what shows it.
void CheckBattlePasses(ContentBuild& build);

} // namespace Content
