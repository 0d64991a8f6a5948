/*
 * Keeps a copy of the last list of presents and works out the senders from it on each call.
 */
#include "app/user/holdings/CharacterPresentInventory.h"

#include <algorithm>

#include "app/api/ops/present/PresentBox.h"

namespace Zorvan {

// PresentBox is complete here, as the vector needs.
CharacterPresentInventory::CharacterPresentInventory() = default;
CharacterPresentInventory::~CharacterPresentInventory() = default;

void CharacterPresentInventory::UpdateInventory(const List<PresentBox>& presents) {
  _presents = presents.Items();
}

std::size_t CharacterPresentInventory::Count() const {
  return _presents.size();
}

std::vector<std::string> CharacterPresentInventory::CharacterIds() const {
  std::vector<std::string> ids;
  for (const PresentBox& present : _presents) {
    // Keeps the order of first appearance: senders A, B, A give A, B.
    if (std::ranges::find(ids, present.FromInformation.View()) == ids.end()) {
      ids.push_back(present.FromInformation);
    }
  }
  return ids;
}

}  // namespace Zorvan
