/*
 * Holds the row types for rooms, their floors and walls, the interiors placed in them, and the
 * floor and wall styles. A room category combines one floor and one wall by id and sets separate
 * capacities for normal and special interiors.
 */
#pragma once

#include "engine/record/Record.h"

namespace Zorvan {

// WALL_PAPER is 0, a real value, so 0 cannot stand for an unset type. That is why the wall style
// keeps this field optional.
NUMBER_ENUM(EnumWallStylesType, (WALL_PAPER, 0), (DOOR, 1));

struct MasterRoomCategory {
  RECORD(MasterRoomCategory,
         (int32_t, Id), (int32_t, ItemId), (int32_t, FloorId), (int32_t, WallId),
         (int32_t, ScaleType), (int32_t, NormalInteriorCapacity),
         (int32_t, SpecialInteriorCapacity), (String, ThumbnailAddress));
};

struct MasterRoomFloor {
  RECORD(MasterRoomFloor, (int32_t, Id), (String, AssetAddress));
};

struct MasterRoomWall {
  RECORD(MasterRoomWall, (int32_t, Id), (String, AssetAddress));
};

// OrnamentCost counts against the StackOnTopLimit of what the interior stands on, IlluminantCost
// against the room's light budget.
struct MasterInterior {
  // With a StackOnTopLimit of 1.0, two ornaments costing 0.4 each use 0.8, and a third would bring
  // the sum to 1.2, over the limit. Both columns are optional, so handle unset before adding up.
  RECORD(MasterInterior,
         (int32_t, Id), (int32_t, ItemId), (String, FileName), (std::optional<int32_t>, PartsType),
         (int32_t, PlacementType), (int32_t, Cost), (bool, IsCollision), (bool, IsNft),
         (bool, IsLiveMovie), (int32_t, MotionType), (std::optional<float>, StackOnTopLimit),
         (std::optional<float>, OrnamentCost), (bool, FixedFurniture), (int32_t, IlluminantCost),
         (bool, IsStreamRoom), (bool, IsMyroom));
};

// How many interiors of one kind fit into a room.
struct MasterInteriorPart {
  RECORD(MasterInteriorPart, (int32_t, Id), (String, Name), (int32_t, MaxCount));
};

struct MasterFloorStyle {
  RECORD(MasterFloorStyle,
         (int32_t, Id), (int32_t, ItemId), (int32_t, CategoryId), (String, AssetAddress),
         (bool, IsNft));
};

struct MasterWallStyle {
  // Has the same columns as MasterFloorStyle plus the type that separates wallpaper from doors.
  RECORD(MasterWallStyle,
         (int32_t, Id), (int32_t, ItemId), (int32_t, CategoryId), (String, AssetAddress),
         (bool, IsNft), (std::optional<EnumWallStylesType>, WallStylesType));
};

}  // namespace Zorvan
