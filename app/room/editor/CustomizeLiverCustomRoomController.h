#pragma once

#include "app/room/build/LiverCustomRoomBuilder.h"
#include "app/room/data/LiverCustomRoomDataManager.h"
#include "app/room/editor/CustomizeRoomControllerOf.h"

namespace Zorvan {

class CustomizeStreamItemController;

// Edits a performer's room, whose fixtures count with its interiors.
class CustomizeLiverCustomRoomController final
    : public CustomizeRoomControllerOf<LiverCustomRoomDataManager, LiverCustomRoomBuilder> {
 public:
  Zorvan::RoomType RoomType() const override { return Zorvan::RoomType::LiverCustomRoom; }
  InteriorDataValidator GetInteriorDataValidator() const override {
    return LiverCustomRoomInteriorDataValidator;
  }

  std::vector<Item> CustomizeRoomItems() const override;
  bool IsUsingStreamItem(std::int32_t masterStreamItemId) const;
  // Without a free spot it stays far out of sight.
  Task<> AddNewStreamItemAsync(const MasterStreamItem* master, CancelToken token = {});
  void RemoveItem(Item item) override;
  void Reset() override;

 private:
  using Fixture = Ref<CustomizeStreamItemController>;

  Task<std::shared_ptr<RoomControllerBase>> BuildNewRoomAsync(CancelToken token) override;
  std::string CameraAddress() const override;
  void UpdateRoomDetail() override;
  Task<> ReleaseCurrentRoomAssetAsync(CancelToken token) override;
  LiverCustomRoomController& Room() const;
  void ForgetUnbuilt(std::int32_t masterStreamItemId);

  std::vector<Fixture> _streamItemControllers;
  // Which can't be made now. They keep their places.
  std::vector<StreamItemData> _unbuiltFixtures;
};

}  // namespace Zorvan
