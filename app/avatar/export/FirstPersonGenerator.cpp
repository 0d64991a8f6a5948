#include "app/avatar/export/FirstPersonGenerator.h"

#include "app/avatar/export/DBG_Log.h"
#include "app/core/util/SceneObjectExtensions.h"
#include "engine/render/MeshRenderer.h"
#include "engine/render/SkinnedMeshRenderer.h"

namespace Zorvan {

void FirstPersonGenerator::AddBlendFirstPerson(SceneObject& root) const {
  auto* view = root.Add<VrmFirstPerson>();
  const std::string& boneName = FirstPersonOptions.FirstPersonBoneName;
  view->FirstPersonBone = SceneObjectExtensions::FindChildName(root, boneName);
  if (!view->FirstPersonBone) return DBG_Log::Error(boneName + "が存在しません");
  view->FirstPersonOffset = FirstPersonOptions.FirstPersonBoneOffset;

  std::vector<Ref<SceneObject>> hidden;
  for (SkinnedMeshRenderer* mesh : root.AllInChildren<SkinnedMeshRenderer>()) {
    if (mesh->IsEnabled()) {
      view->Renderers.push_back({mesh, FirstPersonFlag::Auto});
    } else {
      hidden.emplace_back(mesh->Owner());
    }
  }
  for (MeshRenderer* mesh : root.AllInChildren<MeshRenderer>()) {
    view->Renderers.push_back({mesh, FirstPersonFlag::Auto});
  }
  for (const Ref<SceneObject>& object : hidden) Destroy(object);
}

}  // namespace Zorvan
