#pragma once

#include <optional>
#include <vector>

#include "app/api/ops/character/Avatar.h"
#include "app/user/AvatarPartBgm.h"
#include "app/user/CreateAvatarData.h"

namespace Zorvan {

struct CharacterCreateRequestAvatarParts;

namespace AvatarDataExtension {

// The items that an avatar of the editor is made of, each once.
std::vector<CharacterCreateRequestAvatarParts> ToAvatarParts(const CreateAvatarData& data);
// The avatar's parts for the avatar editor; what is no part is left out.
std::vector<CreateAvatarEquipItem> ToAvatarEquipItems(const Avatar& avatar);

bool IsEmpty(const Avatar& avatar);
// In the place of the first part of its category, or last. What is no part changes nothing.
void ReplacePart(Avatar& avatar, std::int32_t masterItemId);
// The look alone, without the owned items behind it.
Avatar Clone(const Avatar& avatar);
AvatarPart Clone(const AvatarPart& part);

// The music of all worn parts that still have some.
std::vector<AvatarPartBgm> FindOpeningAvatarPartBgm(const Avatar& avatar);
// One of them, by chance.
std::optional<AvatarPartBgm> TryGetValidAvatarPartBgm(const Avatar& avatar);

}  // namespace AvatarDataExtension

}  // namespace Zorvan
