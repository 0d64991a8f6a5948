#pragma once

#include <cstdint>
#include <map>

#include "engine/time/DateTime.h"

namespace Zorvan {

// When the user last shared what, by the server's clock and for this run of the app. A share
// setting may be offered again after its cooldown:
//   if (recorder.CheckShareCooldown(setting.Id, 60)) { …; recorder.Record(setting.Id); }
class SocialShareRecorder {
 public:
  bool CheckShareCooldown(std::int32_t shareSettingId, float cooldownSeconds) const;
  void Record(std::int32_t shareSettingId);

 private:
  std::map<std::int32_t, DateTime> _shareTimes;
};

}  // namespace Zorvan
