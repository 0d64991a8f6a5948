#pragma once

#include <string>

#include "engine/core/App.h"
#include "engine/window/Window.h"

namespace Zorvan {

class SceneObject;

// A window over the app, with an app of its own for one screen; the one below waits.
//   SideWindow window("Help");
//   Template::Instantiate<HelpScreen>(window.Root())->OnLeave = [&] { window.Close(); };
//   window.Run();
class SideWindow {
 public:
  explicit SideWindow(const std::string& title);
  ~SideWindow();
  SideWindow(const SideWindow&) = delete;

  // Where the screen belongs.
  SceneObject* Root() const { return _root; }
  // Returns when the screen or the user has closed the window.
  void Run();
  void Close() { _isOpen = false; }

 private:
  // Comes first, while the app below is still the current one.
  struct CoveredApp {
    CoveredApp();
  } _covered;
  App _app;
  App::Scope _scope{_app};
  std::unique_ptr<Window> _window;
  SceneObject* _root = nullptr;
  bool _isOpen = true;
};

}  // namespace Zorvan
