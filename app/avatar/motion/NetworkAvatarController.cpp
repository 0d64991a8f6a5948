#include "app/avatar/motion/NetworkAvatarController.h"

#include "app/avatar/character/CharacterAvatar.h"
#include "app/avatar/motion/ZorvanMotion.h"
#include "engine/animation/Animator.h"

namespace Zorvan {

void NetworkAvatarController::PlayDefaultState() {
  if (CharacterAvatar) CharacterAvatar->Animator->Play(ZorvanMotion::DefaultState);
}

}  // namespace Zorvan
