#pragma once

#include <cstdint>
#include <functional>
#include <string>
#include <vector>

#include "engine/record/Box.h"
#include "engine/time/DateTime.h"

namespace Zorvan {

struct ItemDetails;

// Tells the player, in the app, that the music of an item they own has run out.
struct EquipSoundNotice {
  double DelaySeconds = 0;
  std::string Title;
  std::string Message;
  std::string ItemId;
  std::int32_t EquipSoundsId = 0;
};

// Makes these notices for newly acquired items.
struct EquipSoundNotices {
  std::function<void(const std::vector<EquipSoundNotice>&)> Schedule;

  static EquipSoundNotices& Current();
  void Announce(const std::vector<Box<ItemDetails>>& newItems, DateTime now) const;
};

}  // namespace Zorvan
