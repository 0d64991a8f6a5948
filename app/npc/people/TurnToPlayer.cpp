/*
 * Swings a component's owner about the vertical axis until it faces the player's character, and
 * ends with the tween. Without a player it ends at once.
 */
#include "app/npc/people/TurnToPlayer.h"

#include "app/avatar/character/CharacterBase.h"
#include "app/core/PlayerDataManager.h"
#include "app/npc/people/NPCHeadFukidashi.h"
#include "engine/core/SceneObject.h"
#include "engine/core/Tween.h"

namespace Zorvan {

Task<> TurnToPlayerAsync(Component& who, Ref<NPCHeadFukidashi> balloon, CancelToken token) {
  constexpr double Seconds = 0.3;
  const Ref<CharacterBase> player = PlayerDataManager::Current().PlayerCharacter;
  if (!player) co_return;
  SceneObject* self = who.Owner();
  // Without the height, a player on a higher step does not make the figure tilt.
  const Vector3 way = (player->Owner()->Position() - self->Position()).WithY(0);
  // On almost the same spot there is no direction to look in.
  if (way.Length() < 0.01f) co_return;
  const Quaternion from = self->Rotation(), to = Quaternion::LookRotation(way);
  const auto turn = [=](float share) {
    self->SetRotation(Quaternion::Slerp(from, to, share));
    if (balloon) balloon->ResetBillboardRotation();
  };
  co_await Animate(&who, Seconds, turn).Wait(token);
}

}  // namespace Zorvan
