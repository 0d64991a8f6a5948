#include "app/live/gifts/SeenGifts.h"

#include "app/api/ops/character/CharacterProfileRecords.h"
#include "app/user/CharacterData.h"
#include "app/user/SignedIn.h"
#include "app/user/holdings/GiftDetail.h"

namespace Zorvan {

void MarkReceivedGiftsSeen() {
  CharacterGiftInventory& inventory = SignedIn::Character().GiftInventory;
  inventory.Save();
  // It tells new gifts from old ones only when it takes them in.
  List<Gift> gifts;
  List<CharacterGetProfileList> senders;
  for (const GiftDetail& detail : inventory.ReceivedGifts()) {
    gifts.Add(detail.Gift);
    senders.Add({.CharacterId = detail.Gift.FromCharacterId,
                 .CharacterPublicProfile = detail.SenderProfile});
  }
  inventory.UpdateReceivedInventory(gifts, senders);
}

}  // namespace Zorvan
