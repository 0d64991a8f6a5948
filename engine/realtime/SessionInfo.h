#pragma once

#include <cstdint>
#include <map>
#include <string>
#include <variant>

#include "engine/realtime/protocol/Wire.h"

namespace Zorvan {

using SessionProperty = std::variant<std::int32_t, std::string>;
using SessionPropertyMap = std::map<std::string, SessionProperty>;

// A session as its members and its lobby see it.
struct SessionInfo {
  std::string Name;
  std::int32_t PlayerCount = 0;
  std::int32_t MaxPlayers = 0;
  bool IsOpen = true;
  SessionPropertyMap Properties;
  WIRE_FIELDS(Name, PlayerCount, MaxPlayers, IsOpen, Properties);

  bool IsValid() const { return !Name.empty(); }
};

}  // namespace Zorvan
