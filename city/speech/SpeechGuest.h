#pragma once

#include <cstdint>
#include <string>

namespace Zorvan {

// For whom the city listens or speaks; for itself, when neither is given.
struct SpeechGuest {
  std::int64_t Account = 0;
  std::string Address = {};
};

}  // namespace Zorvan
