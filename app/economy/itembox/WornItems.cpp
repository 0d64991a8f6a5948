/*
 * Looks for the item among the parts of the player's avatar; without an avatar nothing counts as
 * worn.
 */
#include "app/economy/itembox/WornItems.h"

#include <algorithm>

#include "app/api/ops/character/Avatar.h"
#include "app/user/SignedIn.h"

namespace Zorvan {

bool IsWornByPlayer(std::int32_t masterItemId) {
  const Box<Avatar>& avatar = SignedIn::Character().Avatar;
  return avatar &&
         std::ranges::count(avatar->AvatarParts, masterItemId, &AvatarPart::MasterItemId) > 0;
}

}  // namespace Zorvan
