/*
 * Sets up the system bars, builds the resident main system, then leaves a task waiting for a scene
 * to load before analytics and the in-app browser start.
 */
#include "app/core/Startup.h"

#include "app/core/MainSystem.h"
#include "app/core/PlayerDataManager.h"
#include "app/core/analytics/AnalyticsSessionManager.h"
#include "app/core/device/InAppBrowser.h"
#include "engine/device/Device.h"
#include "engine/device/DeviceScreen.h"
#include "engine/platform/Platform.h"

namespace Zorvan {

namespace {

Task<> StartWhatNeedsAScene(CancelToken token) {
  co_await App::Current().Scenes().OnLoaded().First(nullptr, token);
  AnalyticsSessionManager::Initialize();
  InAppBrowser::Init();
}

}  // namespace

void Startup::StartUp(const std::function<void(MainSystem&)>& fill) {
  DeviceScreen& screen = *Platform::Current().Device().Screen;
  screen.InsetNavigationBars();
  screen.ShowStatusBar(true);
  MainSystem* mainSystem = InstantiateResident<MainSystem>("MainSystem", [&](MainSystem& main) {
    // Before the managers that follow the player's area.
    main.PlayerData = std::make_unique<PlayerDataManager>();
    fill(main);
  });
  // Not awaited, since the scene it waits for loads only after this returns; the token ties the
  // wait to the main system's life.
  StartWhatNeedsAScene(mainSystem->LifeToken()).Forget();
}

}  // namespace Zorvan
