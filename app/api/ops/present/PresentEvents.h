#pragma once

#include "app/api/ops/item/ItemDetails.h"

namespace Zorvan {

// What the facade tells the app after a present or a gift went its way.

struct PresentSentEventArgs {
  String CharacterId;
  Zorvan::ItemDetails ItemDetails;
};

struct PresentReadEventArgs {
  std::int64_t PresentId = 0;
  Box<Zorvan::ItemDetails> ItemDetails;
};

struct PresentReadAllEventArgs {
  List<ItemDetails> ItemDetailsList;
};

struct GiftSentEventArgs {
  String CharacterId;
  Zorvan::ItemDetails ItemDetails;
  std::int64_t UserGiftId = 0;
};

}  // namespace Zorvan
