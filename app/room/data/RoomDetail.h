#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "app/api/ops/myroom/RoomEnums.h"
#include "app/room/data/RoomItemData.h"

namespace Zorvan {

struct MasterFloorStyle;
struct MasterRoomFloor;
struct MasterRoomWall;
struct MasterWallStyle;

// The shell of a performer's room is its scene: there, Wall and Floor are none.
//
// Where a style has been retired another one shows in its place. The room keeps its number until
// the owner chooses another: it may come back.
struct RoomWallDetail {
  const MasterRoomWall* Wall = nullptr;
  const MasterWallStyle* WallStyle = nullptr;
  std::int32_t StyleId = 0;
};

struct RoomFloorDetail {
  const MasterRoomFloor* Floor = nullptr;
  const MasterFloorStyle* FloorStyle = nullptr;
  std::int32_t StyleId = 0;
};

// One loaded room. Whoever loaded it changes it in place and hands it back to be saved.
class RoomDetail {
 public:
  virtual ~RoomDetail() = default;

  virtual int InteriorCapacity() const = 0;
  virtual std::string RoomSettingsAssetPath() const = 0;

  void SetWallStyle(const MasterWallStyle* style);
  void SetFloorStyle(const MasterFloorStyle* style);

  std::string Name;
  // Empty while the server does not have the room.
  std::string RoomId;
  RoomAttribute Attribute = RoomAttribute::Layout;
  RoomWallDetail WallDetail;
  RoomFloorDetail FloorDetail;
  LightIntensityLevel LightIntensity = LightIntensityLevel::Default;
  std::vector<InteriorItemData> InteriorItems;
};

}  // namespace Zorvan
