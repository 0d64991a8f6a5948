#pragma once

#include <cstdint>

#include "app/core/player/CharacterGiftInventory.h"
#include "app/core/player/CharacterItemInventory.h"
#include "app/core/player/CharacterPresentInventory.h"
#include "app/core/player/CharacterSpecialEventDetailInventory.h"

namespace Zorvan {

// All that the selected character owns. The calls to the server keep it up to date; everybody else
// only reads it. The data of the selected character derive from it, and the latest made are the
// current ones.
class CharacterHoldings {
 public:
  CharacterHoldings();
  ~CharacterHoldings();
  CharacterHoldings(const CharacterHoldings&) = delete;

  // Fails the caller's flow while there is no character.
  static CharacterHoldings& Current();

  CharacterItemInventory ItemInventory;
  CharacterPresentInventory PresentInventory;
  CharacterGiftInventory GiftInventory;
  CharacterSpecialEventDetailInventory SpecialEventDetailInventory;
  // The balance of the in-app currency.
  ObservableValue<std::int64_t> Coin;

 private:
  // Outlives the app's other parts, whose order of going is not ours.
  std::shared_ptr<CharacterHoldings*> _current;
};

}  // namespace Zorvan
