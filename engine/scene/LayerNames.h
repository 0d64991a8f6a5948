#pragma once

#include <string_view>

#include "engine/assets/ReadTuned.h"
#include "engine/core/Layers.h"

namespace Zorvan {

// A mask as files write it.
struct LayerNames {
  int Mask = 0;
};

// "all", "Default;Player", or all but some: "-Hidden;-UI".
inline bool ReadTuned(std::string_view text, LayerNames& mask) {
  mask.Mask = text == "all" || text.starts_with('-') ? Layers::AllMask : 0;
  if (text == "all") return true;
  for (const std::string_view name : SplitTuned(text, text.find(';') == text.npos ? ',' : ';')) {
    const bool isLeftOut = name.starts_with('-');
    const int bit = Layers::MaskOf(Layers::NameToLayer(name.substr(isLeftOut)));
    if (bit == 0) return false;
    mask.Mask = isLeftOut ? mask.Mask & ~bit : mask.Mask | bit;
  }
  return true;
}

}  // namespace Zorvan
