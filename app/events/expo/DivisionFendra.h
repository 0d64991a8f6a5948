#pragma once

#include <memory>

#include "app/audio/MusicPause.h"
#include "app/events/expo/ExhibitionDivisionBase.h"
#include "engine/assets/Element.h"
#include "engine/video/VideoPlayer.h"

namespace Zorvan {

// A film, and effects to walk among. Either may be missing. The film has music of its own, so that
// of the place waits while the player is here.
class DivisionFendra : public ExhibitionDivisionBase {
 public:
  void SetActive(bool isActive) override;
  void SetEnableVideo(bool isEnabled);
  void SetEnableInteractive(bool isEnabled);

 protected:
  void OnFirstFrame() override;
  void OnEachFrame() override;
  void OnDisabled() override { _quiet.reset(); }

 private:
  bool IsPlayerHere() const;

  std::unique_ptr<MusicPause> _quiet;

  OPTIONAL_ELEMENT(VideoPlayer, _videoPlayer);
  OPTIONAL_ELEMENT(SceneObject, _interactiveRoot);
};

}  // namespace Zorvan
