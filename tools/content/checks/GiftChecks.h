#pragma once

namespace Content {

class ContentBuild;

/// The rewards for coming back: growth fund, both sign-ins and online time, with the packs that they sell.
void CheckGifts(ContentBuild& build);

} // namespace Content
