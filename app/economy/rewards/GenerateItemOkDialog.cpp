/*
 * Tells the user that a trade went through, with the item's name and icon, and closes on the OK
 * button.
 */
#include "app/economy/rewards/GenerateItemOkDialog.h"

#include "app/economy/EconomyTexts.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterItemController.h"
#include "app/text/LocalizedText.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/sound/Se.h"

namespace Zorvan {

void GenerateItemOkDialog::Initialize(const Argument& argument) {
  LocalizedText::Show(_title, Texts::ExchangeCompletedTitleText);
  LocalizedText::Show(_completeText, Texts::ExchangeCompletedBodyText);
  LocalizedText::Show(_okButton->Label(), Texts::OKText);
  // The name comes ready from the caller, so it is shown even when the lookup by id finds nothing
  // and the icon is not set.
  _itemName->SetText(argument.ItemName);
  if (const MasterItem* item = MasterDataManager::Current().Item->GetRecord(argument.MasterItemId))
    _itemFace->Show(*item);
  _okButton->AddClickWithAnimation([this] { Close(); }, Se::Ok);
}

}  // namespace Zorvan
