#pragma once

#include "app/Prelude.h"
#include "framework/messages/MessageSystem.h"
#include "platform/core/Math.h"
#include "platform/core/Ref.h"

#include <vector>

namespace Platform {
class SoundSource;
}

namespace AppLogic {

class AudioPlayInScene;

/// Lets the player hear what the camera looks at: the sounds of places, and the murmur of a crowd.
class AudioInSceneManager {
public:
    void Init(); // on entering a map
    void Update();
    void Clear(); // on leaving it

private:
    void EvaluateMurmur(const Vec3& listener);
    void OnAllSoundMute();

    std::vector<Ref<AudioPlayInScene>> _playList;
    Ref<SoundSource> _crowedSource; // it plays on, silently, between two crowds
    bool _isCrowedTriggered = false;
    float _timeCount = 0; // unscaled seconds since the last evaluation
    Subscription _allSoundStop;
};

} // namespace AppLogic
