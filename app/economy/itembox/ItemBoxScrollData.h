#pragma once

#include "app/api/ops/present/PresentBox.h"
#include "app/ui/screens/SharedScreens.h"
#include "engine/core/Callback.h"

namespace Zorvan {

struct MasterItem;

// A row of the item box: a present that waits, or an item with all its copies.
struct ItemBoxScrollData {
  // Why the item box is open; presents have the first one.
  ItemBoxState ItemBoxViewState = ItemBoxState::Normal;
  Box<Zorvan::ItemDetails> ItemDetails;
  const Zorvan::MasterItem* MasterItem = nullptr;
  // Who sent the present, as a text with tags.
  std::string From;
  Box<Zorvan::PresentBox> PresentBox;
  Callback<void(const ItemBoxScrollData&)> OnReceiveItemSelected;
  Callback<void(std::int32_t masterItemId)> OnEventInfo;
  int Count = 1;
  // It can be given to the one for whom the item box is open.
  bool IsEnable = true;
  bool IsUserPresent = false;

  bool operator==(const ItemBoxScrollData&) const = default;

  // Other people's names stand in both, so neither is markup.
  std::string GetNameString() const;
  std::string GetMessageString() const;
  bool IsOutOfPeriod() const;
  // It can't be chosen now.
  bool IsBlocked() const;
};

}  // namespace Zorvan
