/*
 * Keeps the badge of a round button at the number of new gifts. Activate subscribes to the
 * inventory for performers and guests alike but shows the button to performers only, and
 * Deactivate drops the subscription again.
 */
#include "app/live/gifts/LiverGiftButton.h"

#include "app/live/LiveTexts.h"
#include "app/live/gifts/LiverGiftView.h"
#include "app/ui/views/ViewManager.h"
#include "app/user/CharacterData.h"
#include "app/user/SignedIn.h"

namespace Zorvan {

void LiverGiftButton::OnCreate() {
  RoundControl::OnCreate();
  SetLook("gift", Texts::LiverGiftText);
}

void LiverGiftButton::Activate(SceneMainBase* sceneBase) {
  CharacterData& me = SignedIn::Character();
  SetActive(me.IsLiver());
  // Without this, a second Activate would leave two subscriptions.
  _inventory.Clear();
  me.GiftInventory.OnReceivedInventoryUpdated.Subscribe(_inventory, [this] { UpdateBadge(); });
  UpdateBadge();
}

void LiverGiftButton::Deactivate() {
  SetActive(false);
  _inventory.Clear();
}

Task<> LiverGiftButton::OnClickInternal() {
  co_await viewManager().WaitForChangeAsync(LifeToken());
  co_await viewManager().ChangeViewAsync<LiverGiftView>();
  // Set by hand; the next inventory update counts the new ids afresh.
  _noticeBadge->SetCount(0);
}

void LiverGiftButton::UpdateBadge() {
  _noticeBadge->SetCount(SignedIn::Character().GiftInventory.NewReceivedGiftIds().size());
}

}  // namespace Zorvan
