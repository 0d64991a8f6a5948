#include "app/events/expo/NpcFigure.h"

#include "app/core/util/SceneObjectExtensions.h"
#include "app/core/util/ZorvanLayers.h"
#include "app/npc/people/NPCAvatarGenerator.h"
#include "engine/animation/Animator.h"

namespace Zorvan {

Animator* NpcFigure::Animator() const {
  return _isDressed ? GetInChildren<Zorvan::Animator>(true) : nullptr;
}

Task<> NpcFigure::DressAsync() {
  const Ref<NpcFigure> self = this;
  co_await Get<NPCAvatarGenerator>()->InitializeAsync({.AvatarId = _avatarId.Value()}, LifeToken());
  if (!self) co_return;
  SceneObjectExtensions::SetLayerRecursively(*Owner(), ZorvanLayers::NPC);
  _isDressed = true;
}

}  // namespace Zorvan
