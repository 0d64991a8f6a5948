/*
 * Gives one copy of an item to a friend or a performer, asking first and telling the player once
 * it has gone. For a friend, a search first swaps the chosen copy for one that is still owned and,
 * for interior items, not standing in the player's room. A performer gets the chosen copy as it
 * is, either straight away or through a screen where a message can be written. Both ways return
 * false when the player declines the question.
 */
#include "app/economy/itembox/ItemGiving.h"

#include <algorithm>

#include "app/api/facade/NetworkClientInventory.h"
#include "app/api/facade/NetworkClientMyroom.h"
#include "app/api/ops/gift/GiftRecords.h"
#include "app/api/ops/myroom/MyroomRecords.h"
#include "app/economy/EconomyTexts.h"
#include "app/economy/itembox/PresentConfirmationDialog.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/MasterItemExtensions.h"
#include "app/masterdata/controllers/MasterInteriorController.h"
#include "app/masterdata/controllers/MasterItemController.h"
#include "app/room/data/CharacterRoomDataManager.h"
#include "app/room/data/RoomDataManagerProvider.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/dialogs/OkCancelDialog.h"
#include "app/ui/screens/SharedScreens.h"
#include "app/user/CharacterData.h"
#include "app/user/SignedIn.h"
#include "engine/text/Plain.h"

namespace Zorvan {

namespace {

constexpr int MostObjects = 100;

}  // namespace

// Both parameters are taken by value so that they live in the coroutine across its awaits,
// whatever the caller does with its own.
Task<bool> ItemGiving::GivePresentAsync(PresentUserData receiver, ItemDetails copy) {
  const Spare spare = co_await FindSpareAsync(copy);
  const auto answer = co_await PresentConfirmationDialog::OpenAsync(
      {.MasterItemId = copy.MasterItemId,
       .UserName = receiver.UserName,
       .IsFromRoom = spare.IsFromRoom});
  if (!answer.IsOk) co_return false;
  // The spare goes out, which may be another copy than the chosen one. The question named only the
  // master item, so it holds for either.
  co_await NetworkClientInventory::Current().SendPresentAsync(receiver.CharacterId, spare.Copy);
  co_await OkCancelDialog::OpenAsync(
      {.Title = Texts::PresentDeliveryCompleteTitleText(),
       .Message = Texts::PresentDeliveryCompleteText({Plain(receiver.UserName)}),
       .OKButtonText = Texts::CloseText()});
  co_return true;
}

Task<ItemGiving::Spare> ItemGiving::FindSpareAsync(ItemDetails copy) {
  const auto copies =
      SignedIn::Character().ItemInventory.GetItemDetailsByMasterItemId(copy.MasterItemId);
  // Another phone may have given that very one.
  if (!copies.empty() && std::ranges::none_of(copies, [&](const auto& owned) {
        return owned->ItemId == copy.ItemId;
      })) {
    // Copies of one master item stand in for each other here. When none is owned any more, the
    // chosen copy stays as it came.
    copy = *copies.front();
  }
  // Without an interior record the item is taken as not placeable, which saves both room requests.
  if (!MasterDataManager::Current().Interior->GetRecordByItemId(copy.MasterItemId))
    co_return Spare{copy};
  const auto rooms = RoomDataManagerProvider::GetManager<CharacterRoomDataManager>();
  // Who has not been home yet.
  if (rooms->ActiveRoomId.empty()) co_await rooms->GetRoomListAsync();
  // Still no room after loading the list means that nothing can be standing in one.
  if (rooms->ActiveRoomId.empty()) co_return Spare{copy};
  const auto objects = co_await NetworkClientMyroom::Current().RequestGetObjectList(
      rooms->ActiveRoomId, 0, MostObjects);
  // Takes the first owned copy that no object in the room refers to. With copies 11, 12 and 13 and
  // objects made from 11 and 12, that is 13.
  const auto spare = std::ranges::find_if(copies, [&](const auto& owned) {
    return std::ranges::none_of(
        objects, [&](const auto& object) { return object.ItemInventoryId == owned->ItemId; });
  });
  // When all are placed, the copy itself goes and the flag makes the question say that it comes
  // from the room.
  co_return spare == copies.end() ? Spare{copy, true} : Spare{**spare};
}

Task<bool> ItemGiving::GiveLiverGiftAsync(PresentUserData receiver, ItemDetails copy) {
  // Whoever leaves the writing is asked again.
  for (bool isSent = false; !isSent;) {
    const auto answer = co_await PresentConfirmationDialog::OpenAsync(
        {.MasterItemId = copy.MasterItemId, .UserName = receiver.UserName, .IsLiverGift = true});
    if (!answer.IsOk) co_return false;
    // False comes back from the message screen alone; the direct way returns true or doesn't
    // return.
    isSent = co_await SendLiverGiftAsync(receiver.CharacterId, copy);
  }
  co_await OkCancelDialog::OpenAsync(
      {.Title = Texts::GiftDeliveryCompleteTitleText(),
       .Message = Texts::GiftDeliveryCompleteText({Plain(receiver.UserName)}),
       .OKButtonText = Texts::CloseText()});
  co_return true;
}

Task<bool> ItemGiving::SendLiverGiftAsync(String characterId, ItemDetails copy) {
  const MasterItem* item = MasterDataManager::Current().Item->GetRecord(copy.MasterItemId);
  // An unknown item, one without a message, or a missing screen all lead to the direct sending
  // below.
  if (item && MasterItemExtensions::IsLiverGiftWithMessage(*item) &&
      SharedScreen<FlowerStandParam>::IsProvided()) {
    co_return co_await SharedScreen<FlowerStandParam>::OpenAsync({characterId, copy});
  }
  co_await NetworkClientInventory::Current().SendLiverGiftAsync(characterId, copy, nullptr,
                                                                RequestLevel::Block);
  co_return true;
}

}  // namespace Zorvan
