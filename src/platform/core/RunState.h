#pragma once

namespace Platform {

void AtEndOfRun(void (*end)());

/// Destroys every run state, the youngest first. The host does this when it goes.
void EndRun();

/// The one `T` of this run of the game, made on first use. Static services keep their state here and not in statics,
/// so that a process can end one game and start another. Main thread only.
template <class T> T& RunState()
{
    static T* state = nullptr;
    if (!state) {
        state = new T();
        AtEndOfRun([] {
            delete state;
            state = nullptr;
        });
    }
    return *state;
}

} // namespace Platform
