#pragma once

#include <memory>

#include "engine/math/Vector3.h"
#include "engine/timeline/Playable.h"
#include "engine/timeline/TimelinePlayer.h"

namespace Zorvan {

class Thing;

// Plays one song or act of a show: a thing with a timeline of its own, which it starts, seeks and
// stops, so that the programme always keeps to the time of the show.
class MusicalProgramPlayableBehaviour : public PlayableBehaviour {
 public:
  MusicalProgramPlayableBehaviour(TimelinePlayer& show, std::shared_ptr<const Thing> programme,
                                  Vector3 spawnPosition, bool inactiveWhenPause);

  // Makes the programme ready before its time comes, hidden.
  void Initialize();
  void InstantiateMusicalProgram();
  // None until there is a programme; named like the thing that it came from, with "(Clone)".
  SceneObject* MusicalProgramObj() const;

  TimelinePlayer* Show() const { return _show; }
  const Vector3 SpawnPosition;
  const bool InactiveWhenPause;

  void OnGraphStop(const Playable& self) override;
  void OnBehaviourPlay(const Playable& self) override;
  void OnBehaviourPause(const Playable& self) override;
  void PrepareFrame(const Playable& self) override;

 private:
  void PlayFrom(double seconds);

  const Ref<TimelinePlayer> _show;
  const std::shared_ptr<const Thing> _template;
  Ref<TimelinePlayer> _programme;
};

}  // namespace Zorvan
