#pragma once

#include <set>
#include <string>
#include <vector>

#include "engine/record/List.h"
#include "engine/record/String.h"

namespace Zorvan {

// What a request asks about: each once, and no more than an app has a use for.
template <class T>
std::vector<T> Distinct(const List<T>& asked) {
  constexpr std::size_t Most = 1000;
  const auto valueOf = [](const T& each) {
    if constexpr (std::is_same_v<T, String>) {
      return each.Str();
    } else {
      return each;
    }
  };
  std::vector<T> distinct;
  std::set<decltype(valueOf(asked[0]))> seen;
  for (const T& each : asked) {
    if (distinct.size() == Most) break;
    if (seen.insert(valueOf(each)).second) distinct.push_back(each);
  }
  return distinct;
}

}  // namespace Zorvan
