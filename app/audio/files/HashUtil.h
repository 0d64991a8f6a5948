#pragma once

#include <cstdint>
#include <string>
#include <string_view>

namespace Zorvan::HashUtil {

// A name for a temporary file: FNV-1a over the UTF-16 units, in upper-case hexadecimal digits.
std::string SimpleFNV1aHash(std::string_view id);

}  // namespace Zorvan::HashUtil
