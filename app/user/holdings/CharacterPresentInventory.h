#pragma once

#include <string>
#include <vector>

#include "engine/record/List.h"

namespace Zorvan {

struct PresentBox;

// What waits in the selected character's present box, in the server's order.
class CharacterPresentInventory {
 public:
  CharacterPresentInventory();
  ~CharacterPresentInventory();

  void UpdateInventory(const List<PresentBox>& presents);
  std::size_t Count() const;
  const std::vector<PresentBox>& Presents() const { return _presents; }
  // Who sent them, each once.
  std::vector<std::string> CharacterIds() const;

 private:
  std::vector<PresentBox> _presents;
};

}  // namespace Zorvan
