#include "app/avatar/export/VRMExport.h"

#include "app/avatar/editor/preview/AvatarModelLoader.h"
#include "app/avatar/export/DBG_Log.h"
#include "app/avatar/export/ExportFiles.h"
#include "app/avatar/export/VrmWriter.h"
#include "engine/core/AtEnd.h"
#include "engine/platform/Platform.h"
#include "engine/scene/Thing.h"
#include "engine/store/FileStore.h"

namespace Zorvan {

VRMExport::VRMExport()
    : ProxyGenerator{*AssetLoader::Current().Load<VRMExportBlendShapeMasterOptions>(
          "Export/Expressions")},
      FirstPersonGenarator{
          *AssetLoader::Current().Load<VRMExportFirstPersonOptions>("Export/FirstPerson")} {}

void VRMExport::ExportVRM() const {
  const FileStore& files = Platform::Current().Data();
  files.Delete(ExportFiles::Vrm);
  const Ref<AvatarModelLoader> editor = AvatarModelLoader::Instance();
  const Ref<SceneObject> model = Avatar || !editor ? Avatar : editor->CreateAvatar();
  if (!model) return;

  const Ref<SceneObject> holder = SceneObject::Create("Avatar");
  const AtEnd exported([holder] { Destroy(holder); });
  SceneObject* root = Clone(*model, holder);
  root->SetName("root");
  root->SetLocalRotation({});
  try {
    files.Write(ExportFiles::Vrm, ConvertVRMBytes(*holder));
  } catch (const std::runtime_error& error) {
    DBG_Log::Error(error.what());
  }
}

std::string VRMExport::ConvertVRMBytes(const SceneObject& avatar) const {
  const Ref<SceneObject> copy = Clone(avatar);
  const AtEnd converted([copy] { Destroy(copy); });
  copy->SetName(avatar.Name());
  SceneObject* root = copy->FindChild("root");
  if (!root) throw std::runtime_error(avatar.Name() + " has no child \"root\"");
  root->SetLocalPosition({});

  const HumanBoneMap bones = VrmNormalizer::FindHumanBones(*root);
  BoneRename(*copy);
  ProxyGenerator.AddBlendShapeProxy(*copy);
  FirstPersonGenarator.AddBlendFirstPerson(*copy);
  return WriteVrm(VrmNormalizer::Normalize(*copy, bones), *copy, bones);
}

void VRMExport::BoneRename(SceneObject& root) {
  const std::vector<SceneObject*> nodes = root.Descendants();
  std::map<std::string, int> counts;
  for (const SceneObject* node : nodes) ++counts[node->Name()];
  DBG_Log::DebugLog(std::to_string(nodes.size()));
  for (SceneObject* node : nodes) {
    for (int n = 2; n <= counts[node->Name()]; ++n) {
      const std::string candidate = node->Name() + "_" + std::to_string(n);
      if (!counts.try_emplace(candidate, 1).second) continue;
      node->SetName(candidate);
      DBG_Log::DebugLog("rename:" + candidate);
      break;
    }
  }
}

}  // namespace Zorvan
