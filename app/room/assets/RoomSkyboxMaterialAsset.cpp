/*
 * Binds the names skyMaterialDay and skyMaterialNight in the asset's text to the two skies that a
 * room switches between.
 */
#include "app/room/assets/RoomSkyboxMaterialAsset.h"

#include "engine/assets/AssetLoader.h"

namespace Zorvan {

Fields<RoomSkyboxMaterialAsset> RoomSkyboxMaterialAsset::FieldList() {
  return Fields<RoomSkyboxMaterialAsset>()
      .Field("skyMaterialDay", &RoomSkyboxMaterialAsset::SkyMaterialDay)
      .Field("skyMaterialNight", &RoomSkyboxMaterialAsset::SkyMaterialNight);
}

}  // namespace Zorvan
