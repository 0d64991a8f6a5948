#pragma once

#include <cstdint>

#include "app/core/player/CharacterGiftInventory.h"
#include "app/core/player/CharacterItemInventory.h"
#include "app/core/player/CharacterPresentInventory.h"
#include "app/core/player/CharacterSpecialEventDetailInventory.h"

namespace Zorvan {

// All that the selected character owns. The calls to the server keep it up to date; everybody else
// only reads it. The data of the selected character derive from it.
class CharacterHoldings {
 public:
  CharacterHoldings() = default;
  CharacterHoldings(const CharacterHoldings&) = delete;

  CharacterItemInventory ItemInventory;
  CharacterPresentInventory PresentInventory;
  CharacterGiftInventory GiftInventory;
  CharacterSpecialEventDetailInventory SpecialEventDetailInventory;
  // The balance of the in-app currency.
  ObservableValue<std::int64_t> Coin;
};

}  // namespace Zorvan
