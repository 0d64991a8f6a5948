#pragma once

#include <string>

#include "engine/core/Stream.h"

namespace Zorvan {

// The links with the app's own scheme that open it or bring it back.
class DeepLinks {
 public:
  // Each link that arrives while the app runs. It comes while the app is still in the background.
  static Stream<std::string>& OnActivated();
  // The latest of this run, the one that launched the app included; empty without one.
  static const std::string& Current();
  // The address of the page in the app's browser tab that led there; empty if anything else did.
  static const std::string& CurrentPage();
  // What may be logged of a link: its query can carry secrets.
  static std::string WithoutQuery(const std::string& url);
};

}  // namespace Zorvan
