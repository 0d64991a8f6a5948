/*
 * Gives animated components their turn in three phases of the frame: one advances and poses, one
 * solves IK, one moves the spring bones. Components enter and leave the lists themselves, as
 * Animator does when enabled and disabled.
 */
#include "engine/animation/AnimationSystem.h"

#include "engine/animation/Animator.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/animation/SpringBone.h"
#include "engine/core/AppStatic.h"
#include "engine/render/Camera.h"

namespace Zorvan {

namespace {

AppStatic<AnimationSystem> TheSystem;

float FrameSeconds() {
  return App::Current().Time().Delta();
}

}  // namespace

AnimationSystem& AnimationSystem::Current() {
  return *TheSystem;
}

AnimationSystem::AnimationSystem() {
  App& app = App::Current();
  app.OnPhase(FramePhase::Animator, [this] { Animate(); });
  app.OnPhase(FramePhase::Ik,
              [this] { Animators.ForEach([](Animator& animator) { animator.SolveIk(); }); });
  app.OnPhase(FramePhase::SpringBones, [this] {
    SpringBones.ForEach([](SpringBone& spring) { spring.Advance(FrameSeconds()); });
  });
}

void AnimationSystem::Animate() {
  const float seconds = FrameSeconds();
  // All advance before the first is posed, so what listeners change during events can still show
  // in this frame's poses.
  Animators.ForEach([&](Animator& animator) { animator.Advance(seconds); });
  ClipPlayers.ForEach([&](ClipPlayer& player) { player.Advance(seconds); });

  const bool hasViewer = Camera::Main() != nullptr;
  // Those that are posed seldom take turns, so that all frames cost the same.
  std::size_t turn = App::Current().Time().FrameNumber();
  // Twelve unseen animators with a pose every 12 frames: frame 24 hands out turns 24 to 35 and
  // poses the first, frame 25 hands out 25 to 36 and poses the last.
  Animators.ForEach([&](Animator& animator) { animator.PoseIfDue(hasViewer, turn++); });
}

}  // namespace Zorvan
