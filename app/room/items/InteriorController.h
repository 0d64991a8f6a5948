#pragma once

#include <functional>
#include <string>

#include "app/room/data/RoomItemData.h"
#include "app/room/items/RoomItemController.h"

namespace Zorvan {

struct MasterInterior;

class InteriorController : public RoomItemControllerOf<InteriorItemData> {
 public:
  // Shows a gift on the interior that stands for it. Photos are shown without one.
  using GiftHandler = std::function<void(InteriorController& item, const GiftedItemInfo& gift)>;
  static void AddGiftHandler(GiftHandler show);

  void Initialize(std::int32_t masterItemId, std::string inventoryId,
                  const Zorvan::MasterInterior& master, InteriorItemData data);
  void SetEnableCollision(bool isEnabled);
  void SetRenderOrder(int order);
  // A lamp that has no switch of its own.
  void SetLit(bool isLit);

  std::int32_t MasterItemId = 0;
  std::string ItemId;
  const Zorvan::MasterInterior* MasterInterior = nullptr;

 private:
  void ShowGift();
};

}  // namespace Zorvan
