#include "app/core/Startup.h"

#include "app/core/MainSystem.h"
#include "app/core/analytics/AnalyticsSessionManager.h"
#include "app/core/device/InAppBrowser.h"
#include "engine/device/Device.h"
#include "engine/device/DeviceScreen.h"
#include "engine/platform/Platform.h"

namespace Zorvan {

void Startup::StartUp(const std::function<void(MainSystem&)>& fill) {
  Platform::Current().Device().Screen->ShowStatusBar(true);
  MainSystem* mainSystem = InstantiateResident<MainSystem>("MainSystem", fill);
  // These wait for the first scene.
  App::Current().Scenes().OnLoaded().First(nullptr, mainSystem->LifeToken()).OnEnd([] {
    AnalyticsSessionManager::Initialize();
    InAppBrowser::Init();
  });
}

}  // namespace Zorvan
