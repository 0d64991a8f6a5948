#pragma once

#include <stdexcept>
#include <string>

namespace Zorvan {

// Ends a call with an HTTP status instead of an answer; nothing that it did is kept.
class HttpError : public std::runtime_error {
 public:
  explicit HttpError(int status, const std::string& message = {})
      : std::runtime_error(message), Status(status) {}

  const int Status;
};

}  // namespace Zorvan
