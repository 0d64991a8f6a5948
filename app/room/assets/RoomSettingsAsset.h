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

// Where a new interior is put whose file name matches the key, a regular expression.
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

  // None when no key matches.
  const InteriorInitTransform* TryGetInitTransform(const std::string& fileName) const;

  static Fields<RoomSettingsAsset> FieldList();
};

}  // namespace Zorvan
