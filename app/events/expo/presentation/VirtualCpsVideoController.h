#pragma once

#include <memory>

#include "app/audio/MusicPause.h"
#include "app/events/expo/presentation/VirtualCpsMaximizeController.h"
#include "app/ui/MainServices.h"
#include "engine/assets/Element.h"
#include "engine/core/Stream.h"
#include "engine/core/Task.h"
#include "engine/ui/Button.h"
#include "engine/ui/RawImage.h"

namespace Zorvan {

class AudioSource;
class VideoPlayer;

// The film that the speakers show. One that is missing is left out.
class VirtualCpsVideoController : public Component, private MainServices {
 public:
  void SetMaximizeController(VirtualCpsMaximizeController* layer) { _maximizeController = layer; }
  // Ends when the film has begun.
  Task<> PlayAsync(std::string videoAssetPath, CancelToken token);
  // Until its end, when it is put away.
  Task<> WaitForFinishAsync(CancelToken token);
  // From the start of loading to the film's end.
  ObservableValue<bool>& IsBusy() { return _isBusy; }

 protected:
  void OnCreate() override;
  void OnDestroyed() override { _quiet.reset(); }

 private:
  Task<> BeginAsync(std::string videoAssetPath, CancelToken token);
  Task<> WatchEndAsync(CancelToken token);
  void FitRenderer();

  ObservableValue<bool> _isBusy{false};
  Ref<VirtualCpsMaximizeController> _maximizeController;
  Ref<VideoPlayer> _videoPlayer;
  std::shared_ptr<AudioSource> _audioSource;
  // The film has music of its own.
  std::unique_ptr<MusicPause> _quiet;

  ELEMENT(SceneObject, _screen);
  ELEMENT(RawImage, _renderer);
  ELEMENT(Button, _maximizeFilmButton);
};

}  // namespace Zorvan
