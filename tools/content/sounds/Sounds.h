#pragma once

namespace Content {

class ContentBuild;

/// Plays every score of content/sounds/ through sox and packs what is heard.
void BuildSounds(ContentBuild& build);

} // namespace Content
