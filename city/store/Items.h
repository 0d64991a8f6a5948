#pragma once

#include <string>
#include <string_view>

#include "app/api/ops/item/ItemDetails.h"

namespace Zorvan {

class DatabaseRow;
struct Call;
struct MasterItem;

// These take a row that has the columns of the items.
ItemDetails ToItemDetails(const Call& call, const DatabaseRow& item);
// None for an item that nobody gave.
Box<GiftedItemInfo> GiftInfoOf(const Call& call, const DatabaseRow& item);
// None when the signed-in character doesn't own it.
std::optional<DatabaseRow> FindOwnItem(Call& call, std::string_view itemId);
const MasterItem* MasterOf(const Call& call, std::int64_t masterItemId);

struct NewItem {
  std::string_view Owner;
  std::int32_t MasterItemId = 0;
  // Empty for a fresh one.
  std::string ItemId = {};
  bool IsPresented = false;
  // Its photo is named as the city keeps it, without an address.
  const GiftedItemInfo* Gift = nullptr;
};
ItemDetails GrantItem(Call& call, const NewItem& item);

// Puts an item into the box where presents wait until their owner takes them. Without a sender it
// comes from the operator.
void LeavePresent(Call& call, std::string_view characterId, std::int32_t masterItemId,
                  std::string_view title, std::string_view text, std::string_view senderId = {});

}  // namespace Zorvan
