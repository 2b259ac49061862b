#include "app/StartGame.h"

#include "app/GameTypes.h"
#include "app/sdk/AdsDummyCanvas.h"
#include "app/sdk/SdkAdManager.h"
#include "app/utility/GameCurrencyUtility.h"
#include "framework/audio/AudioManager.h"
#include "framework/console/GameConsole.h"
#include "framework/messages/MessageSystem.h"
#include "framework/performance/PerformanceManager.h"
#include "framework/utility/GameUtility.h"
#include "platform/content/Assets.h"
#include "platform/graphics/Graphics.h"
#include "platform/graphics/Texture.h"
#include "platform/host/Host.h"
#include "platform/scene/Scenes.h"
#include "rendering/batch/BatchRenderer.h"
#include "rendering/skinned/FastSkinMeshStateManager.h"
#include "shop/IAPManager.h"

namespace AppLogic {

namespace {

void SetUpBeforeFirstScene(Host& host)
{
    RegisterGameTypes(host.Types());
    MessageSystem::Init();
    GameUtility::Init();
}

void SetUpAfterFirstScene(Host& host)
{
    Graphics::Current().SetWindowIcon(host.Assets().Get<Texture>("textures/window-icon"));
    AudioManager::Initialize();
    GameConsole::Init();
}

/// The lower rooms know nothing of the game: where they have to reach up, they are handed a function.
void ConnectLowerRooms(Host& host)
{
    SetCurrencySpriteLookup(&GameCurrencyUtility::GetCurrencySprite);
    GameConsole::SetMediationDebugger(&SdkAdManager::ShowMediationDebugger);
    PerformanceManager::SetLodTargets({
        .Characters = &FastSkinMeshStateManager::SetAllStateLodIndex,
        .SceneMeshes = [](int level) { BatchRenderer::Current().SetCurrentLodLevel(level); },
    });
    AdsDummyCanvas::AskForStandIn(host.Phone());
    host.Phone().PriceTextOf = &IAPManager::ListPriceText;
}

} // namespace

void StartGame(Host& host)
{
    SetUpBeforeFirstScene(host);
    if (!host.Scenes().LoadNow("scenes/Launch", LoadMode::Replace))
        throw std::runtime_error("The launch scene is missing: has the content been built?");
    SetUpAfterFirstScene(host);
    ConnectLowerRooms(host);
}

} // namespace AppLogic
