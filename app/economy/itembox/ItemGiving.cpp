#include "app/economy/itembox/ItemGiving.h"

#include "app/api/facade/NetworkClient.h"
#include "app/api/ops/gift/GiftRecords.h"
#include "app/economy/itembox/PresentConfirmationDialog.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/MasterItemExtensions.h"
#include "app/masterdata/controllers/MasterItemController.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/dialogs/OkCancelDialog.h"
#include "app/ui/screens/SharedScreens.h"
#include "engine/text/Plain.h"

namespace Zorvan {

Task<bool> ItemGiving::GivePresentAsync(PresentUserData receiver, ItemDetails copy) {
  const auto answer = co_await PresentConfirmationDialog::OpenAsync(
      {.MasterItemId = copy.MasterItemId, .UserName = receiver.UserName});
  if (!answer.IsOk) co_return false;
  co_await networkClient().SendPresentAsync(receiver.CharacterId, copy);
  co_await OkCancelDialog::OpenAsync(
      {.Title = Texts::PresentDeliveryCompleteTitleText(),
       .Message = Texts::PresentDeliveryCompleteText({Plain(receiver.UserName)}),
       .OKButtonText = Texts::CloseText()});
  co_return true;
}

Task<bool> ItemGiving::GiveLiverGiftAsync(PresentUserData receiver, ItemDetails copy) {
  // Whoever leaves the writing is asked again.
  for (bool isSent = false; !isSent;) {
    const auto answer = co_await PresentConfirmationDialog::OpenAsync(
        {.MasterItemId = copy.MasterItemId, .UserName = receiver.UserName, .IsLiverGift = true});
    if (!answer.IsOk) co_return false;
    isSent = co_await SendLiverGiftAsync(receiver.CharacterId, copy);
  }
  co_await OkCancelDialog::OpenAsync(
      {.Title = Texts::GiftDeliveryCompleteTitleText(),
       .Message = Texts::GiftDeliveryCompleteText({Plain(receiver.UserName)}),
       .OKButtonText = Texts::CloseText()});
  co_return true;
}

Task<bool> ItemGiving::SendLiverGiftAsync(String characterId, ItemDetails copy) {
  const MasterItem* item = masterData().Item->GetRecord(copy.MasterItemId);
  if (item && MasterItemExtensions::IsLiverGiftWithMessage(*item) &&
      SharedScreen<FlowerStandParam>::IsProvided()) {
    co_return co_await SharedScreen<FlowerStandParam>::OpenAsync({characterId, copy});
  }
  co_await networkClient().SendLiverGiftAsync(characterId, copy, nullptr, RequestLevel::Block);
  co_return true;
}

}  // namespace Zorvan
