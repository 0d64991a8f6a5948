#pragma once

#include <memory>

#include "engine/scene/DataAsset.h"

namespace Zorvan {

class Material;

// A covering of floors or walls:
//   material _MainTex=@room/floor_oak_map _Tilling=2,2
struct RoomStyleAsset : DataAsset<RoomStyleAsset> {
  std::shared_ptr<Zorvan::Material> Material;

  static Fields<RoomStyleAsset> FieldList();
};

}  // namespace Zorvan
