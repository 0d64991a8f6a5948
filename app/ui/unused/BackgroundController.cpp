/*
 * Prepares the film before playing it and hides the picture last, so the picture covers the wait.
 */
#include "app/ui/unused/BackgroundController.h"

#include "engine/video/VideoPlayer.h"

namespace Zorvan {

void BackgroundController::OnFirstFrame() {
  if (Video) PlayAsync().Forget();
}

Task<> BackgroundController::PlayAsync() {
  co_await Video->PrepareAsync(LifeToken());
  Video->Play();
  BackgroundImage->SetActive(false);
}

}  // namespace Zorvan
