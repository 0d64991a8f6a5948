/*
 * Keeps what a fixture was placed from, and passes a render order on to the web display and the
 * part on its own object, where it has them.
 */
#include "app/room/items/StreamItemController.h"

#include "app/masterdata/tables/StreamRoomTables.h"
#include "app/room/items/IStreamItemPart.h"
#include "app/world/interactables/displays/InteractableWebviewDisplay.h"

namespace Zorvan {

void StreamItemController::Initialize(const Zorvan::MasterStreamItem& master, StreamItemData data) {
  // Only the address is kept, so the row must outlive this component.
  MasterStreamItem = &master;
  RoomItemData = data;
}

void StreamItemController::SetRenderOrder(int order) {
  if (auto* display = Get<InteractableWebviewDisplay>()) display->SetOutlineRenderOrder(order);
  if (auto* part = Get<IStreamItemPart>()) part->SetRenderOrder(order);
}

}  // namespace Zorvan
