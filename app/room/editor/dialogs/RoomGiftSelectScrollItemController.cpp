#include "app/room/editor/dialogs/RoomGiftSelectScrollItemController.h"

#include "app/api/ops/item/ItemDetailsExtensions.h"
#include "app/assets/RemoteAssetAutoRelease.h"
#include "app/assets/RemoteAssetManager.h"
#include "app/assets/textures/TextureProcessingManager.h"
#include "app/core/MainSystem.h"
#include "app/masterdata/MasterItemExtensions.h"
#include "app/text/DateTimeExtensions.h"
#include "app/text/LocalizedText.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/sound/Se.h"
#include "engine/graphics/Texture.h"

namespace Zorvan {

namespace {

std::string NameOf(const ItemDetails& gift) {
  const MasterItem* master = GetMasterItem(gift);
  if (!master) return {};
  if (!MasterItemExtensions::IsReceivedMessageItemGift(*master)) {
    return MasterItemExtensions::GetItemNameWithSubstitutedUsernames(*master, gift.GiftedItemInfo);
  }
  const GiftedItemInfo& info = *gift.GiftedItemInfo;
  return info.FromUserIsDeleted ? Texts::WithdrawnText() : Texts::FromText({info.FromUserName});
}

}  // namespace

void RoomGiftSelectScrollItemController::OnCreate() {
  LocalizedText::Show(_selectButton->Label(), Texts::SelectText);
  // The dialog fills the rows anew, so the callbacks are called on a copy.
  _selectButton->AddClickWithAnimation(
      [this] { Data(*Row()).OnSelected(Row()->ItemDetail->ItemId); }, Se::Select);
  _deleteButton->AddClickWithAnimation(
      [this] { Data(*Row()).OnDeleteRequested(Row()->ItemDetail->ItemId); }, Se::Select);
}

void RoomGiftSelectScrollItemController::OnUpdateItemData(
    const RoomGiftSelectScrollDataContext& row) {
  _nameText->SetPlainText(NameOf(*row.ItemDetail));
  _createDateText->SetText(DateTimeExtensions::ToLocalizedDateOnly(row.ItemDetail->CreatedAt));
  _selectButton->SetActive(!row.IsPlaced);
  _deleteButton->SetActive(row.IsPlaced);
  _rawImage->ShowIfAny(nullptr);
  SetupImage(row.ItemDetail, RowToken()).Forget();
}

Task<> RoomGiftSelectScrollItemController::SetupImage(Box<ItemDetails> gift, CancelToken token) {
  const MasterItem* master = GetMasterItem(*gift);
  if (!master) co_return;
  std::shared_ptr<Texture> picture;
  if (MasterItemExtensions::IsReceivedMessageItemGift(*master)) {
    const std::string address = MasterItemExtensions::LocalizedAddressS(*master);
    picture =
        co_await MainSystem::Instance()->RemoteAssets->LoadAssetAsync<Texture>(address, token);
    RemoteAssetAutoRelease::Create(*MainSystem::Instance()->RemoteAssets, Owner(), address);
  } else {
    picture =
        co_await MainSystem::Instance()->TextureProcessingManager->GetOrCreateCombinedTextureAsync(
            gift->GiftedItemInfo, gift->MasterItemId);
  }
  if (!token.IsCanceled()) _rawImage->ShowIfAny(picture);
}

}  // namespace Zorvan
