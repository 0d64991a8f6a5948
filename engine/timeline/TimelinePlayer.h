#pragma once

// Plays a timeline on the things that its tracks are bound to.
//
//   TimelinePlayer* show = stage->Get<TimelinePlayer>();
//   show->Bind(hallLight);                      // to every track for a Light
//   show->Bind("StageRootTrack", stageRoot);    // to the first track of this name
//   show->SetTime((now - start).TotalSeconds());
//   show->Play();
//
// All players move on in one phase of the frame, by the real time since the last one, which no
// stalled frame cuts. A player that a clip has started comes after the one whose clip it was, and
// moves on from the next frame on, so it is never ahead. By then its first hooks have run: nothing
// sounds before.

#include <cstdint>
#include <memory>
#include <string_view>
#include <typeindex>

#include "engine/core/Component.h"
#include "engine/timeline/PlayableGraph.h"
#include "engine/ui/UiEvent.h"

namespace Zorvan {

class TimelinePlayer : public Component {
 public:
  // Stops the one before and forgets what that was bound to.
  void SetTimeline(std::shared_ptr<const TimelineAsset> timeline);
  const std::shared_ptr<const TimelineAsset>& Timeline() const { return _timeline; }
  double Length() const { return _timeline ? _timeline->Length : 0; }

  // Seconds. A new time shows with the next evaluation. One beyond the end wraps if the player
  // loops; otherwise its run ends there.
  double Time() const { return _time; }
  void SetTime(double seconds);

  // Goes on from its time. The clips hear of it with the next evaluation, in the same frame or, if
  // the player is hidden or new, as soon as it has had its first frame.
  void Play();
  // The clips that play pause at once, and play again when the player goes on.
  void Pause();
  // Back to the beginning.
  void Stop();
  // Shows the time at once, also while the player stands still; clips play only while it does.
  void Evaluate();
  bool IsPlaying() const { return _state == State::Playing; }

  // What the tracks act on. A type counts exactly, without its base classes.
  template <class T>
  void Bind(T* target) {
    Bind(typeid(T), dynamic_cast<Object*>(target));
  }
  void Bind(std::string_view trackName, Object* target);

  // None without a timeline.
  PlayableGraph* Graph();

  // On every change to playing, also after a pause.
  UiEvent<> OnPlayed;
  // By Stop, or at the end of a run that doesn't loop; not by a pause, nor when it is destroyed.
  UiEvent<> OnStopped;

  bool Loops = false;
  // At its first frame, unless that has been switched off by then.
  bool PlaysOnStart = true;

 protected:
  void OnEnabled() override;
  void OnFirstFrame() override;
  void OnAppPaused(bool isPaused) override;
  void OnDisabled() override;
  void OnDestroyed() override;

 private:
  friend class TimelineSystem;
  enum class State : std::uint8_t { Stopped, Paused, Playing };

  void Bind(std::type_index type, Object* target);
  void MoveOn(double seconds);
  void Show(bool isMovingOn);

  std::shared_ptr<const TimelineAsset> _timeline;
  std::shared_ptr<PlayableGraph> _graph;
  // The player whose clip has started this one.
  Ref<TimelinePlayer> _outer;
  double _time = 0;
  // The round of the TimelineSystem in which time or state was set.
  std::int64_t _setInRound = 0;
  State _state = State::Stopped;
  bool _hasBegun = false;
};

}  // namespace Zorvan
