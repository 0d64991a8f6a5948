#pragma once

#include "app/api/ops/item/ItemDetails.h"
#include "app/economy/itembox/PresentUserData.h"
#include "app/ui/MainServices.h"
#include "engine/core/Task.h"

namespace Zorvan {

// Gives an item away, with the question before and the notice after. False when the player would
// rather keep it; cancelled when the city has refused, which it has said.
class ItemGiving : protected MainServices {
 public:
  static Task<bool> GivePresentAsync(PresentUserData receiver, ItemDetails copy);
  // To a performer.
  static Task<bool> GiveLiverGiftAsync(PresentUserData receiver, ItemDetails copy);

 private:
  static Task<bool> SendLiverGiftAsync(String characterId, ItemDetails copy);

  struct Spare {
    ItemDetails Copy;
    bool IsFromRoom = false;
  };
  // Another copy for one that stands in the player's room, if there is any.
  static Task<Spare> FindSpareAsync(ItemDetails copy);
};

}  // namespace Zorvan
