/*
 * Gives an object that has renderers, but no group in it yet, a single level made of all of them.
 */
#include "app/core/authoring/LODUtility.h"

#include <algorithm>

#include "engine/render/LODGroup.h"
#include "engine/render/Renderer.h"

namespace Zorvan {

void LODUtility::AddSingleLODGroup(SceneObject& root, float cullRatio, float minimumSize) {
  const std::vector<Renderer*> renderers = root.AllInChildren<Renderer>();
  if (renderers.empty() || root.GetInChildren<LODGroup>()) return;
  LODGroup* group = root.Add<LODGroup>();
  group->SetLODs({{cullRatio, {renderers.begin(), renderers.end()}}});
  // A floor only: with a minimum of 2, a size of 1.5 becomes 2 and 3 stays.
  group->SetSize(std::max(group->Size(), minimumSize));
}

}  // namespace Zorvan
