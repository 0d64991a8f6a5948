#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <utility>

namespace Zorvan {

// Anybody may come into the first three. Of all others the city says who may.
enum class PlaceKind {
  Public,
  Area,
  BuildingRoom,
  Private,
  UserRoom,
  KaraokeRoom,
  Show,
  MeegreeWaiting,
  MeegreeGreeting,
  MeegreeGifting
};

// The name of a place where people meet, in its parts. Apps ask under it to be let in, and the city
// reads from it where to:
//   PlaceName(PlaceKind::Area, 12).ToString()  // "SESSION_PUBLIC_MASTER_AREA_12"
struct PlaceName {
  PlaceName(PlaceKind kind, std::string id) : Kind(kind), Id(std::move(id)) {}
  PlaceName(PlaceKind kind, std::int64_t id) : PlaceName(kind, std::to_string(id)) {}
  // A name of no other kind is Private if it begins as theirs do, else Public; all of it is the id.
  static PlaceName Read(std::string_view name);
  friend bool operator==(const PlaceName&, const PlaceName&) = default;

  std::string ToString() const;
  // The id, if the place is of this kind; 0 for any other.
  std::int64_t NumberOf(PlaceKind kind) const;

  PlaceKind Kind;
  std::string Id;
};

}  // namespace Zorvan
