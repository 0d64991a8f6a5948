/*
 * Starts the app's screens for each test and lets it run one step, then keeps a record of the
 * sounds that play and of each call to the player's resume callback.
 */
#pragma once

#include "app/core/MainSystem.h"
#include "app/core/Startup.h"
#include "app/ui/AppScreens.h"
#include "app/ui/dialogs/DialogManager.h"
#include "app/ui/views/ViewManager.h"
#include "engine/ui/ControlSound.h"
#include "tests/support/AppTest.h"

namespace Zorvan {

// An app with its views and dialogs, and nothing behind them.
class ScreenTest : public AppTest {
 protected:
  ScreenTest() {
    Startup::StartUp([](MainSystem& mainSystem) { AppScreens::AddTo(mainSystem); });
    // Keeps the keys in the order played, so a test can compare the whole list.
    ControlSound::Current().Player = [this](const std::string& key, float) { Sounds.push_back(key); };
    Dialogs().ResumePlayer = [this] { ++Resumed; };
    Step();
  }

  DialogManager& Dialogs() { return *MainSystem::Instance()->Dialog; }
  ViewManager& Views() { return *MainSystem::Instance()->ViewManager; }

  std::vector<std::string> Sounds;
  int Resumed = 0;
};

}  // namespace Zorvan
