/*
 * Extends the common room controller with a performer's stream items, which take part in the
 * render order.
 */
#pragma once

#include "app/room/build/RoomController.h"
#include "app/room/data/LiverCustomRoomDetail.h"
#include "app/room/items/StreamItemController.h"

namespace Zorvan {

class LiverCustomRoomAssetController;

class LiverCustomRoomController final : public RoomController<LiverCustomRoomDetail> {
 public:
  // The shell is read during construction and no reference to it is kept.
  LiverCustomRoomController(std::shared_ptr<LiverCustomRoomDetail> roomDetail,
                            const LiverCustomRoomAssetController& shell, InteriorList interiors,
                            std::vector<Ref<StreamItemController>> streamItems,
                            std::shared_ptr<const Zorvan::RoomSettingsAsset> settings);

  // People enter at the spawn point of the room's setting.
  TransformPoint GetCharacterSpawnPoint() const override { return {}; }
  // Returns the next free number, as the base does, but counted on past the stream items.
  int UpdaterRoomItemRenderOrder() override;

  // Their order here is the order in which they are numbered.
  std::vector<Ref<StreamItemController>> StreamItems;
};

}  // namespace Zorvan
