#pragma once

#include <cstddef>

namespace Zorvan {

// Several numbers that are worked out at once. The build with checks asks at each access whether it
// is allowed; for whatever runs over a sound hundreds of times a second, that is most of the work.
using Lanes = float __attribute__((ext_vector_type(8)));
constexpr std::size_t LaneCount = sizeof(Lanes) / sizeof(float);

// One number among others, or as many as there are lanes; they may begin anywhere.
template <typename Part>
struct __attribute__((packed, may_alias)) PartOfNumbers {
  Part All;
};

template <typename Part>
PartOfNumbers<Part>& From(float& first) {
  return reinterpret_cast<PartOfNumbers<Part>&>(first);
}
template <typename Part>
const PartOfNumbers<Part>& From(const float& first) {
  return reinterpret_cast<const PartOfNumbers<Part>&>(first);
}

// Calls `work<Part>(place)` for all places below `count`: in lanes, and for the rest one by one.
template <typename Work>
void InLanes(std::size_t count, const Work& work) {
  std::size_t place = 0;
  for (; place + LaneCount <= count; place += LaneCount) work.template operator()<Lanes>(place);
  for (; place < count; ++place) work.template operator()<float>(place);
}

}  // namespace Zorvan
