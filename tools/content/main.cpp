#include "app/GameTypes.h"
#include "content/ContentBuild.h"
#include "content/Steps.h"
#include "platform/host/Host.h"

#include <fmt/core.h>

/// Turns content/ into the files that the game loads, and refuses what the game couldn't use.
int main(int argc, char** argv)
try {
    if (argc != 3) {
        fmt::print(stderr, "usage: build_content SOURCE_FOLDER OUTPUT_FOLDER\n");
        return 2;
    }
    const std::string output = argv[2];

    // The host starts without content, so that nothing is left over from the last build.
    const std::string scratch = output + "-cache/host";
    Platform::Host host({.ContentFolder = scratch, .HomeFolder = scratch, .Seed = 1});
    AppLogic::RegisterGameTypes(host.Types());

    Content::ContentBuild build(argv[1], output);
    Content::RunAllSteps(build);
    build.Finish();

    for (const std::string& refusal : build.Refusals())
        fmt::print(stderr, "content: {}\n", refusal);
    return build.Refusals().empty() ? 0 : 1;
} catch (const std::exception& error) {
    fmt::print(stderr, "content: {}\n", error.what());
    return 1;
}
