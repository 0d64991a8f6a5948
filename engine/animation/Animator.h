#pragma once

// Moves the nodes below its object by the states of a controller. States, times and events advance
// in every frame, seen or not. Names that the controller lacks are ignored and read as zero.
//
//   animator->SetController(controller);
//   animator->OverrideClip("EmoteOneShot", wave);
//   animator->Play("EmoteOneShot");

#include <array>
#include <memory>
#include <optional>
#include <vector>

#include "engine/animation/AnimatorName.h"
#include "engine/animation/HumanBone.h"
#include "engine/core/Component.h"
#include "engine/core/Stream.h"

namespace Zorvan {

class AnimationClip;
struct AnimatorController;
class HumanIk;
class Renderer;
class Rig;
class StateMachine;

enum class AnimatorCullingMode {
  AlwaysAnimate,
  // Poses the nodes less often when the object is far, and seldom when no camera sees it.
  CullUpdateTransforms
};

struct AnimatorStateInfo {
  AnimatorName Name;
  // 1 at the clip's end; it goes on counting.
  float NormalizedTime = 0;
  int Layer = 0;
};

class Animator : public Component {
 public:
  static constexpr int AnyLayer = -1;

  Animator();
  ~Animator() override;

  const std::shared_ptr<const AnimatorController>& Controller() const { return _controller; }
  // Another controller begins anew, without overrides; the same one changes nothing.
  void SetController(std::shared_ptr<const AnimatorController> controller);
  // Puts a clip into a slot, for this animator alone and at once; none brings back the controller's
  // own. Parameters and states stay as they are.
  void OverrideClip(AnimatorName slot, std::shared_ptr<const AnimationClip> clip);
  std::shared_ptr<const AnimationClip> ClipOf(AnimatorName slot) const;

  void SetFloat(AnimatorName parameter, float value);
  void SetInteger(AnimatorName parameter, int value) { SetFloat(parameter, value); }
  void SetBool(AnimatorName parameter, bool value) { SetFloat(parameter, value); }
  // Stays set until a transition uses it.
  void SetTrigger(AnimatorName parameter) { SetFloat(parameter, 1); }
  void ResetTrigger(AnimatorName parameter) { SetFloat(parameter, 0); }
  float GetFloat(AnimatorName parameter) const;
  int GetInteger(AnimatorName parameter) const { return static_cast<int>(GetFloat(parameter)); }
  bool GetBool(AnimatorName parameter) const { return GetFloat(parameter) != 0; }

  // Both show in the current state after the next animation step. Without a time, a state that is
  // playing already goes on.
  void Play(AnimatorName state, int layer = AnyLayer, std::optional<float> normalizedTime = {});
  void CrossFadeInFixedTime(AnimatorName state, float seconds, int layer = AnyLayer);
  // While a layer fades, this is still the state that it leaves.
  AnimatorStateInfo CurrentState(int layer = 0) const;
  bool IsInTransition(int layer = 0) const;
  // A state was asked for and does not show yet.
  bool HasPendingState(int layer = 0) const;
  // Tells of every state as soon as its layer turns to it.
  Stream<AnimatorStateInfo>& StateEntered() { return _stateEntered; }

  int LayerCount() const;
  float LayerWeight(int layer) const;
  void SetLayerWeight(int layer, float weight);

  // None where the model lacks it.
  SceneObject* Bone(HumanBone bone);
  // After every posing, for listeners to set this frame's goals.
  Stream<HumanIk*>& IkPass() { return _ikPass; }

  float Speed = 1;
  AnimatorCullingMode CullingMode = AnimatorCullingMode::CullUpdateTransforms;

  // Advances and poses now, as a frame would: for a still, or a model that is shown at once.
  void Step(float seconds);
  // Near and seen, so that fine movement such as that of hair is worth its work.
  bool IsWatchedClosely() const { return _framesPerPose == 1; }

 protected:
  void OnEnabled() override;
  void OnDisabled() override;

 private:
  friend class AnimationSystem;

  void Advance(float seconds);
  void PoseIfDue(bool hasViewer, std::size_t turn);
  int FramesPerPose();
  void Pose();
  void SolveIk();
  bool HasLayer(int layer) const { return layer >= 0 && layer < LayerCount(); }

  std::shared_ptr<const AnimatorController> _controller;
  std::unique_ptr<Rig> _rig;
  std::unique_ptr<StateMachine> _machine;
  std::array<Ref<SceneObject>, static_cast<int>(HumanBone::Count)> _bones;
  Subject<AnimatorStateInfo> _stateEntered;
  Subject<HumanIk*> _ikPass;
  std::vector<Ref<Renderer>> _renderers;
  std::optional<std::uint32_t> _renderersVersion;
  int _framesPerPose = 1;
  bool _hasBeenPosed = false;
  bool _awaitsIk = false;
};

}  // namespace Zorvan
