/*
 * Holds the position, rotation, object and style types that several room operations share.
 */
#pragma once

#include "engine/record/Record.h"

namespace Zorvan {

// ToPosition in Placement.h fills such a type by order, so X, Y, Z must stay in this sequence.
struct MyroomGetObjectListResponsePosition {
  RECORD(MyroomGetObjectListResponsePosition, (float, X), (float, Y), (float, Z));
};

// Angles in whole degrees.
struct MyroomGetObjectListResponseRotation {
  // Whole numbers lose fractions: ToRotation turns 90.5 into 90 and 91.5 into 92.
  RECORD(MyroomGetObjectListResponseRotation,
         (int32_t, X),
         (int32_t, Y),
         (int32_t, Z));
};

// An object to place in a room.
struct MyroomObject {
  RECORD(MyroomObject,
         (String, ItemInventoryId),
         (int32_t, ItemType),
         (Box<MyroomGetObjectListResponsePosition>, Position),
         (Box<MyroomGetObjectListResponseRotation>, Rotation),
         (int32_t, Direction));
};

// Optional ids keep a part that is left out distinct from id 0.
struct MyroomStyle {
  RECORD(MyroomStyle,
         (std::optional<int32_t>, RoomDataId),
         (std::optional<int32_t>, FloorStyleId),
         (std::optional<int32_t>, WallStyleId));
};

}  // namespace Zorvan
