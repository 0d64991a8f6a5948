#include "app/room/items/InteriorController.h"

#include "app/api/ops/item/ItemDetails.h"
#include "app/masterdata/tables/RoomTables.h"
#include "app/room/data/RoomKinds.h"
#include "app/room/furniture/RoomPhotoItemController.h"
#include "engine/core/SceneObject.h"
#include "engine/physics/Collider.h"
#include "engine/render/Renderer.h"

namespace Zorvan {

void InteriorController::Initialize(std::int32_t masterItemId, std::string inventoryId,
                                    const Zorvan::MasterInterior& master, InteriorItemData data) {
  MasterItemId = masterItemId;
  ItemId = std::move(inventoryId);
  MasterInterior = &master;
  RoomItemData = std::move(data);
  SetEnableCollision(master.IsCollision &&
                     RoomPlacementType(master.PlacementType) != RoomPlacementType::Ceiling);
  if (RoomItemData.GiftedItemInfo) ShowGift();
}

void InteriorController::SetEnableCollision(bool isEnabled) {
  for (Collider* collider : Owner()->AllInChildren<Collider>()) collider->SetEnabled(isEnabled);
}

void InteriorController::SetRenderOrder(int order) {
  for (Renderer* renderer : Owner()->AllInChildren<Renderer>()) renderer->SortingOrder = order;
}

void InteriorController::ShowGift() {
  const Box<GiftedItemInfo>& gift = RoomItemData.GiftedItemInfo;
  if (!gift->PhotoUrl.empty()) {
    Owner()->GetOrAdd<RoomPhotoItemController>()->InitAsync(gift, MasterItemId).Forget();
  }
  // LATER(live): else a gift's MessageInfo goes to a FlowerStandMessageBoardMessageSetter here
}

}  // namespace Zorvan
