#include "app/user/holdings/FollowAnswers.h"

#include "app/api/facade/AnsweredState.h"
#include "app/user/NPCFlags.h"
#include "app/user/UserSettings.h"
#include "app/user/holdings/CharacterHoldings.h"

namespace Zorvan {

void FollowAnswers(std::function<CharacterHoldings&()> holdings) {
  AnsweredState& answered = AnsweredState::Current();
  answered.Items.Subscribe(
      [=](const auto& items) { holdings().ItemInventory.UpdateInventory(items); });
  answered.SendableItems.Subscribe(
      [=](const auto& items) { holdings().GiftInventory.UpdateSendableInventory(items); });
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
