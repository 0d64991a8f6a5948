#pragma once

#include <memory>
#include <string>

#include "app/audio/MusicPause.h"
#include "engine/assets/Element.h"
#include "engine/core/Task.h"
#include "engine/ui/RawImage.h"
#include "engine/video/VideoPlayer.h"

namespace Zorvan {

class AudioSource;

// Plays a film over the whole screen, once.
class ExpoTutorialMovieController : public Component {
 public:
  static ExpoTutorialMovieController* Create(SceneObject* parent);

  // The music of the place waits until the film is over, or the visitor leaves.
  void KeepQuiet();
  // From then on its first picture covers the screen.
  Task<> InitializeAsync(std::string clipId, CancelToken token);
  // To its end. Without a film there is nothing to wait for.
  Task<> PlayAsync(CancelToken token);

 protected:
  void OnCreate() override;
  void OnDestroyed() override { _quiet.reset(); }

 private:
  std::shared_ptr<AudioSource> _audioSource;
  Ref<VideoPlayer> _videoPlayer;
  std::unique_ptr<MusicPause> _quiet;

  ELEMENT(RawImage, _picture);
};

}  // namespace Zorvan
