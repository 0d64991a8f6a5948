/*
 * Asks whether an item may really be given away, showing its picture, name, type and how the count
 * will change. The flags in the argument pick the wording, and the answer goes back as IsOk, which
 * the yes button alone sets. ItemGiving opens it for friends and performers alike.
 */
#include "app/economy/itembox/PresentConfirmationDialog.h"

#include "app/economy/EconomyTexts.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/MasterItemExtensions.h"
#include "app/masterdata/controllers/MasterItemController.h"
#include "app/text/LocalizedText.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/sound/Se.h"
#include "app/user/SignedIn.h"
#include "engine/text/Plain.h"

namespace Zorvan {

void PresentConfirmationDialog::Initialize(const Argument& argument) {
  // The opener must pass an id that the master data knows, since the record is dereferenced at
  // once.
  const MasterItem& item = *MasterDataManager::Current().Item->GetRecord(argument.MasterItemId);
  _itemFace->Show(item);
  _itemName->SetText(MasterItemExtensions::LocalizedName(item));
  _itemCategory->SetText(MasterItemExtensions::ItemTypeName(item));
  // Made an int because the size is unsigned and one is taken from it below.
  const auto owned = static_cast<int>(
      SignedIn::Character().ItemInventory.GetItemDetailsByMasterItemId(item.Id).size());
  // Shows the count before and after the giving: three owned copies read 3→2.
  _itemCount->SetText(
      StringExtensions::Format("{0}{1}→{2}", {Texts::ItemCountText(), owned, owned - 1}));

  const TextValue receiver = Plain(argument.UserName);
  _title->SetText(argument.IsLiverGift ? Texts::GiftDeliveryTitleText()
                                       : Texts::PresentDeliveryTitleText());
  _description->SetText(argument.IsLiverGift ? Texts::GiftDeliveryText({receiver})
                                             : Texts::PresentDeliveryText({receiver}));

  // This line depends on the room flag alone. The giving to a performer doesn't set it, so there
  // the text about using up the item appears.
  LocalizedText::Show(_descriptionText, argument.IsFromRoom ? Texts::PresentFromRoomText
                                                            : Texts::ItemConsumeText);
  LocalizedText::Show(_cancelButton->Label(), Texts::NoText);
  LocalizedText::Show(_presentButton->Label(), Texts::YesText);
  _cancelButton->AddClickWithAnimation([this] { Close(); }, Se::Close);
  _presentButton->AddClickWithAnimation([this] { CloseWith({.IsOk = true}); }, Se::Ok);
}

}  // namespace Zorvan
