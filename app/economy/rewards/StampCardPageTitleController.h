#pragma once

#include <vector>

#include "app/economy/rewards/StampCardPageTitleLine.h"

namespace Zorvan {

// The title of a page, a strip for each of its lines.
class StampCardPageTitleController : public Component {
 public:
  void SetTitle(std::string_view title, bool isReceived);
  void PlayReceivedColorFade(double seconds);

 private:
  std::vector<Ref<StampCardPageTitleLine>> _lineList;
};

}  // namespace Zorvan
