#pragma once

#include <set>
#include <string>
#include <vector>

#include "engine/drive/AppDriver.h"

namespace Zorvan {

// Gives a screen's window other shapes, as a user may at any moment: whatever could be pressed
// before can still be pressed then, and when the window has its own shape again.
class WindowShapes {
 public:
  // What was lost, and where. Nothing is drawn but a picture of each loss, named after that of the
  // screen. A screen with the same controls is tried once.
  std::vector<std::string> Try(AppDriver& app, const std::string& picture);

 private:
  std::set<std::vector<std::string>> _tried;
};

}  // namespace Zorvan
