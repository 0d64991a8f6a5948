#pragma once

#include <memory>
#include <string>
#include <vector>

#include "app/avatar/unused/DevAvatarBoneDataSet.h"
#include "engine/animation/Animator.h"
#include "engine/animation/PositionConstraint.h"
#include "engine/core/SceneObject.h"

namespace Zorvan {

class AnimationClip;

// What those who make an emote's effect try out on an avatar. It plays nothing by itself.
class DevAvatarEmotePlayback : public Component {
 public:
  using FxBonePoint = DevAvatarBoneDataSet::FxBonePoint;

  static constexpr AnimatorName PlayEmoteSingle = "PlayEmoteSingle";
  static constexpr AnimatorName PlayEmoteLooping = "PlayEmoteLooping";
  static constexpr AnimatorName StopEmoteLooping = "StopEmoteLooping";

  DevAvatarBoneDataSet BoneDataSet;
  Ref<Animator> AvatarAnimator;
  std::shared_ptr<const AnimationClip> SingleEmoteClip;
  std::vector<std::shared_ptr<const AnimationClip>> LoopEmoteClips;
  // The slots of the animator that the clips go into.
  std::string SingleClipName = "cheering01";
  std::vector<std::string> LoopClipNameList = {"psyllium01_s", "psyllium01_l", "psyllium01_e"};

  // The key of the effect, where it begins, and whether it moves with that bone.
  std::string FxPref;
  FxBonePoint CreationPoint = FxBonePoint::Head;
  bool IsChildOfBone = false;

  Ref<SceneObject> ConstraintRoot;
  Ref<SceneObject> EffectRoot;
  Ref<SceneObject> EditingFxObject;
  Ref<SceneObject> CurrentBoneTarget;
  // Keeps the effect at that bone.
  Ref<PositionConstraint> FxConstraint;
};

}  // namespace Zorvan
