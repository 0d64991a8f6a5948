/*
 * Brings a guest through login, profile and download into an empty scene, so that tests meet the
 * global UI with nothing else around it. SetUp has to register the scenes before it taps the login
 * button, because the login leads into one of them. The helpers that follow act and then wait, so
 * a test can check the result right after the call.
 */
#pragma once

#include "app/core/MainSystem.h"
#include "app/core/SceneMainBase.h"
#include "app/core/SceneTransitionManager.h"
#include "app/ui/global/GlobalUIManager.h"
#include "app/ui/screens/SharedScreens.h"
#include "app/user/CharacterData.h"
#include "app/user/SignedIn.h"
#include "engine/window/Screen.h"
#include "tests/support/CityAppTest.h"
#include "tour/MenuSteps.h"
#include "tour/ScreenRest.h"

namespace Zorvan {

// A place with nothing in it but the global UI.
class BareScene : public SceneMainBase {
 public:
  std::optional<GlobalUISetting> GetGlobalUISetting() override {
    return GlobalUISetting{.EnableOnScreenControl = true,
                           .EnableElPanel = true,
                           .Control = ControlType::Menu | ControlType::LeftControls};
  }
};

// A guest in such a place.
class GlobalUiTest : public CityAppTest {
 protected:

  void SetUp() override {
    for (const char* name : {"MyRoom", "City", "Live", "Elsewhere"}) {
      // All four names lead to the same bare scene, so moving between them changes the scene
      // without changing what it allows.
      App().GetApp().Scenes().Register(name, [] { SceneObject::Create("Main")->Add<BareScene>(); });
    }
    // Nobody greets the guest.
    SharedScreen<LoginBonusParam>::Provide([](LoginBonusParam) -> Task<bool> { co_return false; });
    App().Tap("guestLoginButton");
    App().Agree();
    App().EnterProfile("ミオ");
    App().EnterBirthDate();
    App().Download();
    WaitForControls();
  }

  void WaitForControls() {
    App().Until([&] { return App().CanPress(MenuButton); }, "the menu button");
    App().Step(0.1);
  }
  void Enter(const std::string& scene) {
    MainSystem::Instance()->SceneTransition->GoTo(scene);
    // Waits for the name first, since the menu button of the scene being left might still take a
    // press.
    App().Until([&] { return App().SceneName() == scene; }, scene);
    WaitForControls();
  }
  // And lets what follows come to rest.
  void Use(std::string_view control) {
    App().Tap(control);
    AwaitRest(App());
  }
  void Back() {
    App().PressBack();
    AwaitRest(App());
  }

  static GlobalUIManager& Ui() { return GlobalUIManager::Current(); }
  static CharacterData& Me() { return SignedIn::Character(); }
};

}  // namespace Zorvan
