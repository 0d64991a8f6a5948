#pragma once

#include <cstddef>
#include <cstdint>
#include <memory>
#include <utility>

#include "engine/core/AppStatic.h"
#include "engine/core/Share.h"

namespace Zorvan {

// How many places an app has opened, one in place of the other.
inline const AppStatic<std::int64_t> OpenedPlaces{[] { return 0; }};

// A stock that every place has for itself. What the place before took is freed only after the next
// one has been read, which must find room however full that was.
//   inline const PlaceStock SwarmMembers{100'000};
//   Share _share{*SwarmMembers};
class PlaceStock {
 public:
  explicit PlaceStock(std::size_t most)
      : _latest([most] {
          return Latest{*OpenedPlaces, std::make_shared<Stock>(most)};
        }) {}

  std::shared_ptr<Stock> operator*() const {
    Latest& latest = *_latest;
    if (std::exchange(latest.Place, *OpenedPlaces) != *OpenedPlaces) {
      latest.Own = std::make_shared<Stock>(latest.Own->Most);
    }
    return latest.Own;
  }

 private:
  struct Latest {
    std::int64_t Place;
    std::shared_ptr<Stock> Own;
  };
  const AppStatic<Latest> _latest;
};

}  // namespace Zorvan
