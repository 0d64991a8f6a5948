/*
 * Builds the nodes for one player's timeline and calls their behaviours as time moves. Each
 * evaluation sets times and weights first, then starts the nodes once, pauses those the time has
 * left, plays those it is in, and lets the tracks mix at the end. Any of these calls may pause or
 * stop the player; the count in `_breaks` tells the running loops, which then end.
 */
#include "engine/timeline/PlayableGraph.h"

#include "engine/assets/TemplateNode.h"
#include "engine/core/Guard.h"
#include "engine/timeline/TimelinePlayer.h"

namespace Zorvan {

namespace {

Object* FindTarget(const TimelineTrack& track, SceneObject& owner) {
  if (track.Target.empty()) return nullptr;
  SceneObject* object = track.Target == "." ? &owner : owner.FindChild(track.Target);
  // A direct child wins over one deeper down.
  if (!object) object = owner.FindDescendant(track.Target);
  Object* target = object ? track.TargetIn(*object) : nullptr;
  if (target) return target;
  throw TemplateError("the track \"" + track.Name + "\" finds no \"" + track.Target +
                      "\" of its kind below \"" + owner.Name() + "\"");
}

// Calls what a node does, if it does anything.
template <class... TArgs>
void Tell(const Playable& node, void (PlayableBehaviour::*method)(const Playable&, TArgs...),
          TArgs... args) {
  // The copy keeps the behaviour alive until the call returns.
  const std::shared_ptr<PlayableBehaviour> behaviour = node.Behaviour();
  if (behaviour) RunGuarded([&] { (behaviour.get()->*method)(node, args...); });
}

}  // namespace

PlayableGraph::PlayableGraph(TimelinePlayer& player, const TimelineAsset& timeline)
    : _player(&player) {
  SceneObject& owner = *player.Owner();
  for (std::shared_ptr<const TimelineTrack>& track : timeline.OutputTracks()) {
    Output& output = _outputs.emplace_back();
    RunGuarded([&] { output.Target = FindTarget(*track, owner); });
    RunGuarded([&] { output.Source._behaviour = track->CreateTrackMixer(*this, owner); });
    output.Source._duration = timeline.Length;
    // SetTime leaves these two alone, so a track's node plays whenever the player runs and is
    // paused by Pause alone.
    output.Source._isInside = true;
    output.Source._weight = 1;
    for (const TimelineClip& clip : track->Clips) {
      // Added even if the clip's behaviour can't be made, because SetTime pairs inputs and clips
      // by index.
      Playable& input = output.Source._inputs.emplace_back();
      input._duration = clip.Length;
      RunGuarded([&] { input._behaviour = clip.Asset->CreatePlayable(*this, owner); });
    }
    output.Track = std::move(track);
  }
}

template <class F>
void PlayableGraph::ForEachNode(F visit) {
  // Compares with the count at its own beginning, so the walk that Pause starts after raising it
  // still runs through.
  const int breaks = _breaks;
  for (Output& output : _outputs) {
    for (Playable& clip : output.Source._inputs) {
      visit(clip);
      if (_breaks != breaks) return;
    }
    visit(output.Source);
    if (_breaks != breaks) return;
  }
}

void PlayableGraph::SetTime(double seconds) {
  for (Output& output : _outputs) {
    output.Source._time = seconds;
    for (std::size_t i = 0; i < output.Track->Clips.size(); ++i) {
      const TimelineClip& clip = output.Track->Clips[i];
      Playable& input = output.Source._inputs[i];
      input._time = seconds - clip.Start;
      input._isInside = clip.Contains(seconds);
      input._weight = clip.WeightAt(seconds);
    }
  }
}

void PlayableGraph::Evaluate(double seconds, bool isPlaying, bool isMovingOn) {
  const int breaks = _breaks;
  _isMovingOn = isMovingOn;
  SetTime(seconds);
  // Marked before the calls, so that a Stop from inside OnGraphStart still sends OnGraphStop.
  if (!std::exchange(_isStarted, true)) {
    ForEachNode([](Playable& node) { Tell(node, &PlayableBehaviour::OnGraphStart); });
  }
  // Whoever goes makes room for those who come.
  if (_breaks == breaks) {
    ForEachNode([&](Playable& node) {
      if (!node._isInside) Leave(node);
    });
  }
  if (_breaks == breaks && isPlaying) {
    ForEachNode([&](Playable& node) {
      if (node._isInside) Enter(node);
    });
  }
  // Runs without `isPlaying` too, so a paused player still shows the moment it was set to.
  for (std::size_t i = 0; i < _outputs.size() && _breaks == breaks; ++i) {
    Tell(_outputs[i].Source, &PlayableBehaviour::ProcessFrame, _outputs[i].Target.Get());
  }
}

// OnBehaviourPlay may pause the player; the node then gets no frame.
void PlayableGraph::Enter(Playable& node) {
  const int breaks = _breaks;
  if (!std::exchange(node._isPlaying, true)) Tell(node, &PlayableBehaviour::OnBehaviourPlay);
  if (_breaks == breaks) Tell(node, &PlayableBehaviour::PrepareFrame);
}

void PlayableGraph::Leave(Playable& node) {
  if (std::exchange(node._isPlaying, false)) Tell(node, &PlayableBehaviour::OnBehaviourPause);
}

void PlayableGraph::Pause() {
  ++_breaks;
  ForEachNode([this](Playable& node) { Leave(node); });
}

// Pausing first gives playing nodes their OnBehaviourPause before OnGraphStop. The flag falls
// before the calls, so a nested Stop doesn't repeat them.
void PlayableGraph::Stop() {
  Pause();
  if (!std::exchange(_isStarted, false)) return;
  ForEachNode([](Playable& node) { Tell(node, &PlayableBehaviour::OnGraphStop); });
}

}  // namespace Zorvan
