#pragma once

#include <memory>

#include "app/audio/MusicPause.h"
#include "app/ui/MainServices.h"
#include "engine/assets/Element.h"
#include "engine/core/Task.h"

namespace Zorvan {

class AudioEmitter;
class VideoPlayer;

// A screen in a room that plays one film of the master data at home, and for the guests of an open
// room. On the first visit it lets the user read the tips first.
//   object television
//     VideoPlayerController clipId=2 videoPlayer=screen audioSource=screen renderer=screen
//     object screen active=false
//       MeshRenderer shape=quad shader=Unlit
//       AudioEmitter
//       VideoPlayer isLooping=true
class VideoPlayerController : public Component, private MainServices {
 public:
  Task<> StartPlayVideoClip(CancelToken cancellation);

 protected:
  void OnCreate() override;
  void OnFirstFrame() override;
  void OnEachFrame() override;
  void OnDisabled() override;
  void OnDestroyed() override;

 private:
  TUNED(std::int64_t, _clipId, 2);
  ELEMENT(VideoPlayer, _videoPlayer);
  ELEMENT(AudioEmitter, _audioSource);
  ELEMENT(SceneObject, _renderer);
  std::unique_ptr<MusicPause> _quiet;
};

}  // namespace Zorvan
