#pragma once

#include <string_view>

#include "engine/assets/ReadTuned.h"
#include "engine/core/Layers.h"

namespace Zorvan {

// A mask as files write it: "Default;Npc".
struct LayerNames {
  int Mask = 0;
};

inline bool ReadTuned(std::string_view text, LayerNames& layers) {
  layers = {};
  for (const std::string_view name : SplitTuned(text, ';')) {
    const int layer = Layers::NameToLayer(name);
    if (layer < 0) return false;
    layers.Mask |= Layers::MaskOf(layer);
  }
  return true;
}

}  // namespace Zorvan
