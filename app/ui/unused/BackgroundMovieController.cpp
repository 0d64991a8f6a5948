/*
 * Chooses sprite, aspect ratio and effect look by the screen's orientation, at the first frame and
 * again whenever the screen reports a change.
 */
#include "app/ui/unused/BackgroundMovieController.h"

#include "engine/render/Material.h"
#include "engine/ui/AspectRatioFitter.h"
#include "engine/ui/Image.h"
#include "engine/ui/RawImage.h"
#include "engine/window/Screen.h"

namespace Zorvan {

void BackgroundMovieController::OnFirstFrame() {
  FollowScreen();
  Screen::Current().OnChanged().Subscribe(this, [this] { FollowScreen(); });
}

void BackgroundMovieController::FollowScreen() {
  const bool isLandscape = Screen::Current().IsLandscape();
  // Width to height; the portrait value is about the inverse of the other, as 1 / 2.165 is roughly
  // 0.462.
  Fitter->Ratio = isLandscape ? 2.165f : 0.4620536f;
  BackGroundImage->SetSprite(isLandscape ? LandscapeBackgroundImage : PortraitBackgroundImage);
  const std::shared_ptr<Material>& material = isLandscape ? LandscapeMaterial : PortraitMaterial;
  for (const Ref<RawImage>& image : {VfxImage, VfxImageBase}) {
    // An effect image without a material for this orientation keeps its previous look.
    if (!image || !material) continue;
    image->SetTexture(material->MainTexture());
    image->SetColor(material->MainColor());
  }
}

}  // namespace Zorvan
