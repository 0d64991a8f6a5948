#pragma once

#include <string>

#include "engine/core/Task.h"

namespace Zorvan::NetworkUtils {

// The text at an address. A failed download is logged and ends as cancelled.
Task<std::string> DownloadTextAsync(std::string url, CancelToken token = {});

}  // namespace Zorvan::NetworkUtils
