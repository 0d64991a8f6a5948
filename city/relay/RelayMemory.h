#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/realtime/protocol/Wire.h"

namespace Zorvan {

// What outlives a restart of the relay, so that whoever is back finds their place as it was.
struct RelayMemory {
  struct Line {
    std::uint64_t Number = 0;
    std::string Packet;
    WIRE_FIELDS(Number, Packet);
  };
  struct Channel {
    std::string Realm, Name;
    std::vector<Line> Lines;
    WIRE_FIELDS(Realm, Name, Lines);
  };
  // By a moderator's order.
  struct Mute {
    std::string Visit, UserId;
    WIRE_FIELDS(Visit, UserId);
  };

  std::vector<Channel> Channels;
  std::vector<Mute> Mutes;
  WIRE_FIELDS(Channels, Mutes);
};

}  // namespace Zorvan
