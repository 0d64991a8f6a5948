#include "app/avatar/unused/AvatarShopButton.h"

#include <algorithm>

#include "app/avatar/AvatarTexts.h"
#include "app/avatar/editor/CreateAvatarManager.h"
#include "app/avatar/unused/AvatarShopDialogs.h"
#include "app/ui/dialogs/OkCancelDialog.h"
#include "app/ui/sound/Se.h"
#include "app/user/SignedIn.h"
#include "engine/core/Wait.h"

namespace Zorvan {

namespace {
CreateAvatarUserDataManager& Selections() {
  return CreateAvatarManager::Instance()->UserDataManager;
}
}  // namespace

void AvatarShopButton::OnCreate() {
  _shopButton->AddClickWithAnimation({this, &AvatarShopButton::openShopDialog}, Se::Ok);
}

void AvatarShopButton::UpdateListCounter() {
  const int count = Selections().GetShopListCount();
  _listCountObj->SetActive(count > 0);
  _listCountText->SetText(std::to_string(count));
}

void AvatarShopButton::RemoveItem(std::int32_t id) {
  std::erase_if(Items, [id](const BuyItem& item) { return item.ItemId == id; });
}

void AvatarShopButton::openShopDialog() {
  ClearItem();
  for (const CreateMenuData& entry : Selections().GetShopList()) AddItem(entry);
  if (!Items.empty()) openPurchaseConfirmDialog().Forget();
}

Task<> AvatarShopButton::openPurchaseConfirmDialog() {
  const auto answer = co_await AvatarShopConfirmDialog::OpenAsync({Items}, LifeToken());
  if (!answer.IsDecide) co_return;
  if (!answer.NotEnough) co_return co_await avatarShopPurchaseProcess(answer.Items);
  OkCancelDialog::Open(
      {.DialogType = OkCancelDialog::OK_Cancel,
       .Title = Texts::AvatarShopShortageText(),
       .Message = Texts::AvatarShopShortageQuestionText({std::to_string(answer.NotEnoughPrice)})},
      {.DialogType = EDialogType::Leave});
}

Task<> AvatarShopButton::avatarShopPurchaseProcess(std::vector<BuyItem> items) {
  const CancelToken token = LifeToken();
  const bool hasFreeItem = std::ranges::count(items, 0, &BuyItem::Price) > 0;
  if (!hasFreeItem && !(co_await AvatarShopNFTDialog::OpenAsync({}, token)).IsDecide) co_return;
  co_await Delay(1, token);
  auto& coin = SignedIn::Character().Coin;
  std::int64_t left = coin.Value();
  for (const BuyItem& item : items) left -= item.Price;
  coin.Set(left);
  co_await AvatarShopOkDialog::OpenAsync({items}, token);
  if (!IsDestroyed()) Selections().ClearAllIsShop();
}

}  // namespace Zorvan
