#pragma once

#include <cstdint>
#include <string>

#include "app/api/ops/character/CharacterProfileRecords.h"
#include "app/api/ops/gift/GiftRecords.h"
#include "app/api/ops/item/ItemDetails.h"
#include "app/api/ops/npc/NpcRecords.h"
#include "app/api/ops/present/PresentBox.h"
#include "app/api/ops/riddleroom/RiddleRoomRecords.h"
#include "app/api/ops/specialevent/SpecialEventRecords.h"
#include "engine/core/Stream.h"

namespace Zorvan {

// What answers of the server told of the player. Whoever keeps a copy listens.
//   AnsweredState::Current().Items.Publish(items);
struct AnsweredState {
  struct Received {
    List<Gift> Gifts;
    List<CharacterGetProfileList> Senders;
  };

  static AnsweredState& Current();

  // All that there are.
  Subject<List<ItemDetails>> Items;
  Subject<List<ItemDetails>> SendableItems;
  // The id of one that has just been given away or used up.
  Subject<std::string> SpentItem;
  Subject<Received> ReceivedGifts;
  Subject<List<PresentBox>> Presents;
  Subject<std::int64_t> Coin;
  Subject<List<SpecialEventLiveDetail>> Lives;
  Subject<List<SpecialEventMeegreeDetail>> Meegrees;
  Subject<List<RiddleRoomDetail>> RiddleRooms;
  // Only some.
  Subject<List<NpcFlag>> NpcFlags;
  Subject<bool> IsMyRoomOpen;
};

}  // namespace Zorvan
