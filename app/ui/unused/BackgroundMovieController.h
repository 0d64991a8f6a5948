#pragma once

#include <memory>

#include "engine/core/Component.h"

namespace Zorvan {

class AspectRatioFitter;
class Image;
class Material;
class RawImage;
class Sprite;

// A full-screen background with one picture for each way that the screen lies, and one look for the
// effects before it.
class BackgroundMovieController : public Component {
 public:
  Ref<Image> BackGroundImage;
  Ref<RawImage> VfxImage;
  Ref<RawImage> VfxImageBase;
  Ref<AspectRatioFitter> Fitter;
  std::shared_ptr<const Sprite> PortraitBackgroundImage;
  std::shared_ptr<const Sprite> LandscapeBackgroundImage;
  // Of these the images show the main texture and colour.
  std::shared_ptr<Material> PortraitMaterial;
  std::shared_ptr<Material> LandscapeMaterial;

 protected:
  void OnFirstFrame() override;

 private:
  void FollowScreen();
};

}  // namespace Zorvan
