#pragma once

#include <string>

#include "app/room/data/RoomItemData.h"
#include "app/room/items/RoomItemController.h"

namespace Zorvan {

struct MasterInterior;

class InteriorController : public RoomItemControllerOf<InteriorItemData> {
 public:
  void Initialize(std::int32_t masterItemId, std::string inventoryId,
                  const Zorvan::MasterInterior& master, InteriorItemData data);
  void SetEnableCollision(bool isEnabled);
  void SetRenderOrder(int order);

  std::int32_t MasterItemId = 0;
  std::string ItemId;
  const Zorvan::MasterInterior* MasterInterior = nullptr;

 private:
  void ShowGift();
};

}  // namespace Zorvan
