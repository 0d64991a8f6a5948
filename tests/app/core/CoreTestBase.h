#pragma once

#include <gtest/gtest.h>

#include "app/core/IBackButtonHandle.h"
#include "app/core/IScreens.h"
#include "app/core/MainSystem.h"
#include "app/core/SceneTransitionManager.h"
#include "app/core/Startup.h"
#include "app/core/scene/Fader.h"
#include "app/core/scene/ILoadingPanel.h"
#include "engine/device/Device.h"
#include "engine/input/Input.h"
#include "engine/platform/Platform.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/window/Screen.h"

namespace Zorvan {

// Writes down what the core asks of the screens.
struct RecordedScreens : IScreens {
  struct Handle : IBackButtonHandle {
    bool IsUsing = false;
    int Presses = 0;
    bool BackButtonPressHandle() override { return ++Presses, IsUsing; }
  };

  std::vector<std::string>* Log = nullptr;
  bool HasMainViewToLeave = false;
  bool FailsToClose = false;
  Handle Dialogs, Views, GlobalUi;

  bool EnterBackButton() override { return HasMainViewToLeave; }
  std::vector<IBackButtonHandle*> BackButtonHandles() override {
    return {&Dialogs, &Views, &GlobalUi};
  }
  Task<> CloseViewsAsync(CancelToken token) override {
    if (std::exchange(FailsToClose, false)) throw std::runtime_error("a view that won't close");
    Log->push_back("views closed");
    co_return;
  }
  void CloseDialogsAndPanels() override { Log->push_back("dialogs closed"); }
  Task<> RotateAsync() override {
    const bool isLandscape = Screen::Current().IsLandscape();
    Screen::Current().Turn(isLandscape ? ScreenOrientation::Portrait
                                       : ScreenOrientation::LandscapeLeft);
    Log->push_back("rotated");
    co_return;
  }
  void ResetSticks() override {}
};

struct RecordedPanel : ILoadingPanel {
  Ref<Fader> Fade;
  bool IsShown = false;
  bool IsForced = false;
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
};

// An app whose main system runs between recorded screens, on a clock that the test steps.
class CoreTestBase : public testing::Test {
 protected:
  CoreTestBase() : _platform(Platform::Install(_app)), _scope(_app) {
    _app.Time().SetManual();
    _app.OnUnobservedFailure = [this](std::exception_ptr) { ++_failures; };
  }

  void StartMainSystem() {
    Startup::StartUp([this](MainSystem& main) {
      auto screens = std::make_unique<RecordedScreens>();
      _screens = screens.get();
      _screens->Log = &_log;
      main.Screens = std::move(screens);
      main.PlaySe = [this](const std::string& key) { _log.push_back(key); };
      main.SceneTransition = main.Owner()->Add<SceneTransitionManager>();
      _panel.Fade = main.Owner()->Add<Fader>();
      main.SceneTransition->SetLoadingPanels(&_panel);
    });
  }
  SceneTransitionManager& Scenes() { return *MainSystem::Instance()->SceneTransition; }

  void Step(double seconds = 1.0 / 60) {
    _app.Time().Advance(seconds);
    _app.RunFrame();
  }
  // Long enough for any scene change.
  void Settle() {
    for (int i = 0; i < 60; ++i) Step(0.1);
  }
  std::vector<std::string> TakeLog() { return std::exchange(_log, {}); }

  int _failures = 0;
  std::vector<std::string> _log;
  RecordedScreens* _screens = nullptr;
  RecordedPanel _panel;
  App _app;
  Platform& _platform;
  App::Scope _scope;
};

}  // namespace Zorvan
