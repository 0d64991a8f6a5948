#pragma once

#include <cstdint>
#include <initializer_list>
#include <vector>

#include "app/api/ops/riddleroom/RiddleRoomRecords.h"
#include "app/api/ops/specialevent/SpecialEventRecords.h"
#include "app/core/util/StringExtensions.h"

namespace Zorvan {

// The special events that the selected character may take part in, as the server listed them last.
// A query names one status, a mask or several: GetJoinableLives({ONLIVE, COMINGSOON}).
class CharacterSpecialEventDetailInventory {
 public:
  struct Statuses {
    std::int32_t Mask;

    // As BitMask makes it.
    Statuses(std::int32_t mask) : Mask(mask) {}
    Statuses(SpecialEventStatus status) : Mask(BitMask::GetMask({status})) {}
    Statuses(std::initializer_list<SpecialEventStatus> all) : Mask(BitMask::GetMask(all)) {}
  };
  struct Section {
    std::int32_t MeegreeId;
    std::int32_t Seq;
    friend bool operator==(const Section&, const Section&) = default;
  };

  void UpdateLiveDetails(List<SpecialEventLiveDetail> details) { _lives = std::move(details); }
  void UpdateMeegreeDetails(List<SpecialEventMeegreeDetail> details) {
    _meegrees = std::move(details);
  }
  void UpdateRiddleRoomDetails(List<RiddleRoomDetail> details) {
    _riddleRooms = std::move(details);
  }

  std::vector<std::int32_t> GetJoinableLives(Statuses statuses) const;
  // By the event's own status; one joinable section is enough, whatever that section's status.
  std::vector<std::int32_t> GetJoinableMeegrees(Statuses statuses) const;
  // By the sections' status, whatever the event's own.
  std::vector<Section> GetJoinableMeegreeSections(Statuses statuses) const;
  std::vector<std::int32_t> GetJoinableRiddleRooms() const;
  Box<RiddleRoomDetail> GetRiddleRoomByEventId(std::int32_t eventId) const;

 private:
  List<SpecialEventLiveDetail> _lives;
  List<SpecialEventMeegreeDetail> _meegrees;
  List<RiddleRoomDetail> _riddleRooms;
};

}  // namespace Zorvan
