#pragma once

#include <string>
#include <vector>

#include "app/ui/pictures/PictureSource.h"

namespace Zorvan {

// What one speaker has said before another one went on.
struct VirtualCpsMessageLog {
  PictureSource AvatarSprite;
  std::string AvatarName;
  std::vector<std::string> Messages;

  bool operator==(const VirtualCpsMessageLog&) const = default;
};

}  // namespace Zorvan
