#pragma once

#include <algorithm>
#include <cstdint>

namespace Zorvan {

// The part of a list that a request asks for. No limit, or none that makes sense, asks for as much as
// one request gets.
struct Paging {
  std::int64_t Offset;
  std::int64_t Limit;

  Paging(std::int64_t offset, std::int64_t limit)
      : Offset(std::max<std::int64_t>(offset, 0)),
        Limit(limit > 0 ? std::min(limit, MaxLimit) : MaxLimit) {}

  // There is no end of what a search may find, so it is told page by page, as apps ask for it.
  static Paging OfSearch(std::int64_t offset, std::int64_t limit) {
    return {offset, limit > 0 ? std::min(limit, SearchLimit) : SearchLimit};
  }

  template <class T>
  T Of(const T& list) const {
    T page;
    page.Edit();
    for (std::size_t i = static_cast<std::size_t>(Offset);
         i < list.size() && page.size() < static_cast<std::size_t>(Limit); ++i) {
      page.Add(list[i]);
    }
    return page;
  }

 private:
  static constexpr std::int64_t MaxLimit = 10'000, SearchLimit = 100;
};

}  // namespace Zorvan
