/*
 * Fills one row of the gift list and passes its taps on to the view. OnUpdateItemData looks up the
 * gift and its item in the master data and writes the texts, then ShowProcessing sets the two
 * buttons by the kind of gift. The explanation stays in _info until the info button is tapped.
 */
#include "app/live/gifts/SideMenuGiftManagementViewObject.h"

#include "app/live/LiveTexts.h"
#include "app/live/gifts/GiftKinds.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/MasterItemExtensions.h"
#include "app/masterdata/controllers/MasterItemController.h"
#include "app/masterdata/controllers/MasterLiverGiftController.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/pictures/PictureSlot.h"
#include "app/ui/sound/Se.h"

namespace Zorvan {

void SideMenuGiftManagementViewObject::OnCreate() {
  _infoButton->AddClickSeEvent(Se::Ok);
  // The listeners are added once while the data of the row can change, so they ask for Row() at
  // the tap and do nothing without one.
  _infoButton->OnClick.AddListener([this] {
    if (Row()) Row()->OnInfo(_info);
  });
  _processButton->AddClickSeEvent(Se::Ok);
  _processButton->OnClick.AddListener([this] {
    if (Row()) Row()->OnUpload(Row()->gift);
  });
}

void SideMenuGiftManagementViewObject::OnUpdateItemData(
    const SideMenuGiftManagementViewData& data) {
  const Gift& gift = data.gift.Gift;
  const MasterDataManager& master = MasterDataManager::Current();
  const auto* liverGift = master.LiverGift->TryGetRecordByItemId(gift.MasterLiverGiftId);
  // Null if either the gift or its item is unknown. The fields below are written even so, with
  // blanks, so that nothing of an earlier gift stays in the row.
  const MasterItem* item = liverGift ? master.Item->GetRecord(liverGift->ItemId) : nullptr;
  const String& giver = data.gift.SenderProfile->CharacterName;
  PictureSlot::Show(_thumbnail, item ? PictureSource::Item(item->Id) : PictureSource());
  _itemNameText->SetPlainText(item ? MasterItemExtensions::LocalizedName(*item) : "");
  _sendUserNameText->SetPlainText(
      item ? Texts::UserText() + " : " + (giver.IsEmpty() ? Texts::WithdrawnText() : giver.Str())
           : "");
  _acceptanceDateText->SetText(item ? Texts::ReceiptDateText() + " : " +
                                          gift.ReceivedAt.Format("yyyy/M/d HH:mm:ss")
                                    : "");
  ShowProcessing(data, GiftKinds::Of(item ? liverGift->GiftType : EnumGiftType::NOTHING));
}

void SideMenuGiftManagementViewObject::ShowProcessing(const SideMenuGiftManagementViewData& data,
                                                      const GiftKind& kind) {
  // HasExhausted comes with the gift, IsProcessed from the view since the list was loaded; either
  // one closes the button. A gift that no photo answers reads as processed from the start.
  const bool wantsPhoto =
      kind.IsAnsweredByPhoto && !data.gift.Gift.HasExhausted && !data.IsProcessed;
  _processButton->SetInteractable(wantsPhoto);
  _processButtonText->SetText(wantsPhoto ? Texts::UploadText() : Texts::ProcessedText());
  _info = kind.Explanation ? kind.Explanation({}) : "";
  _infoButton->SetActive(!_info.empty());
}

}  // namespace Zorvan
