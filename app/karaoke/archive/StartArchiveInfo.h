#pragma once

#include "app/api/ops/character/Avatar.h"

namespace Zorvan {

// A recorded performance that has begun, for the screens and the stage.
struct StartArchiveInfo {
  std::string characteriId, characterName, iconPath;
  std::int32_t karaokeSongid = 0;
  std::string karaokeArchiveRecordId;
  bool isLiked = false;
  List<AvatarPart> avatarParts;
};

}  // namespace Zorvan
