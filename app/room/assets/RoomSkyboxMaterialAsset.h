#pragma once

#include <memory>

#include "engine/scene/DataAsset.h"
#include "engine/scene/Thing.h"

namespace Zorvan {

// What a room's windows show and let in. Each sky is a thing with an Environment, so that sunlight
// and lit windows change along with it:
//   set skyMaterialDay=@room/sky_day skyMaterialNight=@room/sky_night
struct RoomSkyboxMaterialAsset : DataAsset<RoomSkyboxMaterialAsset> {
  std::shared_ptr<Thing> SkyMaterialDay;
  std::shared_ptr<Thing> SkyMaterialNight;

  static Fields<RoomSkyboxMaterialAsset> FieldList();
};

}  // namespace Zorvan
