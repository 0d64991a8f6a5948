#pragma once

#include <algorithm>
#include <cstddef>
#include <functional>
#include <map>
#include <optional>
#include <ranges>
#include <type_traits>
#include <utility>

namespace Zorvan {

// Whoever is full makes room from whoever has most, so that nobody is kept out by what others keep.
//
// Tells whose things have to go when `all` is full and `size` more of the newcomer's comes. None if
// nobody has more than the newcomer would have then, who has to do without.
template <std::ranges::input_range All, class Owner, class OwnerOf, class SizeOf>
std::optional<Owner> WhoMakesRoom(All&& all, const Owner& newcomer, std::size_t size,
                                  OwnerOf ownerOf, SizeOf sizeOf) {
  std::map<Owner, std::size_t> shares{{newcomer, size}};
  for (const auto& one : all) shares[std::invoke(ownerOf, one)] += std::invoke(sizeOf, one);
  const auto most =
      std::ranges::max_element(shares, {}, [](const auto& share) { return share.second; });
  if (most->second <= shares[newcomer]) return std::nullopt;
  return most->first;
}

// The same where only their number counts.
template <std::ranges::input_range All, class Owner, class OwnerOf>
std::optional<Owner> WhoMakesRoom(All&& all, const Owner& newcomer, OwnerOf ownerOf) {
  return WhoMakesRoom(std::forward<All>(all), newcomer, 1, ownerOf,
                      [](const auto&) { return std::size_t{1}; });
}

// The largest thing of whoever has most, where nobody in particular needs the room; the end of
// `all` if it is empty.
template <std::ranges::forward_range All, class OwnerOf, class SizeOf>
auto LargestOfGreediest(All& all, OwnerOf ownerOf, SizeOf sizeOf) {
  using Owner = std::decay_t<decltype(std::invoke(ownerOf, *std::ranges::begin(all)))>;
  const Owner greediest = WhoMakesRoom(all, Owner(), 0, ownerOf, sizeOf).value_or(Owner());
  return std::ranges::max_element(all, {}, [&](const auto& one) {
    return std::pair(std::invoke(ownerOf, one) == greediest, std::invoke(sizeOf, one));
  });
}

}  // namespace Zorvan
