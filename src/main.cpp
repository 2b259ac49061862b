#include "app/GameTypes.h"
#include "platform/host/Host.h"

int main()
{
    Platform::Host host({});
    AppLogic::RegisterGameTypes(host.Types());
    return host.ExitCode();
}
