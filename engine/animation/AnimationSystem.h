#pragma once

#include "engine/core/EnabledList.h"

namespace Zorvan {

class Animator;
class ClipPlayer;
class SpringBone;

// Gives all that is animated in one app its turn in the frame.
class AnimationSystem {
 public:
  static AnimationSystem& Current();
  AnimationSystem();

  EnabledList<Animator> Animators;
  EnabledList<ClipPlayer> ClipPlayers;
  EnabledList<SpringBone> SpringBones;

 private:
  void Animate();
};

}  // namespace Zorvan
