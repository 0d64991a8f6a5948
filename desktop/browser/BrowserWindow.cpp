#include "desktop/browser/BrowserWindow.h"

#include "desktop/browser/WebPageScreen.h"
#include "engine/assets/Template.h"
#include "engine/http/Url.h"
#include "engine/window/SideWindow.h"

namespace Zorvan {

std::optional<std::string> BrowserWindow::operator()(const std::string& url) const {
  std::optional<std::string> link;
  // The rest of the address may hold a secret.
  SideWindow window(Url::Parse(url).Host());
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
