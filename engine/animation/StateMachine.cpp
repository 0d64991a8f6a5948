/*
 * Runs the layers of an animator's controller and turns where they stand into a pose. In each step
 * a layer first grants a waiting request, then moves its clocks and blends, then looks for an open
 * transition unless it has just jumped or is fading. States entered and events passed are gathered
 * as news. Posing changes no clock: clips are bound, then sampled and mixed layer upon layer,
 * beginning with the rest pose. Easing links the two, as a jump keeps the last pose made and later
 * poses fade out of it.
 */
#include "engine/animation/StateMachine.h"

#include <algorithm>
#include <cmath>

namespace Zorvan {

namespace {

float Smoothed(float share) {
  return share * share * (3 - 2 * share);
}

// An empty slot and a single pose take a second, so that their states end too.
float LengthOf(const BoundClip& bound) {
  return bound.Clip && bound.Clip->Length() > 0 ? bound.Clip->Length() : 1;
}

}  // namespace

StateMachine::StateMachine(std::shared_ptr<const AnimatorController> controller)
    : _controller(std::move(controller)) {
  for (const auto& parameter : _controller->Parameters) _parameters.push_back(parameter.Default);
  for (const auto& slot : _controller->Slots) _clips.push_back({.Clip = slot.Clip});
  for (const auto& layer : _controller->Layers) {
    _layers.push_back({.Current = {.State = 0, .EventsRaisedUntil = -1},
                       .Weight = layer.Weight,
                       .Mask = {.Roots = layer.Mask}});
  }
}

float* StateMachine::Parameter(AnimatorName name) {
  const int index = _controller->FindParameter(name);
  return index < 0 ? nullptr : &_parameters[index];
}

void StateMachine::SetClip(int slot, std::shared_ptr<const AnimationClip> clip) {
  if (!clip) clip = _controller->Slots[slot].Clip;
  if (clip == _clips[slot].Clip) return;
  _clips[slot] = {.Clip = std::move(clip)};
  for (int layer = 0; layer < std::ssize(_layers); ++layer) {
    for (const auto& motion : StateOf(layer, _layers[layer].Current).Motions) {
      if (motion.Slot == slot) Ease(_controller->Layers[layer].EaseSeconds);
    }
  }
}

// The first layer that knows the state takes the request, which waits for the next step; a newer
// one for that layer replaces it.
void StateMachine::Request(AnimatorName name, int onLayer, std::optional<float> time,
                           float fadeSeconds) {
  for (int layer = 0; layer < std::ssize(_layers); ++layer) {
    if (onLayer != Animator::AnyLayer && layer != onLayer) continue;
    const int state = _controller->Layers[layer].FindState(name);
    if (state < 0) continue;
    _layers[layer].Wished = {state, time, fadeSeconds};
    return;
  }
}

AnimatorStateInfo StateMachine::CurrentState(int layer) const {
  const Playing& playing = _layers[layer].Current;
  return {StateOf(layer, playing).Name, static_cast<float>(playing.Time), layer};
}

const StateMachine::State& StateMachine::StateOf(int layer, const Playing& playing) const {
  return _controller->Layers[layer].States[playing.State];
}

// Needs at least one motion, and motions in rising order of At. With motions at 0, 0.5 and 1, a
// blend of 0.75 gives the last two and a share of 0.5; outside the range the end motion stands
// alone. The divisor is above zero, since equal places are stepped over.
StateMachine::Mix StateMachine::MixOf(const State& state, float blend) const {
  const auto* from = &state.Motions.front();
  while (from != &state.Motions.back() && from[1].At <= blend) ++from;
  if (from == &state.Motions.back() || blend <= from->At) return {from, from, 0};
  return {from, from + 1, (blend - from->At) / (from[1].At - from->At)};
}

float StateMachine::SpeedOf(const AnimatorController::Motion& motion) const {
  return motion.SpeedParameter < 0 ? 1 : _parameters[motion.SpeedParameter];
}

bool StateMachine::IsMirrored(const State& state) const {
  return state.MirrorParameter >= 0 && _parameters[state.MirrorParameter] != 0;
}

StateMachine::News StateMachine::Advance(float seconds) {
  News news;
  for (int layer = 0; layer < std::ssize(_layers); ++layer) {
    // A state that was asked for is the current one for a frame at least.
    const bool hasJumped = GrantWish(layer, news);
    AdvanceLayer(layer, seconds, news);
    if (!hasJumped && !_layers[layer].IsFading()) TakeTransition(layer, news);
  }
  // All layers have seen them.
  for (const int trigger : _usedTriggers) _parameters[trigger] = 0;
  _usedTriggers.clear();
  _easedSeconds += seconds;
  return news;
}

// A wish for the state that the layer is already heading for, without a time, changes nothing
// unless it asks for no fade: then a running fade is cut short, and the state keeps its clock.
bool StateMachine::GrantWish(int index, News& news) {
  Layer& layer = _layers[index];
  const std::optional<Wish> wish = std::exchange(layer.Wished, std::nullopt);
  if (!wish) return false;
  const int heading = (layer.IsFading() ? layer.Next : layer.Current).State;
  const bool goesOn = wish->State == heading && !wish->Time;
  if (goesOn && (!layer.IsFading() || wish->FadeSeconds > 0)) return false;

  if (wish->FadeSeconds <= 0) {
    Ease(_controller->Layers[index].EaseSeconds);
  } else if (layer.IsFading()) {
    // On the way from A to B, a wish for C drops A at once and fades from B to C. Easing from the
    // last pose hides that A's share is gone.
    Ease(wish->FadeSeconds);
  }
  if (layer.IsFading()) layer.Current = std::exchange(layer.Next, {});
  if (!goesOn) Enter(index, wish->State, wish->Time.value_or(0), wish->FadeSeconds, news);
  return true;
}

void StateMachine::Enter(int index, int state, float time, float fadeSeconds, News& news) {
  Layer& layer = _layers[index];
  Playing& playing = fadeSeconds > 0 ? layer.Next : layer.Current;
  // The mark lies just before the start, so that the span of the next step takes in an event
  // placed exactly there.
  playing = {.State = state, .Time = time, .EventsRaisedUntil = time - 1e-9};
  const State& entered = StateOf(index, playing);
  if (entered.BlendParameter >= 0) playing.Blend = _parameters[entered.BlendParameter];
  layer.FadeSeconds = fadeSeconds;
  layer.FadedSeconds = 0;
  news.Entered.push_back({entered.Name, time, index});
}

void StateMachine::AdvanceLayer(int index, float seconds, News& news) {
  Layer& layer = _layers[index];
  AdvanceState(index, layer.Current, seconds, news);
  if (!layer.IsFading()) return;
  AdvanceState(index, layer.Next, seconds, news);
  layer.FadedSeconds += seconds;
  if (layer.FadedSeconds >= layer.FadeSeconds) layer.Current = std::exchange(layer.Next, {});
}

void StateMachine::AdvanceState(int layer, Playing& playing, float seconds, News& news) {
  const State& state = StateOf(layer, playing);
  if (state.Motions.empty()) {
    playing.Time += seconds;
    return;
  }
  if (state.BlendParameter >= 0) {
    const float wanted = _parameters[state.BlendParameter];
    // Damping goes by time, not by frames: with DampSeconds at 0.1, a blend on its way from 0 to 1
    // reaches 0.63 after 0.1 seconds, in one step or in two. Within 0.002 it snaps, as the decay
    // alone only creeps closer.
    const float lag = state.DampSeconds > 0 ? std::exp(-seconds / state.DampSeconds) : 0;
    const float behind = (playing.Blend - wanted) * lag;
    playing.Blend = wanted + (std::abs(behind) < 0.002f ? 0 : behind);
  }
  // Blended clips share one clock, which keeps their steps together.
  const Mix mix = MixOf(state, playing.Blend);
  // In clip lengths a second: clips of 1 and 0.5 seconds have rates 1 and 2, so mixed evenly, 0.1
  // seconds move the clock by 0.15. The sign of the speed is dropped because the clock runs
  // forward only; PoseState reads a backward motion from its end.
  const auto rateOf = [&](const AnimatorController::Motion& motion) {
    return std::abs(SpeedOf(motion)) / LengthOf(_clips[motion.Slot]);
  };
  playing.Time += seconds * std::lerp(rateOf(*mix.From), rateOf(*mix.To), mix.Share);

  // The mark moves even when nothing is raised, so that a layer which gains weight later does not
  // catch up on old events. Only the motion with the larger share raises any, or blended steps
  // would be heard twice.
  const double from = std::exchange(playing.EventsRaisedUntil, playing.Time);
  const auto& leading = _clips[(mix.Share < 0.5f ? mix.From : mix.To)->Slot].Clip;
  if (!leading || _layers[layer].Weight <= 0) return;
  ForEachEvent(*leading, from, playing.Time, state.Loops,
               [&](const AnimationEvent& event) { news.Events.push_back(event); });
}

void StateMachine::TakeTransition(int layer, News& news) {
  const Playing& current = _layers[layer].Current;
  const auto& fromAny = _controller->Layers[layer].FromAnyState;
  for (const auto* transitions : {&fromAny, &StateOf(layer, current).Transitions}) {
    for (const Transition& transition : *transitions) {
      // Otherwise a condition that stays true would enter its own state again and again.
      if (transitions == &fromAny && transition.To == current.State) continue;
      if (!IsOpen(transition, current)) continue;
      for (const auto& condition : transition.Conditions) {
        const auto kind = _controller->Parameters[condition.Parameter].Kind;
        if (kind == AnimatorController::Parameter::Type::Trigger) {
          _usedTriggers.push_back(condition.Parameter);
        }
      }
      return Enter(layer, transition.To, 0, transition.FadeSeconds, news);
    }
  }
}

bool StateMachine::IsOpen(const Transition& transition, const Playing& playing) const {
  // Exit counts clip lengths: 0.9 opens near the end of the first pass and stays open in later
  // ones. A transition without conditions needs nothing more.
  if (transition.Exit && playing.Time < *transition.Exit) return false;
  return std::ranges::all_of(transition.Conditions, [&](const auto& condition) {
    using Test = AnimatorController::Condition::Test;
    const float value = _parameters[condition.Parameter];
    switch (condition.Is) {
      case Test::Set:
        return value != 0;
      case Test::Unset:
        return value == 0;
      case Test::Greater:
        return value > condition.Value;
      case Test::Less:
        return value < condition.Value;
      case Test::Equal:
        return value == condition.Value;
    }
    return false;
  });
}

void StateMachine::Ease(float seconds) {
  if (seconds <= 0) return;
  // The last pose already holds what was left of an earlier ease, so a new one starts from where
  // the body was. Nothing changes that pose before MakePose, so several calls in one step start
  // alike.
  _easedFrom = _pose;
  _easeSeconds = seconds;
  _easedSeconds = 0;
}

const Pose& StateMachine::MakePose(Rig& rig) {
  // Binding comes before the rest pose is taken, since it can give the rig new channels.
  for (int index = 0; index < std::ssize(_layers); ++index) {
    Layer& layer = _layers[index];
    layer.HasClips = BindState(rig, index, layer.Current);
    if (layer.IsFading()) layer.HasClips |= BindState(rig, index, layer.Next);
  }
  _pose = rig.Rest();
  // What only now has a channel stood at rest so far; a body that was never posed comes from
  // nowhere.
  if (_easedSeconds < _easeSeconds && !_easedFrom.Nodes.empty()) _easedFrom.Extend(_pose);

  for (int index = 0; index < std::ssize(_layers); ++index) {
    Layer& layer = _layers[index];
    if (!layer.HasClips || layer.Weight <= 0) continue;
    if (!layer.Mask.Roots.empty()) rig.Bind(layer.Mask);
    // Starting from the layers below keeps their values wherever this layer's clips or mask do not
    // reach.
    _ofLayer = _pose;
    PoseState(rig, index, layer.Current, _ofLayer);
    if (layer.IsFading()) {
      _ofNextState = _pose;
      PoseState(rig, index, layer.Next, _ofNextState);
      // The divisor is above zero, because Enter fills Next only for a fade that takes time.
      _ofLayer.MixTowards(_ofNextState, Smoothed(layer.FadedSeconds / layer.FadeSeconds));
    }
    if (layer.Weight < 1) {
      _pose.MixTowards(_ofLayer, layer.Weight);
    } else {
      std::swap(_pose, _ofLayer);
    }
  }
  if (_easedSeconds < _easeSeconds) {
    _pose.MixTowards(_easedFrom, 1 - Smoothed(_easedSeconds / _easeSeconds));
  }
  return _pose;
}

bool StateMachine::BindState(Rig& rig, int layer, const Playing& playing) {
  const State& state = StateOf(layer, playing);
  bool hasClips = false;
  for (const auto& motion : state.Motions) {
    if (!_clips[motion.Slot].Clip) continue;
    rig.Bind(_clips[motion.Slot], IsMirrored(state));
    hasClips = true;
  }
  return hasClips;
}

void StateMachine::PoseState(const Rig& rig, int layer, const Playing& playing, Pose& pose) {
  const State& state = StateOf(layer, playing);
  if (state.Motions.empty()) return;
  const BoundMask& mask = _layers[layer].Mask;
  // A looping clock at 2.25 stands a quarter into its clip; played backwards, that reads three
  // quarters.
  const float share = state.Loops ? playing.Time - std::floor(playing.Time) : playing.Time;
  const auto sample = [&](const AnimatorController::Motion& motion, Pose& into) {
    const BoundClip& bound = _clips[motion.Slot];
    if (!bound.Clip) return;
    const float seconds = (SpeedOf(motion) < 0 ? 1 - share : share) * bound.Clip->Length();
    rig.Sample(bound, seconds, IsMirrored(state), mask.Roots.empty() ? nullptr : &mask, into);
  };
  const Mix mix = MixOf(state, playing.Blend);
  if (mix.Share < 0.001f) return sample(*mix.From, pose);
  // Copied before the first sample, so that both motions start from the same pose.
  _ofSecondMotion = pose;
  sample(*mix.From, pose);
  sample(*mix.To, _ofSecondMotion);
  pose.MixTowards(_ofSecondMotion, mix.Share);
}

}  // namespace Zorvan
