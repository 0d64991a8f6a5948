#pragma once

#include <cstdint>

namespace Zorvan {

enum class VoiceState : std::int32_t { Off = 0, On = 1, Speaking = 2 };

}  // namespace Zorvan
