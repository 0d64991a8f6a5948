#pragma once

#include "app/events/expo/ExhibitionDivisionBase.h"
#include "engine/assets/Element.h"
#include "engine/video/VideoPlayer.h"

namespace Zorvan {

// A film, and effects to walk among. Either may be missing.
class DivisionFendra : public ExhibitionDivisionBase {
 public:
  void SetActive(bool isActive) override;
  void SetEnableVideo(bool isEnabled);
  void SetEnableInteractive(bool isEnabled);

 protected:
  void OnFirstFrame() override;

 private:
  OPTIONAL_ELEMENT(VideoPlayer, _videoPlayer);
  OPTIONAL_ELEMENT(SceneObject, _interactiveRoot);
};

}  // namespace Zorvan
