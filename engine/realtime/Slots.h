#pragma once

#include "engine/realtime/ReplicatedProperty.h"

// Properties that somebody reads who has no such object, only the slots in which it travels, are
// declared once for both, in a template over who it is: ReplicatedSlots or KeptSlots.
//
//   template <class Side>
//   struct LanternSlots : Side {
//     SLOT(bool, IsLit);
//   };
//
// They are the first of their object.
#define SLOT(type, name, ...)                       \
  typename Side::template Property<type> name {     \
    this->Owner(), #name __VA_OPT__(, ) __VA_ARGS__ \
  }

#define SLOT_ARRAY(type, name, length)       \
  typename Side::template Array<type> name { \
    this->Owner(), #name, length             \
  }

// Changes with every tick.
#define INTERPOLATED_SLOT(type, name)               \
  typename Side::template Interpolated<type> name { \
    this->Owner(), #name                            \
  }
