#pragma once

#include <functional>
#include <optional>
#include <string>

#include "engine/http/HttpRequest.h"
#include "engine/http/HttpResponse.h"

namespace Zorvan {

// The browser tab of the desktop: a small window of its own over the app. Give it to
// DeviceBrowser::Visit.
class BrowserWindow {
 public:
  using Fetch = std::function<HttpResponse(const HttpRequest&)>;

  explicit BrowserWindow(Fetch fetch) : _fetch(std::move(fetch)) {}

  // Returns when the user has left the page, with the link back to the app.
  std::optional<std::string> operator()(const std::string& url) const;

 private:
  Fetch _fetch;
};

}  // namespace Zorvan
