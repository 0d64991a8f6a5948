#pragma once

#include <memory>
#include <string>

#include "engine/core/Task.h"

namespace Zorvan {

class Texture;

// Plain downloads outside the web API. One that fails is logged and ends as cancelled.
namespace NetworkUtils {

Task<std::string> DownloadTextAsync(std::string url, CancelToken token = {});
Task<std::string> DownloadDataAsync(std::string url, CancelToken token = {});
// No larger than it can be shown: pictures come from strangers.
Task<std::shared_ptr<Texture>> DownloadTexture2DAsync(std::string url, CancelToken token = {});

}  // namespace NetworkUtils

}  // namespace Zorvan
