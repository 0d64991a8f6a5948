/*
 * Brings up an app's main system on the demo content and gives the test its dialogs and views. The
 * constructor assembles the system, loads the master data and takes one step, so a test body
 * starts with all of that done. Sounds that controls ask for are not played but listed by key in
 * Sounds, in the order they came.
 */
#pragma once

#include "app/assets/RemoteAssetManager.h"
#include "app/core/MainSystem.h"
#include "app/core/SceneTransitionManager.h"
#include "app/core/Startup.h"
#include "app/masterdata/AllMasterdata.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/ui/AppScreens.h"
#include "app/ui/dialogs/DialogManager.h"
#include "app/ui/tips/TutorialTipsManager.h"
#include "app/ui/views/ViewManager.h"
#include "city/content/CityContent.h"
#include "engine/ui/ControlSound.h"
#include "tests/support/AppTest.h"
#include "tests/support/TestCityOptions.h"

namespace Zorvan {

// An app with its views and dialogs and the city's master data, and no server.
class ScreenTest : public AppTest {
 protected:
  explicit ScreenTest(const PlatformOptions& options = {}) : AppTest(options) {
    Startup::StartUp([](MainSystem& mainSystem) {
      mainSystem.MasterData =
          std::make_unique<MasterDataManager>([](CancelToken) { return Content(); });
      mainSystem.RemoteAssets = std::make_unique<RemoteAssetManager>();
      AppScreens::AddTo(mainSystem);
      mainSystem.TutorialTipsManager = mainSystem.Owner()->Add<TutorialTipsManager>();
      mainSystem.SceneTransition = mainSystem.Owner()->Add<SceneTransitionManager>();
    });
    ControlSound::Current().Player = [this](const std::string& key, float) {
      Sounds.push_back(key);
    };
    // Taken without a frame in between, which relies on Content answering without waiting for
    // anything.
    MasterDataManager::Current().InitAsync().Result();
    Step();
  }

  DialogManager& Dialogs() { return *MainSystem::Instance()->Dialog; }
  ViewManager& Views() { return *MainSystem::Instance()->ViewManager; }

  std::vector<std::string> Sounds;

 private:
  static Task<SystemMasterdataGetResponse> Content() {
    const auto& content = DemoContent();
    SystemMasterdataGetResponse response;
    // Points at the master data but shares ownership of the whole content, so no rows are copied
    // and they live as long as the response does.
    response.Data = std::shared_ptr<const AllMasterdata>(content, &content->Master());
    co_return response;
  }
};

}  // namespace Zorvan
