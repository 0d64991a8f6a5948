#pragma once

#include <cstdint>

#include "app/ui/MainServices.h"
#include "engine/core/Task.h"

namespace Zorvan {

// Fetches the assets that the app needs from the start. Ends as cancelled, with the title coming
// anew, when there is no room for them, the user declines or the download fails.
class TitleDownload : private MainServices {
 public:
  static Task<> CheckDownloadAsync(CancelToken token);

 private:
  static Task<bool> DownloadAsync(std::vector<std::string> keys, CancelToken token);
};

}  // namespace Zorvan
