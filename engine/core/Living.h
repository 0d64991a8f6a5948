#pragma once

#include <vector>

namespace Zorvan {

// Those of a list of references that are still there, whatever becomes of the list meanwhile:
//   for (KeyItem* item : Living(_keyElements)) item->Reset();
template <class TList>
auto Living(const TList& references) {
  std::vector<decltype(references.begin()->Get())> living;
  for (const auto& reference : references) {
    if (reference) living.push_back(reference.Get());
  }
  return living;
}

}  // namespace Zorvan
