#pragma once

#include <functional>
#include <set>
#include <string>

#include "app/api/facade/AnsweredState.h"
#include "engine/core/Subscription.h"
#include "engine/core/Task.h"

namespace Zorvan {

// Asks for a list of items page by page, each from the number of items that are there already.
template <class TPage>
Task<List<ItemDetails>> AllItems(List<ItemDetails> TPage::*itemsOf,
                                 std::function<Task<TPage>(std::int32_t offset)> request) {
  // What is spent meanwhile may still be in the answers.
  std::set<std::string> spent;
  SubscriptionBag meanwhile;
  AnsweredState::Current().SpentItem.Subscribe(
      meanwhile, [&spent](const std::string& itemId) { spent.insert(itemId); });
  List<ItemDetails> items;
  for (bool hasNext = true; hasNext;) {
    const TPage page = co_await request(static_cast<std::int32_t>(items.size()));
    for (const ItemDetails& item : page.*itemsOf) items.Add(item);
    // An empty page would be asked for again and again.
    hasNext = page.HasNext && !(page.*itemsOf).empty();
  }
  std::erase_if(items.Edit(),
                [&](const ItemDetails& item) { return spent.contains(item.ItemId.Str()); });
  co_return items;
}

}  // namespace Zorvan
