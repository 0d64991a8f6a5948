#pragma once

#include <string_view>

namespace Zorvan {

// The templates of members' bodies. The relay knows them too: a member has one body.
struct AvatarKeys {
  static constexpr const char* Normal = "Member";
  static constexpr const char* Bot = "BotMember";
  static constexpr const char* Stealth = "StealthMember";

  static constexpr bool IsAvatar(std::string_view key) {
    return key == Normal || key == Bot || key == Stealth;
  }
};

}  // namespace Zorvan
