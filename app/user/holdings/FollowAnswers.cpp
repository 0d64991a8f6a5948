/*
 * Carries what the server's answers leave in AnsweredState over to the player's holdings, NPC
 * flags and settings, by one subscription for each kind of value. The handlers pass a new value on
 * as it comes, except for a spent item: there only an id arrives, so the item list and the
 * sendable list are both rebuilt without it. The holdings are fetched through the callback
 * whenever a value arrives, not once at subscription.
 */
#include "app/user/holdings/FollowAnswers.h"

#include "app/api/facade/AnsweredState.h"
#include "app/user/NPCFlags.h"
#include "app/user/UserSettings.h"
#include "app/user/holdings/CharacterHoldings.h"

namespace Zorvan {

namespace {

void TakeOut(CharacterHoldings& holdings, const std::string& itemId) {
  List<ItemDetails> items, sendable;
  for (const auto& item : holdings.ItemInventory.AllItems()) {
    // Every entry with this id goes: of the items 3, 5 and 5, a spent 5 leaves only 3. An id that
    // is not held takes nothing out.
    if (item->ItemId.View() == itemId) continue;
    items.Add(*item);
    // Asked while the gift inventory still has its old list, which is why both updates wait until
    // the loop is done.
    if (holdings.GiftInventory.CanSendAsGift(item->ItemId.View())) sendable.Add(*item);
  }
  holdings.GiftInventory.UpdateSendableInventory(sendable);
  holdings.ItemInventory.UpdateInventory(items);
}

}  // namespace

void FollowAnswers(std::function<CharacterHoldings&()> holdings) {
  AnsweredState& answered = AnsweredState::Current();
  answered.Items.Subscribe(
      [=](const auto& items) { holdings().ItemInventory.UpdateInventory(items); });
  answered.SendableItems.Subscribe(
      [=](const auto& items) { holdings().GiftInventory.UpdateSendableInventory(items); });
  answered.SpentItem.Subscribe([=](const std::string& id) { TakeOut(holdings(), id); });
  answered.ReceivedGifts.Subscribe([=](const AnsweredState::Received& received) {
    holdings().GiftInventory.UpdateReceivedInventory(received.Gifts, received.Senders);
  });
  answered.Presents.Subscribe(
      [=](const auto& presents) { holdings().PresentInventory.UpdateInventory(presents); });
  answered.Coin.Subscribe([=](std::int64_t amount) { holdings().Coin.Set(amount); });
  answered.Lives.Subscribe(
      [=](const auto& lives) { holdings().SpecialEventDetailInventory.UpdateLiveDetails(lives); });
  answered.Meegrees.Subscribe([=](const auto& meegrees) {
    holdings().SpecialEventDetailInventory.UpdateMeegreeDetails(meegrees);
  });
  answered.RiddleRooms.Subscribe([=](const auto& rooms) {
    holdings().SpecialEventDetailInventory.UpdateRiddleRoomDetails(rooms);
  });
  answered.NpcFlags.Subscribe(NPCFlags::Update);
  answered.IsMyRoomOpen.Subscribe(
      [](bool isOpen) { UserSettings::Current().IsMyRoomPublishing.Set(isOpen); });
}

}  // namespace Zorvan
