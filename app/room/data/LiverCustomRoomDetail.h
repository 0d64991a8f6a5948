#pragma once

#include "app/room/data/RoomDetail.h"
#include "engine/time/DateTime.h"

namespace Zorvan {

struct MasterLiverRoomCustomizeSetting;

// A room that a performer has furnished to stream from.
class LiverCustomRoomDetail final : public RoomDetail {
 public:
  int InteriorCapacity() const override;
  std::string RoomSettingsAssetPath() const override;

  const MasterLiverRoomCustomizeSetting* Setting = nullptr;
  // Also of one that has been retired, where another is shown.
  std::int32_t SettingId = 0;
  std::vector<StreamItemData> StreamItems;
  DateTime CreatedAt = DateTime::MinValue();
  DateTime UpdatedAt = DateTime::MinValue();
};

}  // namespace Zorvan
