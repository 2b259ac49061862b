/*
 * Keeps a shared flag that a quit handler sets, and draws random numbers from the host's
 * generator. `Init` registers that handler, so without it the flag stays false.
 */
#include "framework/utility/GameUtility.h"

#include "platform/core/Random.h"
#include "platform/core/RunState.h"
#include "platform/host/Host.h"

namespace Vornet {

using namespace Platform;

namespace {

struct Application {
    bool IsQuit = false;
};

} // namespace

void GameUtility::Init()
{
    Host::Current().AddQuitHandler([] {
        RunState<Application>().IsQuit = true;
        return true;
    });
}

bool GameUtility::IsApplicationQuit()
{
    return RunState<Application>().IsQuit;
}

float GameUtility::RandomUniform()
{
    return Host::Current().Random().Float(0, 1);
}

int GameUtility::RandomIndex(int count)
{
    return Host::Current().Random().Int(0, count);
}

} // namespace Vornet
