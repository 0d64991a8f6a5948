/*
 * Tests an interior against one bool of its master data, chosen at construction through a pointer
 * to member, so a further kind of room needs only another constant. Null is refused.
 */
#pragma once

#include "app/masterdata/tables/RoomTables.h"

namespace Zorvan {

// Which interiors a kind of room takes.
class InteriorDataValidator {
 public:
  explicit constexpr InteriorDataValidator(bool MasterInterior::*flag) : _flag(flag) {}
  bool Validate(const MasterInterior* interior) const { return interior && interior->*_flag; }

 private:
  bool MasterInterior::*_flag;
};

inline constexpr InteriorDataValidator MyRoomInteriorDataValidator{&MasterInterior::IsMyroom};
inline constexpr InteriorDataValidator LiverCustomRoomInteriorDataValidator{
    &MasterInterior::IsStreamRoom};

}  // namespace Zorvan
