/*
 * Takes root, floor, wall and door from the shell of a performer's room, and numbers its stream
 * items after the wall interiors.
 */
#include "app/room/build/LiverCustomRoomController.h"

#include "app/room/shell/LiverCustomRoomAssetController.h"

namespace Zorvan {

LiverCustomRoomController::LiverCustomRoomController(
    std::shared_ptr<LiverCustomRoomDetail> roomDetail, const LiverCustomRoomAssetController& shell,
    InteriorList interiors, std::vector<Ref<StreamItemController>> streamItems,
    std::shared_ptr<const Zorvan::RoomSettingsAsset> settings)
    : RoomController(std::move(roomDetail), shell.Root(), shell.Floor(), shell.Wall(),
                     std::move(interiors), std::move(settings)),
      StreamItems(std::move(streamItems)) {
  Doors.push_back(shell.Door());
  // Called here because StreamItems is filled only after the base is constructed.
  UpdaterRoomItemRenderOrder();
}

int LiverCustomRoomController::UpdaterRoomItemRenderOrder() {
  // The base returns the first free number. After three wall interiors that is 4, so two stream
  // items get 4 and 5, and 6 is returned.
  int order = RoomController::UpdaterRoomItemRenderOrder();
  for (const auto& item : StreamItems) {
    if (item) item->SetRenderOrder(order++);
  }
  return order;
}

}  // namespace Zorvan
