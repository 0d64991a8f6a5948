#pragma once

#include <cstdint>
#include <optional>
#include <string>

#include "app/masterdata/Term.h"

namespace Zorvan {

// A destination of the move menu.
struct MoveScrollData {
  std::string Name;
  std::string ThumbnailAddress;
  std::int32_t SpawnPointId = 0;
  // When it may be chosen.
  Term OpenTerm{{}, {}};

  bool operator==(const MoveScrollData&) const = default;
};

struct CityMoveScrollData : MoveScrollData {
  bool operator==(const CityMoveScrollData&) const = default;
};

// Before the way to a special event the player's tickets are asked for anew.
enum class RecommendMoveTargetType { Default, SpecialEvent, SpecificMaster };

struct RecommendMoveScrollData : MoveScrollData {
  RecommendMoveTargetType TargetType = RecommendMoveTargetType::Default;
  // When an event is on air; a place has none.
  std::optional<Term> LiveTerm;

  bool operator==(const RecommendMoveScrollData&) const = default;
};

struct LiveMoveScrollData : MoveScrollData {
  std::int64_t StreamId = 0;
  std::int32_t TicketId = 0;
  std::string Description;

  bool operator==(const LiveMoveScrollData&) const = default;
};

struct HotLiveMoveScrollData : MoveScrollData {
  std::string Description;

  bool operator==(const HotLiveMoveScrollData&) const = default;
};

}  // namespace Zorvan
