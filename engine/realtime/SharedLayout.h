#pragma once

#include <string>

namespace Zorvan {

class SessionBehaviour;

// All in which apps, and the relay, must be alike to understand each other, in words: every
// message, and every property and call of the registered templates, in their order. Where it
// changes, RelayLimits::ProtocolVersion has to rise.
class SharedLayout {
 public:
  static std::string OfMessages();
  static std::string OfTemplates();
  // Its calls.
  static std::string Of(const SessionBehaviour& behaviour);
};

}  // namespace Zorvan
