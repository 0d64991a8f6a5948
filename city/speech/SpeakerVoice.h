#pragma once

#include <cstdint>
#include <string>

namespace Zorvan {

// Whoever speaks. The same speaker always sounds the same, and unlike others of the kind.
struct SpeakerVoice {
  // "woman", "man", "girl", "boy", "old woman", "old man" or "machine".
  std::string Kind = "woman";
  std::int64_t Speaker = 0;
};

}  // namespace Zorvan
