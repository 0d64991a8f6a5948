#pragma once

#include "app/avatar/export/VrmComponents.h"
#include "engine/scene/DataAsset.h"

namespace Zorvan {

struct VRMExportFirstPersonOptions : DataAsset<VRMExportFirstPersonOptions> {
  std::string FirstPersonBoneName;
  Vector3 FirstPersonBoneOffset;

  static Fields<VRMExportFirstPersonOptions> FieldList() {
    return Fields<VRMExportFirstPersonOptions>()
        .Field("bone", &VRMExportFirstPersonOptions::FirstPersonBoneName)
        .Field("offset", &VRMExportFirstPersonOptions::FirstPersonBoneOffset);
  }
};

class FirstPersonGenerator {
 public:
  VRMExportFirstPersonOptions FirstPersonOptions;

  // Also destroys the skinned meshes that are switched off, so it is for a copy.
  void AddBlendFirstPerson(SceneObject& root) const;
};

}  // namespace Zorvan
