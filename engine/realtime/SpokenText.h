#pragma once

#include <string>

#include "engine/realtime/protocol/Wire.h"

namespace Zorvan {

// The argument of a remote call that people will read. It travels apart from the others, where the
// relay masks what nobody should have to read; a call has one at most.
struct SpokenText : std::string {
  SpokenText() = default;
  SpokenText(std::string text) : std::string(std::move(text)) {}
  SpokenText(const char* text) : std::string(text) {}
  WIRE_FIELDS();
};

}  // namespace Zorvan
