/*
 * Leafs through a list of item ids with two buttons: Offer takes the list, and Turn moves the
 * index in a circle and shows that item's name and picture.
 */
#include "app/startup/avatar/AvatarPartPicker.h"

#include "app/masterdata/Localized.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterItemController.h"
#include "app/text/ImageExtensions.h"
#include "app/ui/sound/Se.h"

namespace Zorvan {

void AvatarPartPicker::OnCreate() {
  _previousButton->AddClickWithAnimation([this] { Turn(-1); }, Se::Select);
  _nextButton->AddClickWithAnimation([this] { Turn(1); }, Se::Select);
}

void AvatarPartPicker::Offer(std::vector<std::int32_t> itemIds) {
  _itemIds = std::move(itemIds);
  // Moves nothing, but brings the old index into the range of the new list and shows the item
  // there.
  Turn(0);
}

void AvatarPartPicker::Turn(int by) {
  // The size is added so that a step back from the first item wraps: with 5 items, (0 + 5 - 1) % 5
  // is 4.
  _index = (_index + _itemIds.size() + by) % _itemIds.size();
  const MasterItem* item = MasterDataManager::Current().Item->GetRecordById(Chosen());
  if (!item) return;
  _nameText->SetText(Localized(item->Name, item->NameEn));
  ImageExtensions::SetSpriteAsync(_picture, item->AddressS, false, LifeToken()).Forget();
}

}  // namespace Zorvan
