#pragma once

#include <memory>
#include <vector>

#include "engine/core/Object.h"
#include "engine/timeline/Playable.h"
#include "engine/timeline/TimelineAsset.h"

namespace Zorvan {

class TimelinePlayer;

// A timeline as one player plays it. Features walk it to find their clips:
//   for (const PlayableGraph::Output& output : player->Graph()->Outputs()) {
//     if (!output.Track->IsScript()) continue;
//     for (const Playable& clip : output.Source.Inputs()) {
//       if (auto song = std::dynamic_pointer_cast<SongBehaviour>(clip.Behaviour())) …
class PlayableGraph {
 public:
  struct Output {
    std::shared_ptr<const TimelineTrack> Track;
    Ref<Object> Target;
    // The track's own node.
    Playable Source;
  };

  // Use TimelinePlayer::Graph.
  PlayableGraph(TimelinePlayer& player, const TimelineAsset& timeline);

  // One for each track with clips, in their order.
  const std::vector<Output>& Outputs() const { return _outputs; }
  TimelinePlayer& Player() const { return *_player; }
  // False while only a moment is shown: then nothing should begin to sound.
  bool IsMovingOn() const { return _isMovingOn; }

 private:
  friend class TimelinePlayer;

  void Evaluate(double seconds, bool isPlaying, bool isMovingOn);
  void Pause();
  void Stop();

  void SetTime(double seconds);
  void Enter(Playable& node);
  void Leave(Playable& node);
  template <class F>
  void ForEachNode(F visit);

  Ref<TimelinePlayer> _player;
  std::vector<Output> _outputs;
  bool _isStarted = false, _isMovingOn = false;
  // A clip may pause or stop the player that calls it, which ends the evaluation.
  int _breaks = 0;
};

}  // namespace Zorvan
