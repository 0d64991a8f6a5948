/*
 * Puts a main system between recorded screens and loading panels, so tests can watch what the core
 * asks of them without any real user interface. A derived fixture calls StartMainSystem() first,
 * because Main(), Scenes() and _screens depend on it. Screen calls and control sounds go into one
 * shared log in the order they happen, and TakeLog() hands it over and empties it. Tests steer the
 * core by setting flags on the recorded objects.
 */
#pragma once

#include "app/core/IBackButtonHandle.h"
#include "app/core/IScreens.h"
#include "app/core/MainSystem.h"
#include "app/core/SceneTransitionManager.h"
#include "app/core/Startup.h"
#include "app/core/scene/Fader.h"
#include "app/core/scene/ILoadingPanel.h"
#include "app/masterdata/tables/AreaTables.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/ControlSound.h"
#include "engine/window/Screen.h"
#include "tests/support/AppTest.h"

namespace Zorvan {

// Writes down what the core asks of the screens.
struct RecordedScreens : IScreens {
  struct Handle : IBackButtonHandle {
    bool IsUsing = false;
    int Presses = 0;
    // The press is counted before the answer is given, so Presses tells that the handle was asked,
    // even when it declined.
    bool BackButtonPressHandle() override { return ++Presses, IsUsing; }
  };

  // Belongs to the fixture and is null until StartMainSystem() sets it. The methods that log use
  // it unchecked.
  std::vector<std::string>* Log = nullptr;
  bool HasMainViewToLeave = false;
  bool FailsToClose = false;
  Handle Dialogs, Views, GlobalUi;

  bool EnterBackButton() override { return HasMainViewToLeave; }
  std::optional<int> DialogLayer() const override { return std::nullopt; }
  std::vector<IBackButtonHandle*> BackButtonHandles() override {
    // The position in this list matters to the back key tests, which expect a handle that takes
    // the key to keep it from those after it.
    return {&Dialogs, &Views, &GlobalUi};
  }
  Task<> CloseViewsAsync(CancelToken token) override {
    // The exchange clears the flag, so one call fails and the next succeeds. The failing call logs
    // nothing.
    if (std::exchange(FailsToClose, false)) throw std::runtime_error("a view that won't close");
    Log->push_back("views closed");
    co_return;
  }
  void CloseDialogsAndPanels(bool) override { Log->push_back("dialogs closed"); }
  Task<> RotateAsync() override {
    // Reads the orientation before turning, so each call flips it: portrait becomes landscape, and
    // a second call brings portrait back.
    const bool isLandscape = Screen::Current().IsLandscape();
    Screen::Current().Turn(isLandscape ? ScreenOrientation::Portrait
                                       : ScreenOrientation::LandscapeLeft);
    Log->push_back("rotated");
    co_return;
  }
};

struct RecordedPanel : ILoadingPanel {
  Ref<Fader> Fade;
  bool IsShown = false;
  bool IsForced = false;
  Box<MasterExclusiveLoading> Look;
  bool IsLost = false;
  // Grows through all loads and is not cleared here. A call to SetProgressMax() appears as 1, just
  // like SetProgress(1).
  std::vector<float> Progress;

  void SetActive(bool isActive) override {}
  Fader* Cover() override { return Fade; }
  void Show(bool isForceOrientationChange) override {
    IsShown = true;
    IsForced = isForceOrientationChange;
  }
  void Hide() override { IsShown = false; }
  bool IsLoadingWindowActive() const override { return IsShown; }
  void SetProgress(float value) override { Progress.push_back(value); }
  void SetProgressMax() override { Progress.push_back(1); }
  Task<> SetExclusiveLoading(Box<MasterExclusiveLoading> record, bool) override {
    // Kept before the possible throw, so a test can see which record was asked for even when its
    // picture fails to load.
    Look = record;
    if (IsLost) throw std::runtime_error("a picture of a newer version");
    co_return;
  }
};

// An app whose main system runs between recorded screens.
class CoreTestBase : public AppTest {
 protected:
  void StartMainSystem() {
    // Set before the start, so sounds played while starting are logged too, among the screen
    // calls.
    ControlSound::Current().Player = [this](const std::string& key, float) { _log.push_back(key); };
    Startup::StartUp([this](MainSystem& main) {
      auto screens = std::make_unique<RecordedScreens>();
      // The main system takes ownership below. The plain pointer is for the tests and is valid
      // while main.Screens holds the object.
      _screens = screens.get();
      _screens->Log = &_log;
      main.Screens = std::move(screens);
      main.SceneTransition = main.Owner()->Add<SceneTransitionManager>();
      // Both panels are members of the fixture and are passed on by address, while each one's
      // Fader sits on an object created under the main system.
      for (RecordedPanel* panel : {&_panel, &_exclusivePanel}) {
        panel->Fade = SceneObject::Create("cover", main.Owner())->Add<Fader>();
      }
      main.SceneTransition->SetLoadingPanels(&_panel, &_exclusivePanel);
    });
  }
  MainSystem& Main() { return *MainSystem::Instance(); }
  SceneTransitionManager& Scenes() { return *Main().SceneTransition; }
  SceneManager& LoadedScenes() { return GetApp().Scenes(); }

  // Long enough for any scene change.
  void Settle() { Step(6); }
  std::vector<std::string> TakeLog() { return std::exchange(_log, {}); }

  std::vector<std::string> _log;
  RecordedScreens* _screens = nullptr;
  RecordedPanel _panel;
  RecordedPanel _exclusivePanel;
};

}  // namespace Zorvan
