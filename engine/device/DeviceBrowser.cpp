#include "engine/device/DeviceBrowser.h"

#include "engine/core/AtEnd.h"
#include "engine/device/DeviceLife.h"

namespace Zorvan {

void DeviceBrowser::Open(const std::string& url) {
  Opened.push_back(url);
  if (OpenOutside && OpenOutside(url)) return;
  Leave(url);
}

void DeviceBrowser::Show(const std::string& url) {
  Shown.push_back(url);
  Leave(url);
}

void DeviceBrowser::Leave(const std::string& url) {
  _post([this, url] {
    _life.Leave();
    if (StaysOnPage) return;
    std::optional<Answer> answer;
    const AtEnd back([&] { answer ? Return(answer->Link, answer->Page) : Return(); });
    if (Visit) answer = Visit(url);
  });
}

void DeviceBrowser::Return(const std::optional<std::string>& link, const std::string& page) {
  // The link is there before the app's next frame, so that whoever waits for the return finds it.
  if (link) _links.Activate(*link, page);
  _life.Return();
}

}  // namespace Zorvan
