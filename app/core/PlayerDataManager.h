#pragma once

#include <cstdint>

#include "app/core/Owned.h"
#include "engine/core/Stream.h"
#include "engine/record/Box.h"

namespace Zorvan {

class CharacterBase;
class SocialShareRecorder;
class UserData;
struct BuildingArea;
struct MasterArea;
struct MasterLiverRank;
struct MasterWorld;

// Who plays on this device, and where they are.
class PlayerDataManager {
 public:
  PlayerDataManager();
  ~PlayerDataManager();

  // The one of the running app.
  static PlayerDataManager& Current();

  // The signed-in user, with the selected character and its inventories.
  Owned<UserData> User;
  Owned<Zorvan::SocialShareRecorder> SocialShareRecorder;

  // The character that the player controls in the current scene: the first living one that
  // registers, until it leaves or is destroyed.
  Ref<CharacterBase> PlayerCharacter;
  void Register(Ref<CharacterBase> character);
  void Unregister(Ref<CharacterBase> character);

  // The player is in a city area or in a room of a building, never in both.
  const Box<MasterArea>& CurrentArea() const { return _area.Value(); }
  // 0 outside the city areas.
  std::int32_t CurrentAreaId() const;
  const Box<BuildingArea>& CurrentBuildingArea() const { return _buildingArea.Value(); }
  // The world that the area or the building stands in; none outside all worlds.
  const MasterWorld* CurrentWorld() const;
  void SetCurrentArea(Box<MasterArea> area);
  void SetCurrentArea(Box<BuildingArea> area);
  void ClearCurrentArea();
  ObservableValue<Box<MasterArea>>& CurrentAreaObservable() { return _area; }
  ObservableValue<Box<BuildingArea>>& CurrentBuildingAreaObservable() { return _buildingArea; }

  // What rows of the master data depend on.
  bool HasItem(std::int32_t masterItemId) const;
  // As a performer; none for everybody else.
  const MasterLiverRank* LiverRank() const;
  // The MotionState of the player's character.
  std::int32_t CurrentMotionState() const;

 private:
  ObservableValue<Box<MasterArea>> _area;
  ObservableValue<Box<BuildingArea>> _buildingArea;
};

}  // namespace Zorvan
