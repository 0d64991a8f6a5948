#pragma once

#include "engine/core/Component.h"
#include "engine/core/Task.h"

namespace Zorvan {

class Animator;
class MotionController;
class Outline;
class PlaybackEmote;

// On the root of an assembled model: makes it one that moves.
//   co_await model->GetOrAdd<CharacterAvatar>()->InitializeAsync(token);
class CharacterAvatar : public Component {
 public:
  static constexpr const char* ControllerKey = "Models/Avatar/Animation/CharacterAnimation111";

  // None until InitializeAsync has ended.
  Ref<Zorvan::Animator> Animator;
  Ref<Zorvan::PlaybackEmote> PlaybackEmote;
  Ref<Zorvan::MotionController> MotionController;
  Ref<Zorvan::Outline> Outline;

  Task<> InitializeAsync(CancelToken token = {});
  // The shadow is the character's and stays as it is.
  void SetVisibility(bool isVisible) { SetActive(isVisible); }
};

}  // namespace Zorvan
