#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "engine/core/Stream.h"
#include "engine/record/List.h"

namespace Zorvan {

struct NpcFlag;

// The app's copy of the named numbers that the server keeps for the user's NPC scripts.
class NPCFlags {
 public:
  struct Change {
    std::string FlagName;
    std::int32_t Value = 0;
  };

  static void Update(const List<NpcFlag>& flags);
  // 0 for a flag that is not known.
  static std::int32_t GetFlagValue(std::string_view flagName);
  static Stream<Change>& NPCFlagUpdatedObservable();
};

}  // namespace Zorvan
