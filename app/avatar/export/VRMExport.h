#pragma once

#include "app/avatar/export/BlendShapeProxyGenerator.h"
#include "app/avatar/export/FirstPersonGenerator.h"

namespace Zorvan {

// Turns an avatar's model into a VRM file.
class VRMExport {
 public:
  // With the app's own options.
  VRMExport();

  BlendShapeProxyGenerator ProxyGenerator;
  FirstPersonGenerator FirstPersonGenarator;
  // What ExportVRM writes; without one, the avatar editor's preview.
  Ref<SceneObject> Avatar;

  // Into the work folder. When there is nothing to export, no file is left there.
  void ExportVRM() const;
  // Of an object that has the model as its child "root"; it stays as it is. Throws
  // std::runtime_error.
  std::string ConvertVRMBytes(const SceneObject& avatar) const;
  // Of three nodes "Hips" the first two become "Hips_2" and "Hips_3", unless these are taken.
  static void BoneRename(SceneObject& root);
};

}  // namespace Zorvan
