/*
 * Fills one row of the gift list and reports taps on it. OnUpdateItemData works out whether the
 * gift can still be used, and that one answer sets the text colour, the icon's alpha and whether
 * the button takes taps.
 */
#include "app/live/gifts/LiverGiftScrollItem.h"

#include "app/live/gifts/GiftKinds.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterItemController.h"
#include "app/masterdata/controllers/MasterLiverGiftController.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/pictures/PictureSlot.h"

namespace Zorvan {

namespace {

constexpr Color EnableTextColor{1, 1, 1, 0.8f}, DisableTextColor{0.6f, 0.6f, 0.6f, 0.8f};

}  // namespace

void LiverGiftScrollItem::OnCreate() {
  _button->OnClick.AddListener([this] {
    // The listener is added once and reads the row at the time of the tap, so it follows the data
    // when the row is filled anew.
    if (Row()) Row()->OnSelected(Row()->GiftDetail);
  });
}

void LiverGiftScrollItem::OnUpdateItemData(const LiverGiftScrollData& data) {
  const Gift& gift = data.GiftDetail.Gift;
  const MasterDataManager& master = MasterDataManager::Current();
  const auto* liverGift = master.LiverGift->TryGetRecordByItemId(gift.MasterLiverGiftId);
  const MasterItem* item = master.Item->GetRecord(gift.MasterLiverGiftId);
  // Nobody would get the photo.
  const bool isLost = gift.FromCharacterIsDeleted && liverGift &&
                      GiftKinds::Of(liverGift->GiftType).IsAnsweredByPhoto;
  // A used gift fails here, as does one whose master records are missing.
  const bool isUsable = liverGift && item && !isLost && !gift.HasExhausted;

  _nftMark->SetActive(item && item->IsNft);
  _badgeIcon->SetActive(data.IsNew);
  const String& giver = data.GiftDetail.SenderProfile->CharacterName;
  // A deleted giver of a photo gift is shown as withdrawn even if the name is still known. For
  // other kinds the name stays, and only an empty one is replaced.
  _nameText->SetPlainText(isLost || giver.IsEmpty() ? Texts::WithdrawnText() : giver.Str());
  _nameText->SetColor(isUsable ? EnableTextColor : DisableTextColor);
  _iconImage->SetAlpha(isUsable ? 1 : 0.35f);
  _button->SetInteractable(isUsable);
  PictureSlot::Show(_iconImage, PictureSource::Item(gift.MasterLiverGiftId));
}

}  // namespace Zorvan
