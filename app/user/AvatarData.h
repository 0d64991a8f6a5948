#pragma once

#include <vector>

#include "app/api/ops/character/Avatar.h"
#include "engine/core/Task.h"

namespace Zorvan {

struct CharacterCreateRequestAvatarParts;
struct CharacterUpdateAvatarRequestAvatarParts;

// An avatar that comes with the assets, such as that of new characters: the items that it wears.
struct AvatarData {
  RECORD(AvatarData, (List<int32_t>, ItemIds, WireKey("_itemIds"), Required));

  using UpdatePart = CharacterUpdateAvatarRequestAvatarParts;

  static Task<AvatarData> LoadAsync(std::string key, CancelToken token = {});
  static Task<AvatarData> LoadDefaultAsync(CancelToken token = {});

  std::vector<AvatarPart> AvatarParts() const;
  Avatar ToAvatar() const;
  std::vector<CharacterCreateRequestAvatarParts> CharacterCreateAvatarParts() const;
  std::vector<UpdatePart> CreateDefaultUpdateRequestParts() const;

  static UpdatePart CreateAvatarFromParts(String itemDetailId, std::int32_t masterItemId);
  static std::vector<UpdatePart> CreateUpdateRequestPartsFromAvatar(const Avatar& avatar);
};

}  // namespace Zorvan
