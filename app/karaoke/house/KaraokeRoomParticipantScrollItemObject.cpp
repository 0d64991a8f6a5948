/*
 * Shows one guest of a room: the friend caption is set once, and the name, marks and picture with
 * each new row.
 */
#include "app/karaoke/house/KaraokeRoomParticipantScrollItemObject.h"

#include "app/karaoke/KaraokeTexts.h"
#include "app/text/LocalizedText.h"
#include "app/ui/pictures/PictureSlot.h"

namespace Zorvan {

void KaraokeRoomParticipantScrollItemObject::OnCreate() {
  LocalizedText::Show(_friendText, Texts::KaraokeFriendMarkText);
}

// Both marks are set either way, so none is left from an earlier guest.
void KaraokeRoomParticipantScrollItemObject::OnUpdateItemData(const Data& row) {
  _nameText->SetPlainText(row.Name);
  _friendObject->SetActive(row.IsFriend);
  _liveObject->SetActive(row.IsStreaming);
  PictureSlot::Show(_userIcon, PictureSource::UserIcon(row.IconUrl));
}

}  // namespace Zorvan
