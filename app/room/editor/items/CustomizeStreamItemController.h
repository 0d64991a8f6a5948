#pragma once

#include "app/room/editor/items/CustomizeRoomItemController.h"
#include "app/room/items/StreamItemController.h"

namespace Zorvan {

// A fixture of a performer's room in the editor.
class CustomizeStreamItemController final
    : public CustomizeRoomItemControllerOf<StreamItemController> {
 public:
  // On the fixture's object, and ready.
  static CustomizeStreamItemController* AddTo(const StreamItemController& item);

  std::int32_t MasterStreamItemId() const;
  RoomPlacementType PlacementType() const override;
  const StreamItemData& SaveToStreamItemData(const SceneObject& roomRoot);

 private:
  void InitializeInternal() override;
};

}  // namespace Zorvan
