#pragma once

#include "platform/core/RunState.h"
#include "platform/core/TypeName.h"
#include "platform/host/Host.h"
#include "platform/scene/Scenes.h"

namespace Vornet {

/// A registered component of which there is one: that of the loaded scenes, or else a new one on a kept object that
/// bears the class's name.
template <class T> class Singleton : public Platform::Component {
public:
    /// None once the application is quitting.
    static T* Instance()
    {
        Shared& shared = Platform::RunState<Shared>();
        if (shared.ApplicationIsQuitting)
            return nullptr;
        if (shared.Instance)
            return shared.Instance.Get();

        Platform::Scenes& scenes = Platform::Host::Current().Scenes();
        T* instance = scenes.First<T>();
        if (!instance) {
            Platform::SceneObject& object = scenes.Make(std::string(Platform::TypeName<T>()));
            scenes.KeepAlive(object);
            instance = &object.Add<T>();
        }
        shared.Instance = instance;
        return instance;
    }

protected:
    void Quitting() override { Platform::RunState<Shared>().ApplicationIsQuitting = true; }

private:
    struct Shared {
        Platform::Link<T> Instance;
        bool ApplicationIsQuitting = false;
    };
};

} // namespace Vornet
