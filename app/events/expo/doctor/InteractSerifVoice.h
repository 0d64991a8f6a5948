#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/assets/ReadTuned.h"

namespace Zorvan {

// How a line is said: "KEY,SOUND", and ",true" for one whose box has its size at once.
struct InteractSerifVoice {
  std::string SerifKey;
  std::string VoiceKey;
  bool ImmediateSerif = false;
};

inline bool ReadTuned(std::string_view text, InteractSerifVoice& value) {
  const std::vector<std::string_view> parts = SplitTuned(text, ',');
  if (parts.size() < 2 || parts.size() > 3) return false;
  value = {std::string(parts[0]), std::string(parts[1])};
  return parts.size() == 2 || ReadTuned(parts[2], value.ImmediateSerif);
}

}  // namespace Zorvan
