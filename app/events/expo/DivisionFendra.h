#pragma once

#include <memory>

#include "app/events/expo/ExhibitionDivisionBase.h"
#include "engine/assets/Element.h"
#include "engine/video/VideoPlayer.h"

namespace Zorvan {

class AudioSource;

// A film, and effects to walk among. Either may be missing.
class DivisionFendra : public ExhibitionDivisionBase {
 public:
  void SetActive(bool isActive) override;
  void SetEnableVideo(bool isEnabled);
  void SetEnableInteractive(bool isEnabled);

 protected:
  void OnFirstFrame() override;
  void OnDestroyed() override;

 private:
  OPTIONAL_ELEMENT(VideoPlayer, _videoPlayer);
  OPTIONAL_ELEMENT(SceneObject, _interactiveRoot);

  // The film's, which follows the volume of the media channel.
  std::shared_ptr<AudioSource> _sound;
};

}  // namespace Zorvan
