/*
 * Draws a friend's row from its data, writing both the on and the off state of each flag so that
 * nothing of an earlier state remains.
 */
#include "app/room/visit/dialogs/MyRoomPublicInviteFriendScrollItem.h"

#include "app/ui/pictures/PictureSlot.h"
#include "engine/ui/Button.h"
#include "engine/ui/CanvasGroup.h"

namespace Zorvan {

void MyRoomPublicInviteFriendScrollItem::OnUpdateItemData(const Data& row) {
  _name->SetPlainText(row.UserData.UserName);
  _check->SetActive(row.IsSelected);
  _background->SetColor(row.IsSelected ? Color::Rgb(0x67bec9, 0.25f) : Color::White());
  Owner()->GetOrAdd<CanvasGroup>()->Alpha = row.IsEnabled ? 1 : 0.5f;
  // The button is optional: a row without one is still dimmed to half opacity when disabled.
  if (auto* button = Get<Button>()) button->SetInteractable(row.IsEnabled);
  PictureSlot::Show(_icon, PictureSource::UserIcon(row.UserData.UserThumbnailAddress));
}

}  // namespace Zorvan
