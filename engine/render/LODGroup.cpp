/*
 * Measures a group of renderers and picks the level of detail for a given height on the screen.
 * Middle and size are kept in the object's own space and brought into the world on request, so
 * they follow the object without being measured again. While enabled, the group is listed in the
 * current RenderWorld.
 */
#include "engine/render/LODGroup.h"

#include <algorithm>

#include "engine/core/CloneMap.h"
#include "engine/render/Renderer.h"
#include "engine/render/frame/RenderWorld.h"

namespace Zorvan {

namespace {

float LargestScale(const Matrix4& place) {
  return std::max({place.Column(0).Xyz().Length(), place.Column(1).Xyz().Length(),
                   place.Column(2).Xyz().Length()});
}

}  // namespace

void LODGroup::SetLODs(std::vector<LOD> levels) {
  _levels = std::move(levels);
  RecalculateBounds();
}

void LODGroup::RecalculateBounds() {
  std::optional<Bounds> all;
  for (const LOD& level : _levels) {
    for (const Ref<Renderer>& renderer : level.Renderers) {
      if (!renderer) continue;
      if (!all) all = renderer->WorldBounds();
      all->Encapsulate(renderer->WorldBounds());
    }
  }
  const float scale = LargestScale(Owner()->LocalToWorld());
  // Without renderers, or at scale 0, the former middle and size stay; the division below needs a
  // scale.
  if (!all || scale == 0) return;
  _center = Owner()->InverseTransformPoint(all->Center);
  // Extents are half sides: a largest one of 3 at scale 2 gives a size of 3.
  _size = 2 * std::max({all->Extents.X, all->Extents.Y, all->Extents.Z}) / scale;
}

void LODGroup::CopyFrom(const LODGroup& original, const CloneMap& copies) {
  _levels = original._levels;
  for (LOD& level : _levels) {
    for (Ref<Renderer>& renderer : level.Renderers) renderer = copies.Of(renderer);
  }
  _center = original._center;
  _size = original._size;
}

Vector3 LODGroup::WorldCenter() const {
  return Owner()->TransformPoint(_center);
}

float LODGroup::WorldSize() const {
  return _size * LargestScale(Owner()->LocalToWorld());
}

int LODGroup::LevelFor(float screenHeight) const {
  // The first match wins, so levels must come by falling share: with 0.3 and 0.02, a height of 0.1
  // gives level 1.
  for (int level = 0; level < std::ssize(_levels); ++level) {
    if (screenHeight >= _levels[level].ScreenHeight) return level;
  }
  return -1;
}

void LODGroup::OnEnabled() {
  RenderWorld::Current().Groups.push_back(this);
}

void LODGroup::OnDisabled() {
  std::erase(RenderWorld::Current().Groups, this);
}

}  // namespace Zorvan
