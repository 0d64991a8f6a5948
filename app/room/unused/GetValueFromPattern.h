#pragma once

#include <optional>
#include <string>

namespace Zorvan::MyRoomPublicInviteUtility {

// What the first group of a regular expression, such as "host=(.*?)name=", holds where that first
// matches. Throws std::invalid_argument for a faulty one. GetRoomInviteData does without: a long link
// from outside could keep a pattern searching for minutes.
std::optional<std::string> GetValueFromPattern(const std::string& input,
                                               const std::string& pattern);

}  // namespace Zorvan::MyRoomPublicInviteUtility
