/*
 * Works out the doors and characters of a room from the master data and the rooms of its floor. A
 * lobby gets a door for each stream room that has a numbered entrance, then the way out; another
 * room gets at most the door back to the lobby. The numbered maps are built on first use and kept
 * in mutable members, so the const getters do change state.
 */
#include "app/world/building/BuildingRoomWithFloorData.h"

#include "app/masterdata/controllers/MasterBuildingSettingController.h"
#include "app/masterdata/controllers/MasterStreamRoomSettingController.h"
#include "app/world/building/BuildingAreaExtensions.h"

namespace Zorvan {

namespace {

using Lobbies = MasterBuildingSettingExtensions;

// Numbers the rows from 1 in the order in which the slots come: the key is the size of the map
// before the insertion, plus one. Rows a, b and c become 1: a, 2: b, 3: c. Without a setting the
// map is empty.
template <class T>
std::map<int32_t, const T*> Numbered(const MasterBuildingSetting* setting,
                                     std::vector<const T*> (*slots)(const MasterBuildingSetting&)) {
  std::map<int32_t, const T*> numbered;
  if (!setting) return numbered;
  for (const T* row : slots(*setting)) numbered.emplace(std::ssize(numbered) + 1, row);
  return numbered;
}

}  // namespace

const MasterBuilding* BuildingRoomWithFloorData::building() const {
  return BuildingAreaExtensions::GetBuilding(buildingArea());
}

const MasterBuildingSetting* BuildingRoomWithFloorData::buildingSetting() const {
  return BuildingAreaExtensions::GetBuildingSetting(buildingArea());
}

const std::map<int32_t, const MasterAreaPortal*>&
BuildingRoomWithFloorData::roomNoEntranceAreaPortalDict() const {
  // The optional tells a map not built yet from one that is built but empty, so a building without
  // entrances isn't worked out again at each call.
  if (!_entrances) _entrances = Numbered(buildingSetting(), Lobbies::GetEntranceAreaPortals);
  return *_entrances;
}

const std::map<int32_t, const MasterSpawnPoint*>&
BuildingRoomWithFloorData::roomNoExitSpawnPointDict() const {
  if (!_exits) _exits = Numbered(buildingSetting(), Lobbies::GetExitSpawnPoints);
  return *_exits;
}

std::vector<BuildingDoor> BuildingRoomWithFloorData::GetBuildingFloorPortals() const {
  return BuildingAreaExtensions::IsEntranceFloor(buildingArea())
             ? GetBuildingFloorPortalDataListForEntrance()
             : GetBuildingFloorPortalDataListForStreamRoom();
}

std::vector<BuildingDoor> BuildingRoomWithFloorData::GetBuildingFloorPortalDataListForEntrance()
    const {
  std::vector<BuildingDoor> doors;
  const auto& entrances = roomNoEntranceAreaPortalDict();
  for (const BuildingRoomData& room : buildingFloorData.streamRooms) {
    const auto entrance =
        entrances.find(BuildingAreaExtensions::GetRoomNumberOnFloor(*room.BuildingArea));
    // With entrances 1 to 3, a room numbered 4 finds none and gets no door.
    if (entrance == entrances.end()) continue;
    doors.push_back({entrance->second, room, BuildingFloorPortalType::StreamRoomEnter});
  }
  const MasterBuildingSetting* setting = buildingSetting();
  // The way out comes last, after the stream rooms in the floor's order, and only if both the
  // setting and its portal exist.
  if (const auto* exit = setting ? Lobbies::GetExitAreaPortal(*setting) : nullptr) {
    doors.push_back({exit, buildingRoomData, BuildingFloorPortalType::EntranceExit});
  }
  return doors;
}

std::vector<BuildingDoor> BuildingRoomWithFloorData::GetBuildingFloorPortalDataListForStreamRoom()
    const {
  const MasterAreaPortal* exit = BuildingRoomDataExtensions::GetExitAreaPortal(buildingRoomData);
  // The door needs a portal to stand at and a lobby to lead to. The floor may have come without a
  // lobby, so this must be checked before it is dereferenced below.
  if (!exit || !buildingFloorData.entranceFloorRoom) return {};
  return {{exit, *buildingFloorData.entranceFloorRoom, BuildingFloorPortalType::StreamRoomExit,
           BuildingAreaExtensions::GetRoomNumberOnFloor(buildingArea())}};
}

std::vector<const MasterNpc*> BuildingRoomWithFloorData::GetNpcs() const {
  if (BuildingAreaExtensions::IsEntranceFloor(buildingArea())) {
    // A lobby without a setting falls through to the empty list; the style of a stream room is
    // looked up only for the other rooms.
    if (const auto* setting = buildingSetting()) return Lobbies::GetSignboardNpcs(*setting);
  } else if (const auto* style = BuildingAreaExtensions::GetStreamRoomSetting(buildingArea())) {
    return MasterStreamRoomSettingExtensions::GetShopNpcs(*style);
  }
  return {};
}

}  // namespace Zorvan
