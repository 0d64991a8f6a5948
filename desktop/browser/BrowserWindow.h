#pragma once

#include <optional>
#include <string>

#include "engine/device/DeviceBrowser.h"

namespace Zorvan {

// The browser tab of the desktop: a small window of its own over the app. Returns when the user has
// left the page, with the link back to the app.
std::optional<DeviceBrowser::Answer> ShowInBrowserWindow(const std::string& url);

}  // namespace Zorvan
