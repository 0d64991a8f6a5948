/*
 * Keeps the enabled volumes in the current render world's list, in the order of their enabling, so
 * that First finds the earliest one not destroyed.
 */
#include "engine/render/PostVolume.h"

#include "engine/render/frame/RenderWorld.h"

namespace Zorvan {

PostVolume* PostVolume::First() {
  for (PostVolume* volume : RenderWorld::Current().Volumes) {
    if (!volume->IsDestroyed()) return volume;
  }
  return nullptr;
}

void PostVolume::OnEnabled() {
  RenderWorld::Current().Volumes.push_back(this);
}

void PostVolume::OnDisabled() {
  std::erase(RenderWorld::Current().Volumes, this);
}

}  // namespace Zorvan
