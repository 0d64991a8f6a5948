#pragma once

#include <memory>

#include "engine/core/Component.h"

namespace Zorvan {

class AspectRatioFitter;
class Image;
class Sprite;

// A full-screen background with one picture for each way that the screen lies.
class BackgroundMovieController : public Component {
 public:
  Ref<Image> BackGroundImage;
  Ref<AspectRatioFitter> Fitter;
  std::shared_ptr<const Sprite> PortraitBackgroundImage;
  std::shared_ptr<const Sprite> LandscapeBackgroundImage;

 protected:
  void OnFirstFrame() override;

 private:
  void FollowScreen();
};

}  // namespace Zorvan
