#include "app/ui/unused/BackgroundMovieController.h"

#include "engine/ui/AspectRatioFitter.h"
#include "engine/ui/Image.h"
#include "engine/window/Screen.h"

namespace Zorvan {

void BackgroundMovieController::OnFirstFrame() {
  FollowScreen();
  Screen::Current().OnChanged().Subscribe(this, [this] { FollowScreen(); });
}

void BackgroundMovieController::FollowScreen() {
  const bool isLandscape = Screen::Current().IsLandscape();
  Fitter->Ratio = isLandscape ? 2.165f : 0.4620536f;
  BackGroundImage->SetSprite(isLandscape ? LandscapeBackgroundImage : PortraitBackgroundImage);
}

}  // namespace Zorvan
