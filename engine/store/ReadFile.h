#pragma once

#include <optional>
#include <string>

namespace Zorvan {

// A whole file; none when it is missing or unreadable.
std::optional<std::string> ReadFile(const std::string& path);

}  // namespace Zorvan
