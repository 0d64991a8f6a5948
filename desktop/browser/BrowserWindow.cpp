#include "desktop/browser/BrowserWindow.h"

#include "desktop/browser/WebPageScreen.h"
#include "engine/assets/Template.h"
#include "engine/window/SideWindow.h"

namespace Zorvan {

std::optional<std::string> BrowserWindow::operator()(const std::string& url) const {
  std::optional<std::string> link;
  SideWindow window(url);
  auto* page = Template::Instantiate<WebPageScreen>(window.Root());
  page->Fetch = _fetch;
  page->OnLeave = [&](std::optional<std::string> answer) {
    link = std::move(answer);
    window.Close();
  };
  page->Open(url);
  window.Run();
  return link;
}

}  // namespace Zorvan
