/*
 * Sets up a placed interior from its master row and its room data, and switches the colliders,
 * renderers and lights found below its object. Initialize comes first: it fills the fields, picks
 * collision and layer by placement, and then shows the gift if there is one. Gifts reach the
 * screen by two ways, a photo component and the handlers added beforehand.
 */
#include "app/room/items/InteriorController.h"

#include "app/api/ops/item/ItemDetails.h"
#include "app/core/util/ZorvanLayers.h"
#include "app/masterdata/RoomKinds.h"
#include "app/masterdata/tables/RoomTables.h"
#include "app/room/furniture/RoomPhotoItemController.h"
#include "engine/core/AppStatic.h"
#include "engine/core/SceneObject.h"
#include "engine/physics/Collider.h"
#include "engine/render/Light.h"
#include "engine/render/Renderer.h"

namespace Zorvan {

namespace {

const AppStatic<std::vector<InteriorController::GiftHandler>> GiftHandlers;

}  // namespace

// Handlers are called during Initialize, so one added later does not reach interiors that are
// already set up.
void InteriorController::AddGiftHandler(GiftHandler show) {
  GiftHandlers->push_back(std::move(show));
}

void InteriorController::Initialize(std::int32_t masterItemId, std::string inventoryId,
                                    const Zorvan::MasterInterior& master, InteriorItemData data) {
  MasterItemId = masterItemId;
  ItemId = std::move(inventoryId);
  // Only the address is kept, so the row must outlive this component.
  MasterInterior = &master;
  RoomItemData = std::move(data);
  const RoomPlacementType placement{master.PlacementType};
  // What hangs from the ceiling gets no collision, even if its row asks for it.
  SetEnableCollision(master.IsCollision && placement != RoomPlacementType::Ceiling);
  // The camera stays in front of it, as of a wall.
  if (placement == RoomPlacementType::Floor) Owner()->Layer = ZorvanLayers::RoomFloor;
  if (placement == RoomPlacementType::Wall) Owner()->Layer = ZorvanLayers::RoomWall;
  // Comes last, because the photo needs MasterItemId and the handlers are given this item with its
  // fields filled.
  if (RoomItemData.GiftedItemInfo) ShowGift();
}

void InteriorController::SetEnableCollision(bool isEnabled) {
  for (Collider* collider : Owner()->AllInChildren<Collider>()) collider->SetEnabled(isEnabled);
}

// Every renderer gets the same number, so it does not order the interior's own parts among
// themselves.
void InteriorController::SetRenderOrder(int order) {
  for (Renderer* renderer : Owner()->AllInChildren<Renderer>()) renderer->SortingOrder = order;
}

void InteriorController::SetLit(bool isLit) {
  // What shines is in the vertices, so a dark shade is a darker colour.
  constexpr Color Dark{0.45f, 0.42f, 0.5f};
  for (Light* light : Owner()->AllInChildren<Light>(true)) light->SetEnabled(isLit);
  for (Renderer* renderer : Owner()->AllInChildren<Renderer>(true)) {
    renderer->Properties().Set("_Color", isLit ? Color::White() : Dark);
  }
}

void InteriorController::ShowGift() {
  const Box<GiftedItemInfo>& gift = RoomItemData.GiftedItemInfo;
  if (!gift->PhotoUrl.empty()) {
    Owner()->GetOrAdd<RoomPhotoItemController>()->InitAsync(gift, MasterItemId).Forget();
  }
  // Each handler is called for each gift, with or without a photo, and has to tell for itself
  // whether the item concerns it.
  for (const GiftHandler& show : *GiftHandlers) show(*this, *gift);
}

}  // namespace Zorvan
