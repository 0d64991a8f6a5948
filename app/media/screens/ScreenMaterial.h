#pragma once

#include <memory>

#include "engine/scene/DataAsset.h"

namespace Zorvan {

class Material;

// The surface of a billboard or of a screen, a .data file:
//   material shader=Unlit _MainTex=@promo/moon_ice_cream_map
struct ScreenMaterial : DataAsset<ScreenMaterial> {
  std::shared_ptr<Zorvan::Material> Material;

  static Fields<ScreenMaterial> FieldList();
};

}  // namespace Zorvan
