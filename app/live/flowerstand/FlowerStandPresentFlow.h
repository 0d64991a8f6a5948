#pragma once

#include <string>

#include "app/api/ops/item/ItemDetails.h"
#include "engine/core/Task.h"

namespace Zorvan {

// A flower stand is given with a message, which the giver writes and arranges.
struct FlowerStandPresentFlow {
  // False when the user left it, or the city refused the message. Cancelled when its dialogs went
  // with all others.
  static Task<bool> SendFlowerStandAsync(std::string targetCharacterId, ItemDetails itemDetails,
                                         std::string message = {});
};

}  // namespace Zorvan
