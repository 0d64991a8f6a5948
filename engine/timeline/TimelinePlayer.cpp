/*
 * Keeps a timeline's clock and state and shows them through a graph that is built when first
 * needed. Play marks the player as playing; the system's turn then calls MoveOn, which adds the
 * time, and Show wraps or ends the run and evaluates the graph. Clips may call back into the
 * player meanwhile, so methods hold their own pointer to the graph while they use it.
 */
#include "engine/timeline/TimelinePlayer.h"

#include <cmath>

#include "engine/timeline/TimelineSystem.h"

namespace Zorvan {

void TimelinePlayer::SetTimeline(std::shared_ptr<const TimelineAsset> timeline) {
  Stop();
  _graph = nullptr;
  _timeline = std::move(timeline);
}

PlayableGraph* TimelinePlayer::Graph() {
  // Bindings live in the graph, so Bind also builds it before the first Play.
  if (!_graph && _timeline) _graph = std::make_shared<PlayableGraph>(*this, *_timeline);
  return _graph.get();
}

void TimelinePlayer::SetTime(double seconds) {
  _time = TimelineAsset::OnGrid(std::max(seconds, 0.0));
  // In the turn of this same round the player moves on by 0, so the time set here is shown exactly
  // and not a frame later.
  _setInRound = TimelineSystem::Current().Round();
}

void TimelinePlayer::Play() {
  if (IsPlaying() || !Graph()) return;
  _state = State::Playing;
  _setInRound = TimelineSystem::Current().Round();
  // Null if no player's clips are being called; otherwise it sorts this player behind the one that
  // started it.
  _outer = TimelineSystem::Current().MovingOn();
  OnPlayed.Invoke();
}

void TimelinePlayer::Pause() {
  if (!IsPlaying()) return;
  _state = State::Paused;
  const auto graph = _graph;
  graph->Pause();
}

void TimelinePlayer::Stop() {
  // The state changes before anyone is called, so a Stop from within a clip or a listener finds it
  // stopped and OnStopped is not raised twice.
  const State before = std::exchange(_state, State::Stopped);
  _time = 0;
  if (const auto graph = _graph) graph->Stop();
  if (before != State::Stopped) OnStopped.Invoke();
}

void TimelinePlayer::Evaluate() {
  if (Graph()) Show(false);
}

void TimelinePlayer::MoveOn(double seconds) {
  _time = TimelineAsset::OnGrid(_time + seconds);
  Show(true);
}

void TimelinePlayer::Show(bool isMovingOn) {
  // A clip may take the timeline away meanwhile.
  const auto graph = _graph;
  // With a length of 10, a time of 25 becomes 5. A length of 0 can't wrap and counts as over at
  // once.
  if (Loops && _time >= Length() && Length() > 0) _time = std::fmod(_time, Length());
  const bool isOver = _time >= Length();
  graph->Evaluate(isOver ? Length() : _time, IsPlaying(), isMovingOn);
  // If a clip has set another timeline, this end belongs to the old graph and must not stop the
  // new run.
  if (isOver && IsPlaying() && graph == _graph) Stop();
}

void TimelinePlayer::Bind(std::type_index type, Object* target) {
  if (!Graph()) return;
  for (PlayableGraph::Output& output : _graph->_outputs) {
    if (output.Track->TargetType() == type) output.Target = target;
  }
}

void TimelinePlayer::Bind(std::string_view trackName, Object* target) {
  if (!Graph()) return;
  for (PlayableGraph::Output& output : _graph->_outputs) {
    if (output.Track->Name != trackName) continue;
    output.Target = target;
    return;
  }
}

void TimelinePlayer::OnEnabled() {
  TimelineSystem::Current().Players.Add(this);
}

void TimelinePlayer::OnFirstFrame() {
  _hasBegun = true;
  // A player that code has already started or paused keeps its state.
  if (PlaysOnStart && _state == State::Stopped) Play();
}

// The time in the background is nobody's.
void TimelinePlayer::OnAppPaused(bool isPaused) {
  if (!isPaused) TimelineSystem::Current().SkipTime();
}

// It stands still until it is shown again.
void TimelinePlayer::OnDisabled() {
  TimelineSystem::Current().Players.Remove(this);
  // The state stays Playing, so the system takes it up again once it is enabled.
  if (const auto graph = _graph) graph->Pause();
}

void TimelinePlayer::OnDestroyed() {
  if (const auto graph = _graph) graph->Stop();
}

}  // namespace Zorvan
