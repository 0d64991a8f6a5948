#pragma once

#include <string>

#include "app/api/ops/building/BuildingArea.h"
#include "engine/math/Vector3.h"

namespace Zorvan {

struct MasterArea;
struct MasterBuilding;
struct MasterLiveRoom;
struct MasterWorld;

// Where a performer streams: an area of the city or a room of a building, the area first when a
// record names both. Works for every record that tells it.
class LiverPlace {
 public:
  template <class TRecord>
  explicit LiverPlace(const TRecord& record)
      : _masterAreaId(record.MasterAreaId), _buildingArea(record.BuildingArea) {}

  // None where the master data does not know it.
  const MasterArea* GetArea() const;
  const MasterBuilding* GetBuilding() const;
  // The area's, while it is open.
  const MasterLiveRoom* GetLiveRoom() const;
  // Somebody in a building stands on the map at its entrance.
  const MasterArea* GetAreaOrEntranceArea() const;
  const MasterWorld* GetWorld() const;
  // For people to read, also when there is no place.
  std::string GetAreaName() const;
  // Only of a room in a building.
  std::string GetRoomNumber() const { return std::to_string(_buildingArea->RoomNumber); }
  // Where one enters it; zero when there is no place.
  Vector3 GetWorldPosition() const;

  bool IsLiveRoom() const { return GetArea() != nullptr; }
  bool IsBuilding() const { return _buildingArea && _buildingArea->Id != 0; }
  bool IsInUse() const { return IsLiveRoom() || IsBuilding(); }

 private:
  std::int32_t _masterAreaId;
  Box<BuildingArea> _buildingArea;
};

}  // namespace Zorvan
