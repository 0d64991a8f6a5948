#pragma once

#include "app/api/ops/forumevent/ForumEventRecords.h"
#include "engine/assets/Element.h"
#include "engine/core/Task.h"

namespace Zorvan {

class AudioEmitter;
class VideoPlayer;

// The screen over a forum's stage. Whoever comes, and whenever, sees the same second of the film.
//   object forumScreen
//     ForumVideoController videoPlayer=. audioSource=.
//     AudioEmitter minDistance=12
//     VideoPlayer
//     object screen
//       MeshRenderer shape=plane shader=Unlit
class ForumVideoController : public Component {
 public:
  // None for a forum without an event. An event without a film shows nothing.
  void Init(Box<ForumEventDetail> detail);
  void Play() { PlayAsync().Forget(); }
  void Stop();

 protected:
  void OnCreate() override;
  void OnAppPaused(bool isPaused) override;
  void OnDestroyed() override { _playback.Cancel(); }

 private:
  Task<> PlayAsync();
  double SecondsSinceStart() const;
  bool IsInStep() const;

  Box<ForumEventDetail> _detail;
  CancelSource _playback;

  ELEMENT(VideoPlayer, _videoPlayer);
  ELEMENT(AudioEmitter, _audioSource);
  ELEMENT(SceneObject, _screen);
};

}  // namespace Zorvan
