#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/math/Quaternion.h"
#include "engine/math/Vector3.h"
#include "engine/scene/DataAsset.h"

namespace Zorvan {

class Material;
class Thing;
struct RoomSkyboxMaterialAsset;

struct MaterialKeyPair {
  std::string Key;
  std::shared_ptr<Zorvan::Material> Material;
};

// Where a new interior is put whose file name holds the key. Patterns in files could take for ever.
struct InteriorInitTransform {
  std::string Key;
  Vector3 LocalPosition;
  Quaternion LocalRotation;
};

// What belongs to a kind of room besides its shell:
//   set lightingController=@room/small_lights skyboxAssets=@room/skies
//   slot key=frame
//     material _Color=#ffffff
//   interiorInitTransform key=curtain localPosition=0,2,-3 localRotation=0,180,0
struct RoomSettingsAsset : DataAsset<RoomSettingsAsset> {
  std::vector<MaterialKeyPair> Materials;
  // Has a RoomLightingController on its root.
  std::shared_ptr<Thing> LightingController;
  std::shared_ptr<RoomSkyboxMaterialAsset> SkyboxAssets;
  std::vector<InteriorInitTransform> InteriorInitTransforms;

  // The first that fits; none when no file name holds any of the keys.
  const InteriorInitTransform* TryGetInitTransform(const std::string& fileName) const;

  static Fields<RoomSettingsAsset> FieldList();
};

}  // namespace Zorvan
