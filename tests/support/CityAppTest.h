#pragma once

#include <functional>
#include <memory>

#include "app/ZorvanApp.h"
#include "app/core/MainSystem.h"
#include "app/core/SceneTransitionManager.h"
#include "city/City.h"
#include "city/content/CityContent.h"
#include "engine/core/SceneManager.h"
#include "engine/device/Device.h"
#include "engine/device/DeviceBrowser.h"
#include "engine/store/Database.h"
#include "tests/support/AppTest.h"
#include "tests/support/TemporaryFolder.h"
#include "tests/support/TestCityOptions.h"
#include "tour/AtHome.h"

namespace Zorvan {

// A phone with the app, in a city that runs in memory. What the app keeps is in a folder, so that
// it can be started again.
class Phone : public AppDriver {
 public:
  Phone(City& city, std::string folder) : Phone(Options(city, std::move(folder))) {}
  explicit Phone(const PlatformOptions& options) : AppDriver(options) {}
  ~Phone() {
    GetApp().Close();
    EXPECT_EQ(Failures, std::vector<std::string>());
  }

  std::string SceneName() { return GetApp().Scenes().Active()->Name(); }
  Zorvan::Device& Device() { return Platform::Current().Device(); }

  // The way of a new user, in pieces.
  void Agree() {
    for (const char* document : {"tosAgreement", "privacyAgreement", "elAgreement"}) {
      Tap(std::string(document) + "/linkTrigger");
    }
    Tap("okButton");
  }
  void EnterProfile(const std::string& name) {
    Tap("userName");
    Type("userName", name);
    // The form drops what follows the choice of a field too closely.
    Step(0.5);
    Tap("createUser/okButton");
    Tap("confirmUser/okButton");
  }
  void EnterBirthDate() {
    Tap("inputButton");
    Tap("finishButton");
    Tap("okButton");
    WaitForText("変更はできません");
    Tap("okButton");
  }
  void Download() {
    WaitForText("ダウンロード容量");
    Tap("okButton");
  }
  // Past the navigator, in the clothes that the editor starts with.
  void CreateAvatar() {
    for (const char* button : {"nextTapButton", "nextTapButton", "okButton", "saveButton"}) Tap(button);
    WaitForText("作成確認");
    Tap("okButton");
  }
  void ArriveAsGuest(const std::string& name) {
    Tap("guestLoginButton");
    Agree();
    EnterProfile(name);
    EnterBirthDate();
    Download();
    WaitForHome();
  }
  void WaitForHome() { SettleAtHome(*this); }
  void GoToTitle() {
    MainSystem::Instance()->SceneTransition->GoTo(SceneTransitionManager::TITLE_SCENE);
    Until([this] { return SceneName() == SceneTransitionManager::TITLE_SCENE; }, "the title");
  }

 private:
  static PlatformOptions Options(City& city, std::string folder) {
    PlatformOptions options{.Folder = std::move(folder)};
    city.Connect(options);
    return options;
  }
};

class CityAppTest : public testing::Test {
 protected:
  explicit CityAppTest(CityOptions options = TestCityOptions()) : Town(std::move(options)) {
    Restart();
  }

  Phone& App() { return *_phone; }
  // The user closes the app and opens it again, perhaps on a phone that has changed meanwhile.
  void Restart(const std::function<void(Device&)>& change = nullptr) {
    _phone.reset();
    _phone = std::make_unique<Phone>(Town, _folder.Path());
    if (change) change(_phone->Device());
    ZorvanApp::Start({.APIUrl = "http://city.test", .S3Url = "http://city.test"});
  }
  std::size_t Asked(std::string_view path) { return Town.Script().Requests(path).size(); }

  City Town;

 private:
  const TemporaryFolder _folder;
  std::unique_ptr<Phone> _phone;
};

}  // namespace Zorvan
