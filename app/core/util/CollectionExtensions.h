#pragma once

#include <algorithm>
#include <random>

#include "engine/core/App.h"

namespace Zorvan {

// The remainder that has the divisor's sign: Mod(-1, 5) is 4.
constexpr int Mod(int value, int by) {
  if (by == 0 || by == -1) return 0;
  const int remainder = value % by;
  return remainder != 0 && (remainder < 0) != (by < 0) ? remainder + by : remainder;
}

// An element by chance; the default value of an empty list.
template <class TList>
auto GetRandom(const TList& list) -> typename TList::value_type {
  if (list.size() == 0) return {};
  std::uniform_int_distribution<std::size_t> index(0, list.size() - 1);
  return list[list.size() == 1 ? 0 : index(App::Current().Random())];
}

// Beyond the ends the nearest element counts.
template <class TList>
auto SafeGet(const TList& list, int index) -> typename TList::value_type {
  if (list.size() == 0) return {};
  return list[std::clamp(index, 0, static_cast<int>(list.size()) - 1)];
}

// Beyond the ends there is only the default value.
template <class TList>
auto GetElementAtOrDefault(const TList& list, int index) -> typename TList::value_type {
  if (index < 0 || index >= static_cast<int>(list.size())) return {};
  return list[index];
}

// Where it stands first; -1 when it does not.
template <class TList, class T>
int FindIndex(const TList& list, const T& wanted) {
  const auto found = std::ranges::find(list, wanted);
  return found == std::ranges::end(list) ? -1 : static_cast<int>(found - std::ranges::begin(list));
}

// Beyond the ends the list begins anew.
template <class TList>
const auto& GetRounded(const TList& list, int index) {
  return list.at(Mod(index, static_cast<int>(list.size())));
}

}  // namespace Zorvan
