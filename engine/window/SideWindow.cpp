#include "engine/window/SideWindow.h"

#include "engine/platform/Platform.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/EventSystem.h"

namespace Zorvan {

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
  while (_isOpen && _window->Pump()) {
    _app.RunFrame();
    _window->Present();
  }
}

}  // namespace Zorvan
