/*
 * Gives tests a city that serves asset bundles from a temporary folder, and an app that is
 * connected to it. Write puts source files into the folder, Publish packs them as version 1.0.0,
 * and the app's RemoteAssetManager then finds them after InitializeAsync. Master data doesn't come
 * from the city: the app takes it from the Master member.
 */
#pragma once

#include <filesystem>
#include <fstream>

#include "app/api/facade/ZorvanServiceSettings.h"
#include "app/assets/RemoteAssetManager.h"
#include "app/core/MainSystem.h"
#include "app/core/Startup.h"
#include "app/masterdata/AllMasterdata.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/ui/AppScreens.h"
#include "city/City.h"
#include "city/content/CityContent.h"
#include "engine/assets/BundleWriter.h"
#include "tests/app/core/CoreTestBase.h"
#include "tests/support/TestCityOptions.h"
#include "tests/support/TemporaryFolder.h"

namespace Zorvan {

// A city whose downloads a test packs itself.
struct AssetTown {
  AssetTown()
      : Town(
            {.Content = Content(), .AssetBuilds = Folder.Path() + "/builds", .PasswordRounds = 1}) {
  }

  static std::shared_ptr<const CityContent> Content() {
    const auto& content = DemoContent();
    return content;
  }
  PlatformOptions Connected() {
    PlatformOptions options;
    Town.Connect(options);
    return options;
  }

  void Write(const std::string& path, const std::string& text) {
    const std::filesystem::path file = Folder.Path() + "/source/" + path;
    std::filesystem::create_directories(file.parent_path());
    // The stream is closed at the end of this statement, so a Publish right after it sees the
    // whole text. Writing the same path again replaces the file.
    std::ofstream(file, std::ios::binary) << text;
  }
  void Publish() {
    // Packs the whole source folder each time, including what was written before an earlier
    // Publish.
    WriteBundles({Folder.Path() + "/source"}, Folder.Path() + "/builds/Default/Android", "1.0.0");
  }
  // How often something below this address was asked for, wherever it ends.
  int Asked(std::string_view part) {
    int count = 0;
    for (const HttpRequest& request : Town.Script().Requests()) {
      count += request.Url.find(part) != std::string::npos;
    }
    return count;
  }

  // Must stand before Town, whose constructor needs the folder's path. It also outlives Town, as
  // members are destroyed in reverse order.
  TemporaryFolder Folder;
  City Town;
};

// An app with its dialogs and scene changes in such a city.
class AssetTownTest : protected AssetTown, public AppTest {
 protected:
  // AssetTown is the first base, so Town exists when Connected() prepares the options for AppTest.
  AssetTownTest() : AppTest(AssetTown::Connected()) {
    ZorvanServiceSettings::Current().S3Url = "http://city.test";
    GetApp().Scenes().Register("Title", [] {});
    Startup::StartUp([this](MainSystem& main) {
      // Download reads Master when it is called, not when this is set up.
      main.MasterData =
          std::make_unique<MasterDataManager>([this](CancelToken) { return Download(); });
      main.RemoteAssets = std::make_unique<RemoteAssetManager>();
      AppScreens::AddTo(main);
      main.SceneTransition = main.Owner()->Add<SceneTransitionManager>();
      _panel.Fade = SceneObject::Create("cover", main.Owner())->Add<Fader>();
      main.SceneTransition->SetLoadingPanels(&_panel);
    });
    // Has to be filled before InitAsync, which gets its data from Download.
    Master = Content()->Master();
    MasterDataManager::Current().InitAsync().Result();
    Step();
  }

  RemoteAssetManager& Assets() { return *MainSystem::Instance()->RemoteAssets; }

  // Waits for the end; what ended the task is thrown.
  template <class T>
  T Finish(Task<T> task) {
    task.State()->MarkObserved();
    Until([&] { return !task.IsPending(); }, "the end of the task");
    return task.Result();
  }
  void PublishAndSetUp() {
    Publish();
    // Needs a published catalogue, so Publish comes first.
    Finish(Assets().InitializeAsync());
  }

  AllMasterdata Master;

 private:
  Task<SystemMasterdataGetResponse> Download() {
    SystemMasterdataGetResponse response;
    response.Data = Master;
    co_return response;
  }

  RecordedPanel _panel;
};

}  // namespace Zorvan
