/*
 * Ties a fixture's object to its master row and placement data; the row is null until Initialize.
 */
#pragma once

#include "app/room/data/RoomItemData.h"
#include "app/room/items/RoomItemController.h"

namespace Zorvan {

class StreamItemController : public RoomItemControllerOf<StreamItemData> {
 public:
  void Initialize(const Zorvan::MasterStreamItem& master, StreamItemData data);
  void SetRenderOrder(int order);

  const Zorvan::MasterStreamItem* MasterStreamItem = nullptr;
};

}  // namespace Zorvan
