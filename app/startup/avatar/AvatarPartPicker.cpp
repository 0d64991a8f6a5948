#include "app/startup/avatar/AvatarPartPicker.h"

#include "app/core/MainSystem.h"
#include "app/masterdata/Localized.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterItemController.h"
#include "app/startup/assets/RemoteAssetManager.h"
#include "app/ui/sound/Se.h"
#include "engine/graphics/Sprite.h"

namespace Zorvan {

void AvatarPartPicker::OnCreate() {
  _previousButton->AddClickWithAnimation([this] { Turn(-1); }, Se::Select);
  _nextButton->AddClickWithAnimation([this] { Turn(1); }, Se::Select);
}

void AvatarPartPicker::Offer(std::vector<std::int32_t> itemIds) {
  _itemIds = std::move(itemIds);
  Turn(0);
}

void AvatarPartPicker::Turn(int by) {
  _index = (_index + _itemIds.size() + by) % _itemIds.size();
  const MasterItem* item = MasterDataManager::Current().Item->GetRecordById(Chosen());
  if (!item) return;
  _nameText->SetText(Localized(item->Name, item->NameEn));
  ShowPictureAsync(item->AddressS).Forget();
}

Task<> AvatarPartPicker::ShowPictureAsync(std::string address) {
  RemoteAssetManager& assets = *MainSystem::Instance()->RemoteAssets;
  const std::int32_t shown = Chosen();
  const auto picture = co_await assets.LoadAssetAsync<Sprite>(address, LifeToken());
  assets.ReleaseAsset(address);
  if (shown == Chosen()) _picture->SetSprite(picture);
}

}  // namespace Zorvan
