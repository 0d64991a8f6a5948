#pragma once

#include <optional>
#include <string>

#include "app/api/ops/liver/LiverListRecords.h"
#include "app/ui/lists/ScrollItemBase.h"
#include "app/world/livers/SignageLiverIcon.h"
#include "engine/ui/RawImage.h"
#include "engine/ui/Text.h"

namespace Zorvan {

struct KaraokeRoomListScrollItemData {
  std::int32_t Id = 0, AreaId = 0;
  std::string Name, AssetId;
  bool HasFriend = false, HasStreaming = false;
  std::int32_t UserCount = 0, UserLimit = 0, RoomGroupId = 0;
  // The performer that the player looks for is in there.
  std::optional<LiverListRow> Liver;

  bool IsFull() const { return UserCount >= UserLimit; }
};

// A karaoke room in the list of the front desk.
class KaraokeRoomListScrollItemObject : public ScrollItemBase<KaraokeRoomListScrollItemData> {
 protected:
  void OnCreate() override;
  void OnUpdateItemData(const Data& row) override;

 private:
  ELEMENT(RawImage, _roomImage);
  ELEMENT(Text, _roomNameText);
  ELEMENT(Text, _numberText);
  ELEMENT(SceneObject, _friendObject);
  ELEMENT(Text, _friendText);
  ELEMENT(SceneObject, _liveObject);
  ELEMENT(SceneObject, _maskObject);
  ELEMENT(Text, _fullText);
  ELEMENT(SignageLiverIcon, _liverIcon);
};

}  // namespace Zorvan
