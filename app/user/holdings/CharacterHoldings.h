#pragma once

#include <cstdint>

#include "app/user/holdings/CharacterGiftInventory.h"
#include "app/user/holdings/CharacterItemInventory.h"
#include "app/user/holdings/CharacterPresentInventory.h"
#include "app/user/holdings/CharacterSpecialEventDetailInventory.h"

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
