#pragma once

#include <map>
#include <memory>

#include "app/user/CreateAvatarData.h"
#include "engine/core/Component.h"
#include "engine/core/Task.h"

namespace Zorvan {

class AnimationClip;
class Animator;

// Lets the preview hold what is put into its hand.
class AvatarMotionLoader : public Component {
 public:
  // Also the names of the clips in the preview's animator.
  enum class MotionState { None = -1, Stand, Sit, LeftHand, RightHand };

  void SetAnimator(Ref<Animator> animator);
  void LoadOverrideAnimation(const CreateAvatarEquipItem& equipItem);
  void SetOverrideAnimationClip(std::shared_ptr<const AnimationClip> clip, MotionState motionState);
  void ResetOverrideAnimation(EnumItemCategory itemCategory);
  static MotionState ConvertIntToMotionState(int state);

 private:
  struct ChangeAnimation {
    MotionState State = MotionState::None;
    CancelSource Loading;
  };

  Task<> PlayAsync(std::string address, MotionState state, CancelToken token);

  Ref<Animator> _avatarAnimator;
  std::map<EnumItemCategory, ChangeAnimation> _changeAnimations;
};

}  // namespace Zorvan
