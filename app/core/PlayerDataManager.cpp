/*
 * Keeps one controlled character and one location for the running app. Register and Unregister
 * settle which character counts while others come and go, and the setters change the two
 * observable locations as a pair. CurrentWorld is worked out from whichever location is set, while
 * questions about items and rank go on to the user's character data.
 */
#include "app/core/PlayerDataManager.h"

#include "app/api/ops/building/BuildingArea.h"
#include "app/avatar/character/CharacterBase.h"
#include "app/avatar/motion/MotionController.h"
#include "app/core/MainSystem.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterAreaController.h"
#include "app/masterdata/controllers/MasterBuildingController.h"
#include "app/media/photos/SocialShareRecorder.h"
#include "app/user/CharacterData.h"
#include "app/user/UserData.h"

namespace Zorvan {

PlayerDataManager::PlayerDataManager()
    : User(std::make_unique<UserData>()),
      SocialShareRecorder(std::make_unique<Zorvan::SocialShareRecorder>()) {}
PlayerDataManager::~PlayerDataManager() = default;

PlayerDataManager& PlayerDataManager::Current() {
  // Throws MissingObjectError while PlayerData has not been filled in, so call this only after the
  // app's startup has done so.
  return *MainSystem::Instance()->PlayerData;
}

void PlayerDataManager::Register(Ref<CharacterBase> character) {
  if (!PlayerCharacter) PlayerCharacter = character;
}

void PlayerDataManager::Unregister(Ref<CharacterBase> character) {
  // A character that was never the chosen one may leave without taking the player's character
  // away.
  if (PlayerCharacter == character) PlayerCharacter = nullptr;
}

std::int32_t PlayerDataManager::CurrentAreaId() const {
  return CurrentArea() ? CurrentArea()->Id : 0;
}

const MasterWorld* PlayerDataManager::CurrentWorld() const {
  const MasterDataManager& master = MasterDataManager::Current();
  const MasterArea* area = CurrentArea() ? &*CurrentArea() : nullptr;
  if (!area && CurrentBuildingArea()) {
    // The way to the world leads from the building's row to its entrance area and from there to
    // that area's world. A missing row on the way gives none.
    const MasterBuilding* building =
        master.Building->GetRecordById(CurrentBuildingArea()->MasterBuildingId);
    if (building) area = master.Area->GetRecordById(building->EntranceAreaId);
  }
  return area ? MasterAreaExtensions::GetWorld(*area) : nullptr;
}

void PlayerDataManager::SetCurrentArea(Box<MasterArea> area) {
  _area.Set(std::move(area));
  _buildingArea.Set(nullptr);
}

void PlayerDataManager::SetCurrentArea(Box<BuildingArea> area) {
  // The area goes first, so between the two steps neither location is set.
  _area.Set(nullptr);
  _buildingArea.Set(std::move(area));
}

void PlayerDataManager::ClearCurrentArea() {
  _area.Set(nullptr);
  _buildingArea.Set(nullptr);
}

bool PlayerDataManager::HasItem(std::int32_t masterItemId) const {
  return User->CharacterData->ItemInventory.HaveItem(masterItemId);
}

const MasterLiverRank* PlayerDataManager::LiverRank() const {
  return User->CharacterData->LiverRank();
}

std::int32_t PlayerDataManager::CurrentMotionState() const {
  // Needs a registered character, unlike CurrentAreaId, which has a value for being nowhere.
  return static_cast<std::int32_t>(PlayerCharacter->MotionController()->CurrentMotionState());
}

}  // namespace Zorvan
