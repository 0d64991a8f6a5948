#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace Zorvan {

// The standard alphabet, with padding.
std::string EncodeBase64(std::string_view bytes);
// None for malformed text; white space at both ends is ignored.
std::optional<std::string> DecodeBase64(std::string_view text);

}  // namespace Zorvan
