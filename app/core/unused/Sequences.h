#pragma once

#include <algorithm>
#include <functional>
#include <ranges>
#include <stdexcept>
#include <string>

#include "app/core/util/StringExtensions.h"

namespace Zorvan {

// A list that nobody else holds becomes a part of the view.
template <std::ranges::viewable_range TList, class TKey>
auto AllWithKeyOf(TList&& list, std::ranges::iterator_t<TList> best, TKey key) {
  if (best == std::ranges::end(list)) throw std::invalid_argument("an empty list has no extreme");
  const auto wanted = std::invoke(key, *best);
  return std::forward<TList>(list) | std::views::filter([key, wanted](const auto& element) {
           return std::invoke(key, element) == wanted;
         });
}

// All elements with the smallest key, in their order, as a view of the list.
template <std::ranges::forward_range TList, class TKey>
auto FindMinAll(TList&& list, TKey key) {
  return AllWithKeyOf(std::forward<TList>(list), std::ranges::min_element(list, {}, key), key);
}
template <std::ranges::forward_range TList, class TKey>
auto FindMaxAll(TList&& list, TKey key) {
  return AllWithKeyOf(std::forward<TList>(list), std::ranges::max_element(list, {}, key), key);
}

// Nothing is quoted, and no delimiter stays at the end.
template <std::ranges::input_range TList>
std::string ToCSV(const TList& list, char delimiter) {
  std::string text;
  for (const auto& element : list) text += TextValue(element).ToString() + delimiter;
  text.erase(text.find_last_not_of(delimiter) + 1);
  return text;
}

}  // namespace Zorvan
