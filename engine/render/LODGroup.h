#pragma once

#include <vector>

#include "engine/core/SceneObject.h"
#include "engine/math/Bounds.h"

namespace Zorvan {

class CloneMap;
class Renderer;

struct LOD {
  // The level shows while the group covers at least this share of the screen's height.
  float ScreenHeight = 0;
  std::vector<Ref<Renderer>> Renderers;
};

// Shows one of several levels of detail, the finest first, and nothing below the last one's share.
// A renderer may belong to several levels and to several groups.
//   auto* group = house->Add<LODGroup>();
//   group->SetLODs({{0.3f, {fine}}, {0.02f, {coarse}}});
//   group->LODs().size();
class LODGroup final : public Component {
 public:
  const std::vector<LOD>& LODs() const { return _levels; }
  // Also recalculates the bounds.
  void SetLODs(std::vector<LOD> levels);
  // Takes middle and size from the renderers as they stand.
  void RecalculateBounds();
  // The longest side in its object's own space, by which its height on the screen is measured.
  float Size() const { return _size; }
  void SetSize(float size) { _size = size; }
  // For the copy of a live object.
  void CopyFrom(const LODGroup& original, const CloneMap& copies);

  Vector3 WorldCenter() const;
  // The longest side.
  float WorldSize() const;
  // -1 when nothing shows.
  int LevelFor(float screenHeight) const;

 private:
  void OnEnabled() override;
  void OnDisabled() override;

  std::vector<LOD> _levels;
  Vector3 _center;
  float _size = 1;
};

}  // namespace Zorvan
