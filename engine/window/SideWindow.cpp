#include "engine/window/SideWindow.h"

#include "engine/core/MainQueue.h"
#include "engine/platform/Platform.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/EventSystem.h"

namespace Zorvan {

// The second click on what opens the window would be heard after it, and open it again.
SideWindow::CoveredApp::CoveredApp() {
  if (!App::HasCurrent()) return;
  EventSystem::Current().IsEnabled = false;
  App::Current().Queue()->Post([] { EventSystem::Current().IsEnabled = true; });
}

SideWindow::SideWindow(const std::string& title) {
  Platform::Install(_app);
  EventSystem::Current();
  _window = std::make_unique<Window>(_app, Window::Options{.Title = title, .ShowsWorld = false});
  _root = Canvas::Create("screen")->Owner();
}

SideWindow::~SideWindow() {
  _app.Close();
}

void SideWindow::Run() {
  // A second click on what opens it, made while it comes up, leaves the keys with the app below.
  _window->Pump();
  _window->Raise();
  while (_isOpen && _window->Pump()) {
    _app.RunFrame();
    _window->Present();
  }
}

}  // namespace Zorvan
