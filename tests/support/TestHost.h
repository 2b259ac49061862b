#pragma once

#include "platform/core/Log.h"
#include "platform/host/Host.h"

#include <functional>
#include <memory>
#include <string>
#include <vector>

namespace Platform {
class SceneObject;
}

/// A host with a fixed seed and a home folder of its own, stepped by hand. An error in the log that the test hasn't
/// taken with `TookError` fails the test.
class TestHost {
public:
    static constexpr float FrameSeconds = 1.0f / 30;

    explicit TestHost(Platform::HostOptions options = {});
    ~TestHost();

    Platform::Host& operator*() { return *_host; }
    Platform::Host* operator->() { return _host.get(); }

    void Step(int frames = 1);
    void Play(float seconds);
    /// False when the condition didn't come true in that time.
    bool PlayUntil(const std::function<bool()>& condition, float atMostSeconds = 60);

    /// A copy of the tree that this text describes.
    Platform::SceneObject& Make(std::string treeText, Platform::SceneObject* parent = nullptr);

    /// Ends the host without warning, as a kill would, and starts another on the same home folder, this much later.
    void Restart(double secondsLater = 0);

    /// Whether an error with this text has been logged; it then no longer counts against the test.
    bool TookError(std::string_view partOfMessage);
    const std::vector<std::string>& Errors() const { return _errors; }

private:
    Platform::HostOptions _options;
    bool _ownsHomeFolder;
    std::vector<std::string> _errors;
    Platform::LogListener _listener;
    std::unique_ptr<Platform::Host> _host;
    int _madeTrees = 0;
};
