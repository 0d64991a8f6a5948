/*
 * Opens a tip when the character that the user controls walks into its box. EnterAsync puts the
 * tip's priority into the shared handler, then waits until it is the highest there and no dialog
 * is open. The tip is marked as read once the dialog's task has completed. The collider is
 * switched off at the end, so that this box does not ask again.
 */
#include "app/world/portals/tips/RangeTipPortalController.h"

#include "app/avatar/character/CharacterBase.h"
#include "app/avatar/character/PlayerZone.h"
#include "app/core/MainSystem.h"
#include "app/ui/dialogs/DialogManager.h"
#include "app/world/portals/tips/RangeTipPriorityHandler.h"
#include "app/world/portals/tips/RangeTipsDialog.h"
#include "engine/core/AtEnd.h"
#include "engine/core/Needed.h"
#include "engine/core/Wait.h"
#include "engine/physics/BoxCollider.h"

namespace Zorvan {

void RangeTipPortalController::OnCreate() {
  Owner()->GetOrAdd<PlayerZone>()->OnArrived.Subscribe(this,
                                                       [this](const Ref<CharacterBase>& character) {
                                                         if (Data && character->IsUserControl())
                                                           EnterAsync(character).Forget();
                                                       });
}

void RangeTipPortalController::OnVisible() {
  auto& box = Needed(*this, Get<BoxCollider>());
  box.Size = Data->Range();
  box.IsTrigger = true;
}

Task<> RangeTipPortalController::EnterAsync(Ref<CharacterBase> character) {
  const Ref<RangeTipPriorityHandler> turns = MainSystem::Instance()->RangeTipPriorityHandler;
  const std::int32_t priority = Data->Priority();
  // Equal priorities share one place, so a second entry with the same number ends here, from this
  // box or another. It returns before the guard below exists, and so does not erase the first
  // one's place.
  if (!turns->PrioritySet.insert(priority).second) co_return;
  // However this ends, the tips below it get their turn.
  const AtEnd done([turns, priority] {
    if (turns) turns->PrioritySet.erase(priority);
  });
  const Ref<Collider> trigger = Get<Collider>();

  // Those that were entered in the same frame are all there by then.
  co_await NextFrame(LifeToken());
  // Over a notice that has just come they would take it along, unread.
  const Ref<DialogManager> dialogs = MainSystem::Instance()->Dialog;
  // With 3 and 7 in the set, 7 goes first; 3 looks again every second and goes on once 7 is erased
  // and its dialog is gone.
  while (!turns->IsPriority(priority) || dialogs->HasOpenedDialog())
    co_await Delay(1, LifeToken());
  // Asked only after the wait: another box of the same tip may have shown it already, or its term
  // may have ended meanwhile.
  if (!MasterRangeTipExtensions::CheckRangeTipRead(*Data->MasterRangeTip) && Data->IsVisible()) {
    co_await OpenRangeTipsDialog();
  }
  if (trigger) trigger->SetEnabled(false);
}

Task<> RangeTipPortalController::OpenRangeTipsDialog() {
  const MasterRangeTip* tip = Data->MasterRangeTip;
  co_await RangeTipsDialog::OpenAsync({.GroupId = tip->PageGroupId});
  // Not reached if the dialog's task throws, so the tip then stays unread.
  MasterRangeTipExtensions::SetRangeTipRead(*tip);
}

}  // namespace Zorvan
