#pragma once

#include <string>
#include <utility>

namespace Zorvan {

// A text of the moderator channel, as it came.
struct GmCommandPayload {
  static GmCommandPayload Create(std::string message) { return {std::move(message)}; }

  std::string Message;
};

}  // namespace Zorvan
