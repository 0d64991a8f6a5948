#include "app/core/PlayerDataManager.h"

#include "app/api/ops/building/BuildingArea.h"
#include "app/masterdata/tables/AreaTables.h"

namespace Zorvan {

PlayerDataManager::PlayerDataManager() = default;
PlayerDataManager::~PlayerDataManager() = default;

void PlayerDataManager::Register(Ref<CharacterBase> character) {
  if (!PlayerCharacter) PlayerCharacter = character;
}

void PlayerDataManager::Unregister(Ref<CharacterBase> character) {
  if (PlayerCharacter == character) PlayerCharacter = nullptr;
}

std::int32_t PlayerDataManager::CurrentAreaId() const {
  return CurrentArea() ? CurrentArea()->Id : 0;
}

void PlayerDataManager::SetCurrentArea(Box<MasterArea> area) {
  _area.Set(std::move(area));
  _buildingArea.Set(nullptr);
}

void PlayerDataManager::SetCurrentArea(Box<BuildingArea> area) {
  _area.Set(nullptr);
  _buildingArea.Set(std::move(area));
}

void PlayerDataManager::ClearCurrentArea() {
  _area.Set(nullptr);
  _buildingArea.Set(nullptr);
}

}  // namespace Zorvan
