/*
 * Opens the tour with its film. PreloadAsync fetches the film while the scene loads, PrepareAsync
 * clears the screen, and ExecuteAsync plays the film in landscape and then gives the screen back.
 */
#include "app/events/expo/tutorial/ExpoTutorialPhaseRunnerIntro.h"

#include "app/events/expo/tutorial/ExpoTutorialMovieController.h"
#include "app/events/expo/tutorial/ExpoTutorialPhaseRunnerContext.h"
#include "app/events/expo/tutorial/ExpoTutorialScene.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterExpoBasicController.h"
#include "app/ui/global/GlobalUIManager.h"
#include "engine/core/Tasks.h"
#include "engine/core/Wait.h"

namespace Zorvan {

Task<> ExpoTutorialPhaseRunnerIntro::PreloadAsync(Context& context, CancelToken token) {
  const std::string film = MasterDataManager::Current().ExpoBasic->GetTutorialMovieAssetId();
  co_await OrNone(context.ExpoTutorialScene.TutorialMovieController->InitializeAsync(film, token),
                  token);
}

Task<> ExpoTutorialPhaseRunnerIntro::PrepareAsync(Context& context, CancelToken token) {
  // This is no coroutine, so the canvas is hidden at the call itself, before anyone awaits the
  // returned task.
  GlobalUIManager::Current().SetControlCanvasVisible(false);
  return context.SetTutorialStampVisibleAsync(false, token);
}

Task<> ExpoTutorialPhaseRunnerIntro::ExecuteAsync(Context& context, CancelToken token) {
  GlobalUIManager& ui = GlobalUIManager::Current();
  // Remembered because the same call turns the screen before and after the film; whoever already
  // holds it in landscape is turned neither time.
  const bool wasPortrait = !GlobalUIManager::IsScreenLandscape();
  if (wasPortrait) co_await ui.ScreenRotate();
  context.ExpoTutorialScene.ShowControls(Context::LeftControlUIOnly);
  co_await context.ExpoTutorialScene.TutorialMovieController->PlayAsync(token);
  // A cancelled film never gets here; ExpoTutorialScene::OnFormatted shows the canvas then.
  ui.SetControlCanvasVisible(true);
  if (wasPortrait) co_await ui.ScreenRotate();
  co_await NextFrame(token);
}

}  // namespace Zorvan
