#include "app/economy/itembox/WornItems.h"

#include <algorithm>

#include "app/api/ops/character/Avatar.h"
#include "app/core/MainSystem.h"
#include "app/core/PlayerDataManager.h"
#include "app/user/CharacterData.h"
#include "app/user/UserData.h"

namespace Zorvan {

bool IsWornByPlayer(std::int32_t masterItemId) {
  const Box<Avatar>& avatar = MainSystem::Instance()->PlayerData->User->CharacterData->Avatar;
  return avatar &&
         std::ranges::count(avatar->AvatarParts, masterItemId, &AvatarPart::MasterItemId) > 0;
}

}  // namespace Zorvan
