/*
 * Tells ComponentKinds under which names the animation components and their values are known, how
 * a value is applied, and what a copy takes from its original. Plain members are bound with Field,
 * while values that need a call or a choice go through a function of their own. ReadTuned adds the
 * reading of a collider sphere.
 */
#include "engine/animation/AnimationClip.h"
#include "engine/animation/Animator.h"
#include "engine/animation/AnimatorController.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/animation/PositionConstraint.h"
#include "engine/animation/SpringBone.h"
#include "engine/animation/SpringBoneColliderGroup.h"
#include "engine/math/Vector4.h"
#include "engine/scene/ComponentKinds.h"
#include "engine/scene/EngineKinds.h"

namespace Zorvan {

// "x,y,z,radius"
static bool ReadTuned(std::string_view text, SpringBoneColliderGroup::Sphere& sphere) {
  // Borrows the reading of four numbers: "0,1,0,0.5" becomes a sphere around (0, 1, 0) with radius
  // 0.5. On failure the sphere stays untouched.
  Vector4 numbers;
  if (!ReadTuned(text, numbers)) return false;
  sphere = {{numbers.X, numbers.Y, numbers.Z}, numbers.W};
  return true;
}

void AddAnimationKinds() {
  ComponentKinds::Add<Animator>("Animator")
      .With<std::shared_ptr<AnimatorController>>("controller", &Animator::SetController)
      .Field("speed", &Animator::Speed)
      .With<bool>("always",
                  [](Animator& animator, bool always) {
                    // False changes nothing, so the mode stays what it was, by default
                    // CullUpdateTransforms.
                    if (always) animator.CullingMode = AnimatorCullingMode::AlwaysAnimate;
                  })
      .OnCopy([](Animator& copy, const Animator& original, const CloneMap&) {
        // The copy shares the controller but builds a state machine of its own, so overridden
        // clips, parameters and the current state do not come along.
        copy.SetController(original.Controller());
        copy.CullingMode = original.CullingMode;
      });

  ComponentKinds::Add<ClipPlayer>("ClipPlayer")
      .With<std::shared_ptr<AnimationClip>>(
          "clip",
          [](ClipPlayer& player, std::shared_ptr<AnimationClip> clip) { player.Play(clip); })
      .Field("loop", &ClipPlayer::Loops)
      .Field("speed", &ClipPlayer::Speed)
      .OnCopy([](ClipPlayer& copy, const ClipPlayer& original, const CloneMap&) {
        // Started through Play, just as when "clip" is read; a clip does not change once made, so
        // both may use the same one.
        copy.Play(original.Clip());
      });

  ComponentKinds::Add<PositionConstraint>("PositionConstraint")
      .Field("level", &PositionConstraint::IsLevel)
      .Field("source", &PositionConstraint::Source, &PositionConstraint::Follow);

  ComponentKinds::Add<SpringBoneColliderGroup>("SpringBoneColliderGroup")
      .Field("colliders", &SpringBoneColliderGroup::Colliders);

  ComponentKinds::Add<SpringBone>("SpringBone")
      .Field("comment", &SpringBone::Comment)
      .Field("stiffnessForce", &SpringBone::StiffnessForce)
      .Field("gravityPower", &SpringBone::GravityPower)
      .Field("gravityDir", &SpringBone::GravityDir)
      .Field("dragForce", &SpringBone::DragForce)
      .Field("hitRadius", &SpringBone::HitRadius)
      .Field("center", &SpringBone::Center)
      .Field("rootBones", &SpringBone::RootBones)
      .Field("colliderGroups", &SpringBone::ColliderGroups);
}

}  // namespace Zorvan
