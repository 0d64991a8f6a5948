/*
 * Shows a web page in a window with an App of its own, and returns the answer that the page gives
 * on leaving, or nothing if the window is closed first. The call blocks and runs the frames itself
 * until either happens.
 */
#include "app/startup/browser/BrowserWindow.h"

#include "app/startup/browser/WebPageScreen.h"
#include "engine/assets/Template.h"
#include "engine/core/App.h"
#include "engine/platform/Platform.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/EventSystem.h"
#include "engine/window/Window.h"

namespace Zorvan {

std::optional<std::string> BrowserWindow::operator()(const std::string& url) const {
  App app;
  const App::Scope scope(app);
  Platform::Install(app);
  EventSystem::Current();
  Window window(app, {.Title = url, .Width = 450, .Height = 800});

  std::optional<std::string> link;
  bool isOpen = true;
  auto* page = Template::Instantiate<WebPageScreen>(Canvas::Create("page")->Owner());
  page->Fetch = _fetch;
  // Captures locals by reference, which hold because the frame loop runs within this same call.
  page->OnLeave = [&](std::optional<std::string> answer) {
    link = std::move(answer);
    isOpen = false;
  };
  page->Open(url);
  while (isOpen && window.Pump()) {
    app.RunFrame();
    window.Present();
  }
  app.Close();
  return link;
}

}  // namespace Zorvan
