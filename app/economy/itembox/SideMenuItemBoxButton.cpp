/*
 * Opens the item box from the side menu, unless parcels have been announced; then a message sends
 * the player to the delivery cat instead. It also refreshes the badge from the inventory of
 * waiting presents.
 */
#include "app/economy/itembox/SideMenuItemBoxButton.h"

#include "app/api/facade/NetworkClientInventory.h"
#include "app/api/facade/NetworkClientPresent.h"
#include "app/api/ops/system/SystemFlagDetail.h"
#include "app/economy/EconomyTexts.h"
#include "app/economy/itembox/ItemBoxView.h"
#include "app/room/myroom/MyRoomScene.h"
#include "app/ui/dialogs/OkCancelDialog.h"
#include "app/user/SignedIn.h"

namespace Zorvan {

Task<> SideMenuItemBoxButton::OpenAsync() {
  // Taken before the request, so that the cat comes to the scene in which the button was pressed.
  const Ref<SceneMainBase> scene = SceneBase;
  std::vector<std::string> labels;
  for (const auto& parcel : co_await NetworkClientPresent::Current().RequestPresentNotification()) {
    labels.push_back(parcel.Label);
  }
  if (labels.empty()) co_return co_await OpenViewAsync<ItemBoxView>({.IsOpenedBySidemenu = true});
  // Not awaited, so the opening ends while the message still stands. CallCatAsync is static and
  // owns its arguments, and so doesn't need the button.
  CallCatAsync(scene, std::move(labels)).Forget();
}

Task<> SideMenuItemBoxButton::CallCatAsync(Ref<SceneMainBase> scene,
                                           std::vector<std::string> labels) {
  co_await OkCancelDialog::OpenAsync({.Message = Texts::ReceiveAPresentFromTheDeliveryCatText()});
  // Elsewhere than in MyRoomScene the cast gives null, and the message is all that happens.
  if (auto* home = dynamic_cast<MyRoomScene*>(scene.Get())) home->AppearanceDeliveryCat(labels);
}

Task<> SideMenuItemBoxButton::UpdateNoticeIconAsync() {
  co_await NetworkClientInventory::Current().RequestUpdateCharacterPresents(100, 0, LifeToken(),
                                                                            RequestLevel::Notice);
  // The request's own result is not used; the count is read from the character's inventory after
  // it.
  _noticeBadge->SetCount(SignedIn::Character().PresentInventory.Count());
}

}  // namespace Zorvan
