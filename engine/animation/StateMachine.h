#pragma once

#include <memory>
#include <optional>
#include <vector>

#include "engine/animation/Animator.h"
#include "engine/animation/AnimatorController.h"
#include "engine/animation/Rig.h"

namespace Zorvan {

// One animator's run through a controller. Advancing is cheap and touches no node; a pose is made
// only when somebody asks for it.
class StateMachine {
 public:
  // What happened in a step, to be told when the step is over.
  struct News {
    std::vector<AnimatorStateInfo> Entered;
    std::vector<AnimationEvent> Events;
  };

  explicit StateMachine(std::shared_ptr<const AnimatorController> controller);

  const std::shared_ptr<const AnimatorController>& Controller() const { return _controller; }
  // None for a name that the controller lacks.
  float* Parameter(AnimatorName name);
  float& LayerWeight(int layer) { return _layers[layer].Weight; }
  void SetClip(int slot, std::shared_ptr<const AnimationClip> clip);
  const std::shared_ptr<const AnimationClip>& ClipOf(int slot) const { return _clips[slot].Clip; }

  void Request(AnimatorName state, int layer, std::optional<float> time, float fadeSeconds);
  AnimatorStateInfo CurrentState(int layer) const;
  bool IsInTransition(int layer) const { return _layers[layer].IsFading(); }
  bool HasPendingState(int layer) const { return _layers[layer].Wished.has_value(); }

  News Advance(float seconds);
  const Pose& MakePose(Rig& rig);

 private:
  using State = AnimatorController::State;
  using Transition = AnimatorController::Transition;

  struct Playing {
    int State = -1;
    // In lengths of the clip.
    double Time = 0;
    double EventsRaisedUntil = 0;
    float Blend = 0;
  };
  struct Wish {
    int State;
    std::optional<float> Time;
    float FadeSeconds;
  };
  struct Layer {
    Playing Current, Next;
    float FadeSeconds = 0, FadedSeconds = 0;
    float Weight = 1;
    std::optional<Wish> Wished;
    BoundMask Mask;
    bool HasClips = false;

    bool IsFading() const { return Next.State >= 0; }
  };
  // The two motions between which a state's blend stands.
  struct Mix {
    const AnimatorController::Motion *From, *To;
    float Share;
  };

  const State& StateOf(int layer, const Playing& playing) const;
  Mix MixOf(const State& state, float blend) const;
  float SpeedOf(const AnimatorController::Motion& motion) const;
  bool IsMirrored(const State& state) const;

  bool GrantWish(int layer, News& news);
  void Enter(int layer, int state, float time, float fadeSeconds, News& news);
  void AdvanceLayer(int layer, float seconds, News& news);
  void AdvanceState(int layer, Playing& playing, float seconds, News& news);
  void TakeTransition(int layer, News& news);
  bool IsOpen(const Transition& transition, const Playing& playing) const;
  void Ease(float seconds);

  bool BindState(Rig& rig, int layer, const Playing& playing);
  void PoseState(const Rig& rig, int layer, const Playing& playing, Pose& pose);

  std::shared_ptr<const AnimatorController> _controller;
  std::vector<float> _parameters;
  std::vector<int> _usedTriggers;
  std::vector<BoundClip> _clips;
  std::vector<Layer> _layers;

  Pose _pose, _ofLayer, _ofNextState, _ofSecondMotion;
  // After a jump the body comes over from how it was last seen.
  Pose _easedFrom;
  float _easeSeconds = 0, _easedSeconds = 0;
};

}  // namespace Zorvan
