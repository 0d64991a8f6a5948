/*
 * Dresses a figure as soon as it is created: the generator beside it builds the avatar, and only
 * then does Animator() give something other than null.
 */
#include "app/events/expo/NpcFigure.h"

#include "app/core/util/SceneObjectExtensions.h"
#include "app/core/util/ZorvanLayers.h"
#include "app/npc/people/NPCAvatarGenerator.h"
#include "engine/animation/Animator.h"
#include "engine/core/Needed.h"

namespace Zorvan {

Animator* NpcFigure::Animator() const {
  return _isDressed ? GetInChildren<Zorvan::Animator>(true) : nullptr;
}

Task<> NpcFigure::DressAsync() {
  const Ref<NpcFigure> self = this;
  const auto avatar = static_cast<std::int32_t>(*_avatarId);
  co_await Needed(*this, Get<NPCAvatarGenerator>())
      .InitializeAsync({.AvatarId = avatar}, LifeToken());
  // The figure may be destroyed during the wait, and its members must not be touched then.
  if (!self) co_return;
  // Waits for the avatar, since the layer reaches only children that are already there.
  SceneObjectExtensions::SetLayerRecursively(*Owner(), ZorvanLayers::NPC);
  _isDressed = true;
}

}  // namespace Zorvan
