#pragma once

#include "app/room/data/RoomDetail.h"

namespace Zorvan {

struct MasterRoomCategory;

// A user's own room, or a saved layout of it.
class CharacterRoomDetail final : public RoomDetail {
 public:
  int InteriorCapacity() const override;
  std::string RoomSettingsAssetPath() const override;

  const Zorvan::MasterRoomCategory* MasterRoomCategory = nullptr;
  // Also of one that has been retired, where another is shown.
  std::int32_t CategoryId = 0;
  // The server lists furniture that the user no longer owns.
  bool HasLostItems = false;
};

}  // namespace Zorvan
