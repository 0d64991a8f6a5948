#include "app/core/device/InAppBrowser.h"

#include "app/core/SingletonComponent.h"
#include "app/core/Startup.h"
#include "app/core/device/DeepLinks.h"
#include "engine/core/Wait.h"
#include "engine/device/Device.h"
#include "engine/device/DeviceBrowser.h"
#include "engine/platform/Platform.h"
#include "engine/text/Terminal.h"

namespace Zorvan {

namespace {

class WebViewRunner : public SingletonComponent<WebViewRunner> {
 public:
  bool IsRunning() const { return _isRunning; }
  Task<> ShowWebViewAsync(std::string url) {
    // A page that could not be opened must not keep the next one away.
    Platform::Current().Device().Browser->Show(url);
    _isRunning = true;
    // The frame in which the page comes up still runs to its end.
    co_await WaitUntil([this] { return !_isRunning && !App::Current().IsPaused(); }, LifeToken());
  }

 protected:
  // The page has covered the app; frames run again once it is gone.
  void OnAppPaused(bool paused) override {
    if (paused) _isRunning = false;
  }

 private:
  bool _isRunning = false;
};

bool IsFree() {
  return !WebViewRunner::Instance()->IsRunning();
}

}  // namespace

void InAppBrowser::Init() { Startup::InstantiateResident<WebViewRunner>("InAppBrowser"); }

void InAppBrowser::CleanUp() { Platform::Current().Device().Browser->Cookies.clear(); }

void InAppBrowser::Show(std::string url) { ShowAsync(std::move(url)).Forget(); }

Task<> InAppBrowser::ShowAsync(std::string url) {
  if (IsFree()) co_await WebViewRunner::Instance()->ShowWebViewAsync(std::move(url));
}

Task<std::string> InAppBrowser::ShowAndWaitForDeeplinkAsync(std::string url) {
  if (!IsFree()) co_return "";
  // A link of an earlier visit must not pass for this page's answer.
  std::string link;
  SubscriptionBag subscriptions;
  DeepLinks::OnActivated().Subscribe(subscriptions, [&](const std::string& url) { link = url; });
  co_await WebViewRunner::Instance()->ShowWebViewAsync(std::move(url));
  Terminal::Tell("Back from the browser with " + DeepLinks::WithoutQuery(link));
  co_return link;
}

}  // namespace Zorvan
