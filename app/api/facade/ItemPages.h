#pragma once

#include <functional>

#include "app/api/ops/item/ItemDetails.h"
#include "engine/core/Task.h"

namespace Zorvan {

// Asks for a list of items page by page, each from the number of items that are there already.
template <class TPage>
Task<List<ItemDetails>> AllItems(List<ItemDetails> TPage::*itemsOf,
                                 std::function<Task<TPage>(std::int32_t offset)> request) {
  List<ItemDetails> items;
  for (bool hasNext = true; hasNext;) {
    const TPage page = co_await request(static_cast<std::int32_t>(items.size()));
    for (const ItemDetails& item : page.*itemsOf) items.Add(item);
    // An empty page would be asked for again and again.
    hasNext = page.HasNext && !(page.*itemsOf).empty();
  }
  co_return items;
}

}  // namespace Zorvan
