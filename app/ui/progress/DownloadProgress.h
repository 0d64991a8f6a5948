#pragma once

#include <cstdint>

#include "app/ui/progress/LoadingProgressBar.h"
#include "engine/assets/Element.h"
#include "engine/ui/Text.h"

namespace Zorvan {

// How far a download is, in words and as a bar.
class DownloadProgress : public Component {
 public:
  // In bytes.
  void Show(std::int64_t downloaded, std::int64_t total);

 private:
  ELEMENT(Text, _loadingText);
  ELEMENT(LoadingProgressBar, _loadingProgressBar);
};

namespace Megabytes {
double Of(std::int64_t bytes);
// With two decimals; nothing that has a size shows as none.
std::string ToDisplay(std::int64_t bytes);
}  // namespace Megabytes

}  // namespace Zorvan
