#pragma once

#include <algorithm>

#include "engine/realtime/ReplicatedArray.h"

namespace Zorvan {

namespace NetworkArrayExtensions {

// The items behind the range move up, and defaults follow. A range is cut at the array's end.
template <class T>
void RemoveRange(ReplicatedArray<T>& array, int index, int count) {
  const int length = array.Length();
  if (index < 0 || count < 1 || index >= length) return;
  count = std::min(count, length - index);
  for (int i = index; i < length; ++i) {
    array.Set(i, i < length - count ? array[i + count] : ReplicatedTraits<T>::Initial());
  }
}

}  // namespace NetworkArrayExtensions

}  // namespace Zorvan
