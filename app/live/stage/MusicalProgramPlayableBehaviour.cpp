/*
 * Drives a second timeline from a clip of the show. The programme is made from its template early
 * by Initialize or, failing that, when the clip begins; PlayFrom then brings it to the clip's
 * time. From there it runs by itself, and PrepareFrame steps in only when the clip's time falls
 * behind it.
 */
#include "app/live/stage/MusicalProgramPlayableBehaviour.h"

#include <stdexcept>

#include "engine/scene/Thing.h"

namespace Zorvan {

MusicalProgramPlayableBehaviour::MusicalProgramPlayableBehaviour(
    TimelinePlayer& show, std::shared_ptr<const Thing> programme, Vector3 spawnPosition,
    bool inactiveWhenPause)
    : SpawnPosition(spawnPosition),
      InactiveWhenPause(inactiveWhenPause),
      _show(&show),
      _template(std::move(programme)) {}

void MusicalProgramPlayableBehaviour::Initialize() {
  InstantiateMusicalProgram();
  _programme->Owner()->SetActive(false);
}

void MusicalProgramPlayableBehaviour::InstantiateMusicalProgram() {
  if (!_template) throw std::runtime_error("a clip of the show names no programme");
  SceneObject* object = _template->Instantiate(SpawnPosition, Quaternion::Identity());
  _programme = object->Get<TimelinePlayer>();
  if (!_programme) throw std::runtime_error("\"" + object->Name() + "\" has no TimelinePlayer");
  // Leaves the start to PlayFrom, which knows the clip's time.
  _programme->PlaysOnStart = false;
}

SceneObject* MusicalProgramPlayableBehaviour::MusicalProgramObj() const {
  return _programme ? _programme->Owner() : nullptr;
}

void MusicalProgramPlayableBehaviour::OnGraphStop(const Playable&) {
  if (_programme) _programme->Stop();
}

void MusicalProgramPlayableBehaviour::OnBehaviourPlay(const Playable& self) {
  if (!_programme) InstantiateMusicalProgram();
  PlayFrom(self.Time());
}

void MusicalProgramPlayableBehaviour::OnBehaviourPause(const Playable&) {
  if (!_programme) return;
  _programme->Pause();
  if (InactiveWhenPause) _programme->Owner()->SetActive(false);
}

// The show has gone back, as it does when it begins anew.
void MusicalProgramPlayableBehaviour::PrepareFrame(const Playable& self) {
  // With the clip at 10 and the programme at 40 it plays again from 10; a clip that is ahead
  // changes nothing.
  if (_programme && self.Time() > 0 && self.Time() < _programme->Time()) PlayFrom(self.Time());
}

void MusicalProgramPlayableBehaviour::PlayFrom(double seconds) {
  _programme->Owner()->SetActive(true);
  _programme->Stop();
  // Set after stopping and before evaluating, so that what is evaluated is the new moment.
  _programme->SetTime(seconds);
  _programme->Evaluate();
  _programme->Play();
}

}  // namespace Zorvan
