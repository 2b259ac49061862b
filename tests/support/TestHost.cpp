#include "support/TestHost.h"

#include "platform/content/Assets.h"
#include "platform/host/Clock.h"
#include "platform/scene/Scenes.h"
#include "platform/scene/Template.h"

#include <gtest/gtest.h>

#include <cmath>
#include <filesystem>

using namespace Platform;

namespace {

std::string MakeTemporaryFolder()
{
    std::string pattern = std::filesystem::temp_directory_path() / "airport-test-XXXXXX";
    if (!mkdtemp(pattern.data()))
        throw std::runtime_error("No temporary folder can be made");
    return pattern;
}

int FramesIn(float seconds)
{
    return static_cast<int>(std::lround(seconds / TestHost::FrameSeconds));
}

} // namespace

TestHost::TestHost(HostOptions options)
    : _options(std::move(options)),
      _ownsHomeFolder(_options.HomeFolder.empty()),
      _listener([this](const LogEntry& entry) {
          if (entry.IsError())
              _errors.push_back(entry.Message + (entry.Stack.empty() ? "" : " (in " + entry.Stack + ")"));
      })
{
    Log::PrintFrom(LogKind::Warning);
    if (_ownsHomeFolder)
        _options.HomeFolder = MakeTemporaryFolder();
    _options.Seed = _options.Seed.value_or(1);
    _host = std::make_unique<Host>(_options);
}

TestHost::~TestHost()
{
    _host.reset();
    Log::DeliverWaiting();
    for (const std::string& error : _errors)
        ADD_FAILURE() << "Unexpected error in the log: " << error;
    if (_ownsHomeFolder)
        std::filesystem::remove_all(_options.HomeFolder);
}

void TestHost::Step(int frames)
{
    for (int i = 0; i < frames; ++i)
        _host->Step(FrameSeconds);
}

void TestHost::Play(float seconds)
{
    Step(FramesIn(seconds));
}

bool TestHost::PlayUntil(const std::function<bool()>& condition, float atMostSeconds)
{
    for (int left = FramesIn(atMostSeconds); !condition(); --left) {
        if (left == 0)
            return false;
        Step();
    }
    return true;
}

SceneObject& TestHost::Make(std::string treeText, SceneObject* parent)
{
    const std::string address = "test/Tree" + std::to_string(++_madeTrees);
    _host->Assets().Add(address, std::move(treeText));
    return _host->Scenes().Copy(_host->Assets().Get<Template>(address), parent);
}

void TestHost::Restart(double secondsLater)
{
    const int64_t now = _host->Clock().UtcNow();
    _host.reset();
    _host = std::make_unique<Host>(_options);
    _host->Clock().SetUtcNow(now + std::llround(secondsLater));
}

bool TestHost::TookError(std::string_view partOfMessage)
{
    Log::DeliverWaiting();
    return std::erase_if(_errors, [&](const std::string& error) { return error.find(partOfMessage) != error.npos; })
        > 0;
}
