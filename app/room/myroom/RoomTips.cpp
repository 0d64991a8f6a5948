/*
 * Asks the dialoger for a tutorial's tips and holds the caller until they are closed. A dialoger
 * that is gone counts as closed, so the wait does not hang on it.
 */
#include "app/room/myroom/RoomTips.h"

#include "app/core/MainSystem.h"
#include "app/ui/UIManager.h"
#include "app/ui/dialogs/Dialoger.h"
#include "engine/core/Wait.h"

namespace Zorvan {

Task<> ShowTipsOnceAsync(Constants::TutorialType type, CancelToken token) {
  const Ref<Dialoger> tips = MainSystem::Instance()->UIManager->Dialoger;
  if (!co_await tips->TryCreateTutorialTipsAsync(static_cast<int>(type))) co_return;
  // Tips without pages close without their callback.
  co_await WaitUntil([tips] { return !tips || !tips->CheckNowOpenTips(); }, token);
}

}  // namespace Zorvan
