#pragma once

#include "app/media/screens/DisplayOperator.h"
#include "engine/core/Object.h"

namespace Zorvan {

class AudioEmitter;
class VideoPlayer;

// Plays a film once, with its sound in the media channel, and hides the screen then.
class VideoDisplayOperator : public DisplayOperator {
 public:
  VideoDisplayOperator(VideoPlayer& videoPlayer, AudioEmitter& audioSource);

  MasterEventRoomDisplaySettingController::Type Target() const override {
    return MasterEventRoomDisplaySettingController::Type::Video;
  }

 protected:
  Task<> DisplayInternalAsync(CancelToken token) override;
  void OnStop() override;

 private:
  const Ref<VideoPlayer> _videoPlayer;
  const Ref<AudioEmitter> _audioSource;
};

}  // namespace Zorvan
