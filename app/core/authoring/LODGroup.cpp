/*
 * Measures the box around a group's renderers and gives objects without a group one with a single
 * level.
 */
#include "app/core/authoring/LODGroup.h"

#include <algorithm>

#include "engine/core/SceneObject.h"

namespace Zorvan {

void LODGroup::RecalculateBounds() {
  std::vector<Bounds> boxes;
  for (const Level& level : Levels) {
    for (const Ref<Renderer>& renderer : level.Renderers) {
      if (renderer) boxes.push_back(renderer->WorldBounds());
    }
  }
  const Bounds all = BoundsUtils::Encapsulate(boxes);
  // Center goes back into the object's own space; Size stays a world length.
  Center = Owner()->InverseTransformPoint(all.Center);
  Size = std::max({all.Size().X, all.Size().Y, all.Size().Z});
}

void LODUtility::AddSingleLODGroup(SceneObject& root, float cullRatio, float minimumSize) {
  const std::vector<Renderer*> renderers = root.AllInChildren<Renderer>();
  if (renderers.empty() || root.GetInChildren<LODGroup>()) return;
  LODGroup* group = root.Add<LODGroup>();
  group->Levels = {{cullRatio, {renderers.begin(), renderers.end()}}};
  group->RecalculateBounds();
  // Comes last because RecalculateBounds overwrites Size: a minimum of 2 raises 1.5 to 2.
  group->Size = std::max(group->Size, minimumSize);
}

}  // namespace Zorvan
