/*
 * Keeps a running tally of interiors per part type, raised and lowered one interior at a time. Two
 * CountUp calls and one CountDown for the same type leave GetValue at 1.
 */
#pragma once

#include <map>

#include "app/masterdata/RoomKinds.h"
#include "app/masterdata/tables/RoomTables.h"

namespace Zorvan {

// How many interiors of each kind stand in a room.
class InteriorPartTypeCounter {
 public:
  int GetValue(InteriorPartType type) const { return _dict.contains(type) ? _dict.at(type) : 0; }
  void CountUp(const MasterInterior& interior) { ++_dict[TypeOf(interior)]; }
  void CountDown(const MasterInterior& interior) {
    // The check keeps operator[] from creating an entry for a type that was not counted.
    if (_dict.contains(TypeOf(interior))) --_dict[TypeOf(interior)];
  }
  void Reset() { _dict.clear(); }

  static InteriorPartType TypeOf(const MasterInterior& interior) {
    // Interiors without a part type share the count of type 0.
    return InteriorPartType(interior.PartsType.value_or(0));
  }

 private:
  std::map<InteriorPartType, int> _dict;
};

}  // namespace Zorvan
