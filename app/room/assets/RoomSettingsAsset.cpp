/*
 * Binds the text of a room's settings to their fields, and picks the starting transform of a new
 * interior by its file name from the list that was read.
 */
#include "app/room/assets/RoomSettingsAsset.h"

#include "app/room/assets/RoomSkyboxMaterialAsset.h"
#include "engine/assets/AssetLoader.h"
#include "engine/render/ReadMaterial.h"

namespace Zorvan {

const InteriorInitTransform* RoomSettingsAsset::TryGetInitTransform(
    const std::string& fileName) const {
  // A plain substring test in list order. With the keys curtain and curtain_long in that order,
  // curtain_long_01 gets the transform of curtain, so the narrower key has to come first. The
  // result points into the list and lasts no longer than the list stays unchanged.
  for (const InteriorInitTransform& place : InteriorInitTransforms) {
    if (fileName.find(place.Key) != fileName.npos) return &place;
  }
  return nullptr;
}

Fields<RoomSettingsAsset> RoomSettingsAsset::FieldList() {
  const auto readMaterial = [](MaterialKeyPair& slot, const TemplateNode& line,
                               const ObjectFinder&) { slot.Material = MaterialFrom(line); };
  return Fields<RoomSettingsAsset>()
      .Field("lightingController", &RoomSettingsAsset::LightingController)
      .Field("skyboxAssets", &RoomSettingsAsset::SkyboxAssets)
      .Group("slot", &RoomSettingsAsset::Materials,
             Fields<MaterialKeyPair>()
                 .Field("key", &MaterialKeyPair::Key)
                 .Lines("material", readMaterial))
      .Group("interiorInitTransform", &RoomSettingsAsset::InteriorInitTransforms,
             Fields<InteriorInitTransform>()
                 .Field("key", &InteriorInitTransform::Key)
                 .Field("localPosition", &InteriorInitTransform::LocalPosition)
                 .Field("localRotation", &InteriorInitTransform::LocalRotation));
}

}  // namespace Zorvan
