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
    std::optional<std::string> link;
    const AtEnd back([&] { Return(link); });
    if (Visit) link = Visit(url);
  });
}

void DeviceBrowser::Return(const std::optional<std::string>& link) {
  // The link is there before the app's next frame, so that whoever waits for the return finds it.
  if (link) _links.Activate(*link);
  _life.Return();
}

}  // namespace Zorvan
