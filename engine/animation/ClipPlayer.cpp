/*
 * Plays one clip on its owner's nodes: Advance moves the time on, SetTime poses the rig for that
 * time, and the clip's events are sent last. The rig is made when a clip is first shown and then
 * kept for later clips.
 */
#include "engine/animation/ClipPlayer.h"

#include <algorithm>
#include <cmath>

#include "engine/animation/AnimationSystem.h"
#include "engine/animation/Rig.h"
#include "engine/core/SceneObject.h"

namespace Zorvan {

ClipPlayer::ClipPlayer() = default;
ClipPlayer::~ClipPlayer() = default;

void ClipPlayer::OnEnabled() {
  AnimationSystem::Current().ClipPlayers.Add(this);
}
void ClipPlayer::OnDisabled() {
  AnimationSystem::Current().ClipPlayers.Remove(this);
}

void ClipPlayer::Play(std::shared_ptr<const AnimationClip> clip) {
  _clip = clip ? std::make_unique<BoundClip>(std::move(clip)) : nullptr;
  SetTime(0);
  Play();
}

std::shared_ptr<const AnimationClip> ClipPlayer::Clip() const {
  return _clip ? _clip->Clip : nullptr;
}

void ClipPlayer::SetTime(float seconds) {
  _time = seconds;
  if (!_clip) return;
  if (!_rig) _rig = std::make_unique<Rig>(*Owner());
  _rig->Bind(*_clip, false);
  _pose = _rig->Rest();
  _rig->Sample(*_clip, seconds, false, nullptr, _pose);
  _rig->Write(_pose);
}

void ClipPlayer::Advance(float seconds) {
  if (!_isPlaying || seconds * Speed <= 0) return;
  // Held for the whole call, since a receiver of an event may play another clip and so replace
  // _clip.
  const std::shared_ptr<const AnimationClip> clip = _clip->Clip;
  const float length = std::max(clip->Length(), 0.001f);
  const float from = _time, to = _time + seconds * Speed;
  _isPlaying = Loops || to < length;
  SetTime(Loops ? std::fmod(to, length) : std::min(to, length));
  // An event counts when it lies after the start, so a start at 0 is passed as -1 to let events at
  // 0 through.
  ForEachEvent(*clip, from > 0 ? from / length : -1, to / length, Loops,
               [&](const AnimationEvent& event) { SendAnimationEvent(*Owner(), event); });
}

}  // namespace Zorvan
