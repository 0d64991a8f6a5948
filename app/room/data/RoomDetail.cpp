/*
 * Changes the wall or floor style of a loaded room, keeping row pointer and stored number in step;
 * none gives 0.
 */
#include "app/room/data/RoomDetail.h"

#include "app/masterdata/tables/RoomTables.h"

namespace Zorvan {

void RoomDetail::SetWallStyle(const MasterWallStyle* style) {
  WallDetail.WallStyle = style;
  WallDetail.StyleId = style ? style->Id : 0;
}

void RoomDetail::SetFloorStyle(const MasterFloorStyle* style) {
  FloorDetail.FloorStyle = style;
  FloorDetail.StyleId = style ? style->Id : 0;
}

}  // namespace Zorvan
