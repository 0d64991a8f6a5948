#pragma once

#include "app/avatar/export/VrmComponents.h"
#include "engine/scene/DataAsset.h"

namespace Zorvan {

// What the wearer of an avatar is to see of one of its meshes.
struct VRMMeshAnnotation {
  std::string MeshName;
  FirstPersonFlag Flag{};
};

struct VRMExportFirstPersonOptions : DataAsset<VRMExportFirstPersonOptions> {
  std::string FirstPersonBoneName;
  Vector3 FirstPersonBoneOffset;
  // The export leaves that to the program that shows the avatar: every mesh is written as Auto.
  std::vector<VRMMeshAnnotation> MeshAnnotations;

  static Fields<VRMExportFirstPersonOptions> FieldList() {
    return Fields<VRMExportFirstPersonOptions>()
        .Field("bone", &VRMExportFirstPersonOptions::FirstPersonBoneName)
        .Field("offset", &VRMExportFirstPersonOptions::FirstPersonBoneOffset)
        .Group("mesh", &VRMExportFirstPersonOptions::MeshAnnotations,
               Fields<VRMMeshAnnotation>()
                   .Field("name", &VRMMeshAnnotation::MeshName)
                   .Field("flag", &VRMMeshAnnotation::Flag));
  }
};

class FirstPersonGenerator {
 public:
  VRMExportFirstPersonOptions FirstPersonOptions;

  // Also destroys the skinned meshes that are switched off, so it is for a copy.
  void AddBlendFirstPerson(SceneObject& root) const;
};

}  // namespace Zorvan
