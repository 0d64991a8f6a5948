#include "desktop/browser/BrowserWindow.h"

#include "app/masterdata/ChosenLanguage.h"
#include "desktop/browser/WebPageScreen.h"
#include "engine/assets/Template.h"
#include "engine/http/Url.h"
#include "engine/platform/Platform.h"
#include "engine/window/SideWindow.h"

namespace Zorvan {

namespace {

constexpr int TimeoutSeconds = 30;

}  // namespace

std::optional<DeviceBrowser::Answer> ShowInBrowserWindow(const std::string& url) {
  std::optional<DeviceBrowser::Answer> link;
  // The window has an app of its own, where nobody has chosen any.
  const std::string language(ChosenLanguage().Locale);
  // The rest of the address may hold a secret.
  SideWindow window(Url::Parse(url).Host());
  auto* page = Template::Instantiate<WebPageScreen>(window.Root());
  page->Fetch = [&language](HttpRequest request, CancelToken token) {
    request.Headers.Set("Accept-Language", language);
    request.TimeoutSeconds = TimeoutSeconds;
    request.FollowsRedirects = false;
    return SendHttp(std::move(request), std::move(token));
  };
  page->OnLeave = [&](std::optional<DeviceBrowser::Answer> answer) {
    link = std::move(answer);
    window.Close();
  };
  page->Open(url);
  window.Run();
  return link;
}

}  // namespace Zorvan
