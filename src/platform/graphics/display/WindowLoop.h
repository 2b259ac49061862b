#pragma once

namespace Platform {

class Host;

/// Runs a window's host in real time, fed with the window's events, until it has quit. Gives its exit code.
int RunInWindow(Host& host);

} // namespace Platform
