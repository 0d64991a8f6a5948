/*
 * Shows a cleaner's name, picture and rates and asks whether to use it. Yes closes the dialog and
 * then calls UseItemCallback, while no just closes it. The argument must carry an item, as
 * Initialize reads it without a check.
 */
#include "app/events/halloween/screens/Halloween2023EventMoveItemSelectConfirmDialog.h"

#include "app/events/EventsTexts.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/MasterItemExtensions.h"
#include "app/masterdata/controllers/MasterHalloween2023GameStartItemController.h"
#include "app/masterdata/tables/ItemTables.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/pictures/PictureSlot.h"
#include "app/ui/sound/Se.h"

namespace Zorvan {

void Halloween2023EventMoveItemSelectConfirmDialog::Initialize(const Argument& argument) {
  _titleText->SetText(Texts::HalloweenUseCleanerText());
  _noButton->SetLabel(Texts::NoText());
  _noButton->AddClickWithAnimation([this] { Close(); }, Se::Close);
  _yesButton->SetLabel(Texts::YesText());
  // The click keeps its own copy of the callback, because the argument is only borrowed during
  // Initialize. An empty callback is skipped.
  _yesButton->AddClickWithAnimation(
      [this, use = argument.UseItemCallback] {
        Close();
        if (use) use();
      },
      Se::Ok);
  PlaySe(Se::Popup);

  const Zorvan::MasterItem& item = *argument.MasterItem;
  _itemNameText->SetText(MasterItemExtensions::LocalizedName(item));
  ShowRates(item);
  PictureSlot::Show(_thumbnailImage,
                    PictureSource::Asset(MasterItemExtensions::LocalizedAddressS(item)));
}

void Halloween2023EventMoveItemSelectConfirmDialog::ShowRates(const Zorvan::MasterItem& item) {
  // An item without a row in this table has no rates, so its description is hidden.
  const MasterHalloween2023GameStartItem* cleaner =
      MasterDataManager::Current().Halloween2023GameStartItem->TryGetRecordByItemId(item.Id);
  _itemDescriptionText->SetActive(cleaner != nullptr);
  if (!cleaner) return;
  // The table holds thousandths: 1500 becomes 1.5. Without the cast the integer division would
  // give 1.
  _itemDescriptionText->SetText(
      Texts::HalloweenCleanerRatesText({static_cast<float>(cleaner->EventPointScale) / 1000,
                                        static_cast<float>(cleaner->PowerChargeScale) / 1000}));
}

}  // namespace Zorvan
