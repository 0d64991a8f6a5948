/*
 * Answers what the character can join by filtering the lists that the Update methods replace
 * whole. Results are built anew on each call, in the order of those lists. Lives, meegrees and
 * their sections are filtered by status as well; riddle rooms go by CanEnter alone.
 */
#include "app/user/holdings/CharacterSpecialEventDetailInventory.h"

#include <algorithm>

namespace Zorvan {

namespace {

using Statuses = CharacterSpecialEventDetailInventory::Statuses;

bool IsIn(Statuses statuses, SpecialEventStatus status) {
  return BitMask::Contain(statuses.Mask, status);
}

}  // namespace

std::vector<std::int32_t> CharacterSpecialEventDetailInventory::GetJoinableLives(
    Statuses statuses) const {
  std::vector<std::int32_t> ids;
  for (const SpecialEventLiveDetail& live : _lives) {
    if (live.CanJoin && IsIn(statuses, live.Status)) ids.push_back(live.Id);
  }
  return ids;
}

std::vector<std::int32_t> CharacterSpecialEventDetailInventory::GetJoinableMeegrees(
    Statuses statuses) const {
  std::vector<std::int32_t> ids;
  for (const SpecialEventMeegreeDetail& meegree : _meegrees) {
    // False for a meegree without sections, which is thus left out.
    const bool canJoin =
        std::ranges::any_of(meegree.Sections, &SpecialEventMeegreeSection::CanJoin);
    if (canJoin && IsIn(statuses, meegree.Status)) ids.push_back(meegree.Id);
  }
  return ids;
}

std::vector<CharacterSpecialEventDetailInventory::Section>
CharacterSpecialEventDetailInventory::GetJoinableMeegreeSections(Statuses statuses) const {
  std::vector<Section> sections;
  for (const SpecialEventMeegreeDetail& meegree : _meegrees) {
    for (const SpecialEventMeegreeSection& section : meegree.Sections) {
      if (section.CanJoin && IsIn(statuses, section.Status)) {
        // Joinable sections 1 and 2 of meegree 5 give {5, 1} and {5, 2}.
        sections.push_back({meegree.Id, section.Seq});
      }
    }
  }
  return sections;
}

std::vector<std::int32_t> CharacterSpecialEventDetailInventory::GetJoinableRiddleRooms() const {
  std::vector<std::int32_t> ids;
  for (const RiddleRoomDetail& room : _riddleRooms) {
    if (room.CanEnter) ids.push_back(room.Id.ToInt32());
  }
  return ids;
}

Box<RiddleRoomDetail> CharacterSpecialEventDetailInventory::GetRiddleRoomByEventId(
    std::int32_t eventId) const {
  // The room's id is a Decimal, so the event id is converted before comparing. CanEnter plays no
  // part here: a room that cannot be entered is found too, and an unknown id gives an empty box.
  const auto found = std::ranges::find(_riddleRooms, Decimal(eventId), &RiddleRoomDetail::Id);
  return found == _riddleRooms.end() ? Box<RiddleRoomDetail>() : Box<RiddleRoomDetail>(*found);
}

}  // namespace Zorvan
