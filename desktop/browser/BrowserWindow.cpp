#include "desktop/browser/BrowserWindow.h"

#include "app/masterdata/ChosenLanguage.h"
#include "desktop/browser/WebPageScreen.h"
#include "engine/assets/Template.h"
#include "engine/core/Wait.h"
#include "engine/http/Url.h"
#include "engine/window/SideWindow.h"

namespace Zorvan {

namespace {

// The page may take its time; until then the window has been drawn. Its first frame comes late
// where it takes long to make.
Task<> OpenSoonAsync(Ref<WebPageScreen> page, std::string url) {
  co_await NextFrame();
  co_await Delay(0.1);
  if (page) page->Open(url);
}

}  // namespace

std::optional<std::string> BrowserWindow::operator()(const std::string& url) const {
  std::optional<std::string> link;
  // The window has an app of its own, where nobody has chosen any.
  const std::string language(ChosenLanguage().Locale);
  // The rest of the address may hold a secret.
  SideWindow window(Url::Parse(url).Host());
  auto* page = Template::Instantiate<WebPageScreen>(window.Root());
  page->Fetch = [&](HttpRequest request) {
    request.Headers.Set("Accept-Language", language);
    return _fetch(request);
  };
  page->OnLeave = [&](std::optional<std::string> answer) {
    link = std::move(answer);
    window.Close();
  };
  OpenSoonAsync(Ref<WebPageScreen>(page), url).Forget();
  window.Run();
  return link;
}

}  // namespace Zorvan
