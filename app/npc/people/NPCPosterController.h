#pragma once

#include <string>

#include "app/npc/people/INPCComponent.h"
#include "engine/assets/Element.h"
#include "engine/core/Task.h"
#include "engine/render/Renderer.h"

namespace Zorvan {

class BuildingFloorPortalController;
class LiveRoomPortalController;
class Texture;

// A signboard that stands where an NPC would. One beside a performer's door shows what the
// performer has hung out, and is away while there is nothing; every other one shows the picture of
// its row.
class NPCPosterController : public Component, public INPCComponent {
 public:
  void Init(const MasterNpc& masterNpc) override;
  void ChangeTextureFromHttp(std::string imagePath);

 private:
  // The door may be built later than its board.
  Task<> FindDoorAsync();
  bool TryFollowDoor();
  void Follow(LiveRoomPortalController& door);
  void Follow(const BuildingFloorPortalController& door);
  void SetShown(bool isShown);
  Task<> ChangeTextureFromRemoteAssetAsync(std::string key);
  Task<> ChangeTextureFromHttpAsync(std::string imagePath);
  void ChangeTexture(std::shared_ptr<Texture> picture);

  ELEMENT(Renderer, _meshRenderer);

  std::int32_t _masterNpcId = 0;
  std::string _httpImagePath;
};

}  // namespace Zorvan
