/*
 * Fills one room's row in the list: the fixed captions once in OnCreate, everything else from the
 * row's data in OnUpdateItemData.
 */
#include "app/karaoke/house/KaraokeRoomListScrollItemObject.h"

#include "app/karaoke/KaraokeTexts.h"
#include "app/text/LocalizedText.h"
#include "app/ui/pictures/PictureSlot.h"

namespace Zorvan {

void KaraokeRoomListScrollItemObject::OnCreate() {
  LocalizedText::Show(_friendText, Texts::KaraokeFriendMarkText);
  LocalizedText::Show(_fullText, Texts::KaraokeFullText);
}

// Each mark is switched off as well as on, so nothing stays from the row shown before. A room with
// 3 of 8 guests reads 3/8, the limit in smaller type.
void KaraokeRoomListScrollItemObject::OnUpdateItemData(const Data& row) {
  PictureSlot::Show(_roomImage, PictureSource::Asset(row.AssetId));
  _roomNameText->SetPlainText(row.Name);
  _numberText->SetText("<size=52>" + std::to_string(row.UserCount) + "/</size><size=36>" +
                       std::to_string(row.UserLimit) + "</size>");
  _friendObject->SetActive(row.HasFriend);
  _liveObject->SetActive(row.HasStreaming);
  _maskObject->SetActive(row.IsFull());
  _liverIcon->SetActive(row.Liver.has_value());
  if (row.Liver) _liverIcon->SetData(*row.Liver);
}

}  // namespace Zorvan
