#pragma once

#include <cstdint>
#include <vector>

#include "app/api/ops/character/Avatar.h"
#include "app/startup/user/CreateAvatarData.h"

namespace Zorvan::AvatarDataExtension {

// The avatar's parts for the avatar editor; what is no part is left out.
List<CreateAvatarEquipItem> ToAvatarEquipItems(const Avatar& avatar);
// The items that an avatar of the editor is made of, each once.
std::vector<std::int32_t> PartIds(const CreateAvatarData& data);
bool IsEmpty(const Avatar& avatar);

}  // namespace Zorvan::AvatarDataExtension
