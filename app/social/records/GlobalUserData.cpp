/*
 * Turns a user record into text and derives its hash from that text, so a new member counts in the
 * hash only once ToString writes it.
 */
#include "app/social/records/GlobalUserData.h"

#include <functional>
#include <sstream>

namespace Zorvan::Global {

std::string UserData::ToString() const {
  // Without this the stream would write a bool as 1 or 0.
  const auto flag = [](bool value) { return value ? "True" : "False"; };
  std::ostringstream text;
  // LiveArchiveData shows only whether there is a list, not what it holds. IsFriend is not stored
  // but follows from ContactStatus.
  text << "UserData { UserId = " << UserId << ", CharacterId = " << CharacterId
       << ", CharacterCode = " << CharacterCode << ", UserName = " << UserName
       << ", UserThumbnailAddress = " << UserThumbnailAddress
       << ", HeaderImageAddress = " << HeaderImageAddress << ", Description = " << Description
       << ", OnlineStatus = " << OnlineStatus << ", StreamId = " << StreamId
       << ", ContactStatus = " << NameOf(ContactStatus) << ", IsFriend = " << flag(IsFriend())
       << ", IsTownLive = " << flag(IsTownLive)
       << ", LiveArchiveData = " << (LiveArchiveData ? "List<ArchiveScrollData>" : "")
       << ", IsOfficial = " << flag(IsOfficial) << ", IsStreaming = " << flag(IsStreaming) << " }";
  return text.str();
}

// The text form holds every member.
std::size_t UserData::Hash() const {
  // Equal users give equal text and so equal hashes. Two that differ only in which archive list
  // they point to share a hash yet compare unequal, which a hash allows.
  return std::hash<std::string>()(ToString());
}

}  // namespace Zorvan::Global
