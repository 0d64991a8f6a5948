#pragma once

#include <functional>
#include <memory>

#include "engine/assets/Element.h"
#include "engine/core/Task.h"
#include "engine/video/VideoPlayer.h"

namespace Zorvan {

class AudioEmitter;

// A screen in a riddle room. It shows only while it plays.
//   object display
//     RiddleDisplayController videoPlayer=screen audioSource=screen
//     object screen active=false
//       MeshRenderer shape=quad shader=Unlit shadows=off
//       AudioEmitter
//       VideoPlayer
class RiddleDisplayController : public Component {
 public:
  // Until the film has begun.
  Task<> DisplayAsync(std::shared_ptr<VideoClip> clip, bool isLoop,
                      std::function<void()> onStartPlay, CancelToken token);
  void Stop();
  bool IsPlaying() const { return _videoPlayer->IsPlaying(); }
  bool IsPrepared() const { return _videoPlayer->IsPrepared(); }

 protected:
  void OnCreate() override;

 private:
  void SetUpSound();

  ELEMENT(VideoPlayer, _videoPlayer);
  OPTIONAL_ELEMENT(AudioEmitter, _audioSource);
};

}  // namespace Zorvan
