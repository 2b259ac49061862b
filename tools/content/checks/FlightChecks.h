#pragma once

namespace Content {

class ContentBuild;

/// Every terminal has all that a flight needs, every aircraft can be flown, and the shifts follow each other in time.
void CheckFlights(ContentBuild& build);

} // namespace Content
