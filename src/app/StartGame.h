#pragma once

namespace Platform {
class Host;
}

namespace AppLogic {

/// Sets the game up on a fresh host and loads the launch scene. The launch begins with the host's frames.
void StartGame(Platform::Host& host);

} // namespace AppLogic
