#pragma once

#include "framework/FrameworkTypes.h"
#include "platform/content/Assets.h"
#include "support/TestHost.h"

/// A host that knows the framework's types and has no content but what the test gives it.
class FrameworkHost : public TestHost {
public:
    explicit FrameworkHost(Platform::HostKind kind = Platform::HostKind::Headless)
        : TestHost({.Kind = kind, .ContentFolder = "no-content"})
    {
        Prepare();
    }

    void Configure(const std::string& name, std::string text)
    {
        (*this)->Assets().AddResource("GameConfigs/" + name, text);
        _configs.emplace_back(name, std::move(text));
    }

    /// The next run, with the same configuration and preferences.
    void Relaunch()
    {
        (*this)->SetPaused(true); // which writes the preferences
        Restart();
        Prepare();
        for (auto& [name, text] : std::exchange(_configs, {}))
            Configure(name, text);
    }

private:
    void Prepare()
    {
        Vornet::RegisterFrameworkTypes((*this)->Types());
        (*this)->Assets().AddResource("BuildRuntimeConfig", "{}");
    }

    std::vector<std::pair<std::string, std::string>> _configs;
};
