#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "app/api/ops/item/ItemDetails.h"

namespace Zorvan {

// Gifts for performers may have to be given within some days. What is too old only takes up room.
namespace GiftTerm {

// None for what doesn't expire, such as all other items.
std::optional<DateTime> EndOf(const ItemDetails& copy);
bool IsOver(const ItemDetails& copy);
// What an item's owner is told of it; empty when there is no end.
std::string TextFor(const ItemDetails& copy);
// The chosen copy, or another when that has expired since it was shown.
ItemDetails FreshCopy(const ItemDetails& chosen);
// Those that the player still has.
std::vector<ItemDetails> ExpiredCopies(std::int32_t masterItemId);

}  // namespace GiftTerm

}  // namespace Zorvan
