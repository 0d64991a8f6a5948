#pragma once

#include <memory>
#include <vector>

#include "app/audio/MusicPause.h"
#include "app/live/stage/MusicalProgramPlayableBehaviour.h"
#include "app/masterdata/tables/LiveTables.h"
#include "engine/core/Stream.h"

namespace Zorvan {

// Plays a show in its hall. Everybody plays it by themselves, at the place in it that the server's
// clock tells, so that all see the same moment.
class LiveEventScheduleController : public Component {
 public:
  // Seconds in which the area's own sounds come back after the show.
  static constexpr float TRANSITION_TIME = 1;

  Task<> InitializeAsync(const MasterLive& live, CancelToken token);
  bool IsInitialized() const { return _isInitialized; }
  // Waits for the beginning, or comes in where the show is, and keeps up with the clock until it is
  // cancelled. Whoever calls it again cancels the former call.
  Task<> StartAsync(CancelToken token);
  // Whenever the show begins to play here.
  Stream<Unit>& OnStartLive() { return _startLive; }

  // Of the whole show, or of its part until the next break when the visitor came during it.
  DateTime StartTime() const { return _startTime; }
  bool IsEnd() const;

  using Programme = std::shared_ptr<MusicalProgramPlayableBehaviour>;
  const std::vector<Programme>& PlayableBehaviours() const { return _playableBehaviours; }
  TimelinePlayer* Timeline() const { return _timeline; }

 protected:
  void OnDestroyed() override { _pause.reset(); }

 private:
  Task<> LoadCommandHolderAsync(std::string assetName, CancelToken token);
  void PlayFromNow();
  double SecondsSinceStart() const;
  bool IsInStep() const;
  void OnPlay();
  void OnStop();

  DateTime _startTime, _endTime;
  Ref<TimelinePlayer> _timeline;
  std::vector<Programme> _playableBehaviours;
  Subject<> _startLive;
  // While the show plays.
  std::unique_ptr<MusicPause> _pause;
  bool _isInitialized = false;
};

}  // namespace Zorvan
