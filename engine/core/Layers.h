#pragma once

#include <initializer_list>
#include <string_view>

// Every scene object lies on one of 32 layers; cameras, lights and physics choose among them with a
// mask, one bit a layer.
namespace Zorvan::Layers {

inline constexpr int Count = 32;
inline constexpr int AllMask = -1;

constexpr int MaskOf(int layer) {
  return layer >= 0 && layer < Count ? 1 << layer : 0;
}
constexpr bool IsInMask(int layer, int mask) {
  return (mask & MaskOf(layer)) != 0;
}

// -1 for a name that no layer has.
int NameToLayer(std::string_view name);
int GetMask(std::initializer_list<std::string_view> names);

}  // namespace Zorvan::Layers
