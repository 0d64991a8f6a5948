#pragma once

#include <string>

namespace Zorvan {

// Tells the attribution service of the install and, after every login, who the user is.
class AttributionTracker {
 public:
  static void Initialize();
  static void SetUserId(const std::string& userId);
};

}  // namespace Zorvan
