/*
 * Adds what a model needs to move, play emotes and be outlined, with one Animator shared by emotes
 * and motions. The components come only after the wait for the animator controller, which may end
 * with none.
 */
#include "app/avatar/character/CharacterAvatar.h"

#include "app/avatar/assembly/LoadFor.h"
#include "app/avatar/emote/PlaybackEmote.h"
#include "app/avatar/motion/MotionController.h"
#include "engine/animation/Animator.h"
#include "engine/animation/AnimatorController.h"
#include "engine/core/Tasks.h"
#include "engine/render/Outline.h"

namespace Zorvan {

Task<> CharacterAvatar::InitializeAsync(CancelToken token) {
  // Without it somebody stands stiff, but stands there.
  const auto controller =
      co_await OrNone(LoadForAsync<AnimatorController>(Owner(), ControllerKey, token), token);
  // An Animator that the model already has is used again.
  Animator = Owner()->GetOrAdd<Zorvan::Animator>();
  Animator->SetController(controller);
  PlaybackEmote = Owner()->Add<Zorvan::PlaybackEmote>();
  PlaybackEmote->SetAnimator(Animator);
  MotionController = Owner()->Add<Zorvan::MotionController>();
  MotionController->SetAnimator(Animator);
  Outline = Owner()->Add<Zorvan::Outline>();
  Outline->Mode = OutlineMode::Visible;
  Outline->Width = 4;
  // Stays off until somebody asks for the outline.
  Outline->SetEnabled(false);
}

}  // namespace Zorvan
