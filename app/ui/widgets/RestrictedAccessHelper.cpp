/*
 * Asks a guest whether to go to the title scene, and goes there only on OK. The task is let go
 * with Forget, so the caller neither waits for the answer nor learns it.
 */
#include "app/ui/widgets/RestrictedAccessHelper.h"

#include "app/core/MainSystem.h"
#include "app/core/SceneTransitionManager.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/UiTexts.h"
#include "app/ui/dialogs/CarefulQuestion.h"

namespace Zorvan {

namespace {

Task<> OfferTitleAsync() {
  const auto answer = co_await CarefulQuestion::AskAsync(
      {.Message = Texts::GuestLoginNotAvailableText(),
       .OKButtonText = Texts::GoToTitleText(),
       .CancelButtonText = Texts::CloseText()},
      {}, {.IsPriority = true});
  if (!answer.SelectOK) co_return;
  MainSystem::Instance()->SceneTransition->GoTo(SceneTransitionManager::TITLE_SCENE);
}

}  // namespace

void RestrictedAccessHelper::ShowGuestRestrictedDialog() { OfferTitleAsync().Forget(); }

}  // namespace Zorvan
