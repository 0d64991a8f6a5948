#pragma once

#include <cstddef>
#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "app/api/ops/contact/EnumContactStatus.h"

namespace Zorvan {

struct ArchiveScrollData;

namespace Global {

// Somebody else, as lists and profiles show them; whoever makes one fills what it knows.
// (The signed-in user is Zorvan::UserData.)
struct UserData {
  std::string UserId;
  std::string CharacterId;
  std::int64_t CharacterCode = 0;
  std::string UserName;
  std::string UserThumbnailAddress;
  std::string HeaderImageAddress;
  std::string Description;
  std::int32_t OnlineStatus = 0;
  std::int64_t StreamId = 0;
  EnumContactStatus ContactStatus = EnumContactStatus::NONE;
  bool IsTownLive = false;
  std::shared_ptr<const std::vector<ArchiveScrollData>> LiveArchiveData;
  bool IsOfficial = false;
  bool IsStreaming = false;

  bool IsFriend() const { return ContactStatus == EnumContactStatus::FRIEND; }

  std::string ToString() const;
  std::size_t Hash() const;
  bool operator==(const UserData&) const = default;
};

}  // namespace Global
}  // namespace Zorvan
