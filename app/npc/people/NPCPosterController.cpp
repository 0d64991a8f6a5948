/*
 * Puts a picture on a signboard and decides whether the board is there. Init asks the master data
 * whether a door belongs to this NPC: if not, the localized poster is loaded as an asset; if so,
 * the board is hidden and the scenes are searched until the door turns up. A live room's door is
 * then subscribed to, so the board follows its changes, while a building floor's door is read
 * once. Both kinds of picture end in ChangeTexture.
 */
#include "app/npc/people/NPCPosterController.h"

#include <algorithm>

#include "app/assets/NetworkUtils.h"
#include "app/avatar/assembly/LoadFor.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterBuildingSettingController.h"
#include "app/masterdata/controllers/MasterLiveRoomController.h"
#include "app/masterdata/controllers/MasterNpcController.h"
#include "app/npc/people/NPCController.h"
#include "app/world/portals/building/BuildingFloorPortalController.h"
#include "app/world/portals/liveroom/LiveRoomPortalController.h"
#include "engine/core/SceneManager.h"
#include "engine/core/Wait.h"
#include "engine/render/Material.h"

namespace Zorvan {

namespace {

constexpr double SecondsBetweenLooks = 5;

bool HasDoor(std::int32_t npcId) {
  const MasterDataManager& master = MasterDataManager::Current();
  if (master.LiveRoom->Data().Where(&MasterLiveRoom::NpcId, npcId).Any()) return true;
  return master.BuildingSetting->Data()
      .Where([npcId](const MasterBuildingSetting* lobby) {
        // A named local, so that the found iterator and end() belong to the same list.
        const auto boards = lobby->SignboardNpcIds();
        return std::ranges::find(boards, npcId) != boards.end();
      })
      .Any();
}

}  // namespace

void NPCPosterController::Init(const MasterNpc& masterNpc) {
  _masterNpcId = masterNpc.Id;
  if (HasDoor(_masterNpcId)) {
    FindDoorAsync().Forget();
  } else {
    ChangeTextureFromRemoteAssetAsync(MasterNpcExtensions::LocalizedPosterAssetId(masterNpc))
        .Forget();
  }
}

// The first look comes at once, the others 5 seconds apart: a door that is ready after 7 seconds
// is found at about 10.
Task<> NPCPosterController::FindDoorAsync() {
  SetShown(false);
  while (!TryFollowDoor()) co_await Delay(SecondsBetweenLooks, LifeToken(), TimeKind::Real);
}

bool NPCPosterController::TryFollowDoor() {
  for (auto* door : App::Current().Scenes().FindAll<LiveRoomPortalController>(true)) {
    // A door without Data cannot be matched yet; it is passed over and tried again at the next
    // look.
    if (!door->Data || door->TargetNpcId() != _masterNpcId) continue;
    Follow(*door);
    return true;
  }
  for (auto* door : App::Current().Scenes().FindAll<BuildingFloorPortalController>(true)) {
    if (!door->Data || door->Data->targetPosterNpcId != _masterNpcId) continue;
    Follow(*door);
    return true;
  }
  return false;
}

void NPCPosterController::Follow(LiveRoomPortalController& door) {
  door.Data->PosterImageUrl.Subscribe(this, [this](const std::string& path) {
    SetShown(!path.empty());
    if (!path.empty()) ChangeTextureFromHttp(path);
  });
}

void NPCPosterController::Follow(const BuildingFloorPortalController& door) {
  const BuildingRoomData& room = door.Data->buildingRoom;
  SetShown(room.IsEnableSignboard);
  if (room.IsEnableSignboard) ChangeTextureFromHttp(room.SignboardImagePath);
}

void NPCPosterController::SetShown(bool isShown) {
  // The whole NPC is switched, not just the board.
  if (auto* npc = GetInParents<NPCController>()) npc->SetActive(isShown);
}

void NPCPosterController::ChangeTextureFromHttp(std::string imagePath) {
  // When a performer's path goes from A to empty and back to A, nothing is loaded again: Follow
  // only hides the board for the empty one, so A is still the path kept here.
  if (_httpImagePath == imagePath) return;
  _httpImagePath = imagePath;
  ChangeTextureFromHttpAsync(std::move(imagePath)).Forget();
}

Task<> NPCPosterController::ChangeTextureFromHttpAsync(std::string imagePath) {
  const auto picture = co_await NetworkUtils::DownloadTexture2DAsync(imagePath, LifeToken());
  // Another one may have been hung out meanwhile.
  if (imagePath == _httpImagePath) ChangeTexture(picture);
}

Task<> NPCPosterController::ChangeTextureFromRemoteAssetAsync(std::string key) {
  // Without a key the board keeps the picture of its material.
  if (key.empty()) co_return;
  ChangeTexture(co_await LoadForAsync<Texture>(Owner(), key, LifeToken()));
}

void NPCPosterController::ChangeTexture(std::shared_ptr<Texture> picture) {
  const std::shared_ptr<Material>& board = _meshRenderer->OwnMaterial();
  board->SetTexture("_BaseMap", picture);
  // Set along with the base map, or the glow would still show the former picture.
  board->SetTexture("_EmissionMap", picture);
}

}  // namespace Zorvan
