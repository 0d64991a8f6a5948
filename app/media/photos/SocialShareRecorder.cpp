/*
 * Keeps the server time of the last share for each setting and tells whether its cooldown is over.
 */
#include "app/media/photos/SocialShareRecorder.h"

#include "app/masterdata/ServerDateTime.h"

namespace Zorvan {

bool SocialShareRecorder::CheckShareCooldown(std::int32_t shareSettingId,
                                             float cooldownSeconds) const {
  const auto last = _shareTimes.find(shareSettingId);
  // A setting without a record is ready at once; with a cooldown of 30, so is one recorded exactly
  // 30 seconds ago.
  return last == _shareTimes.end() ||
         (ServerDateTime::Now() - last->second).TotalSeconds() >= cooldownSeconds;
}

void SocialShareRecorder::Record(std::int32_t shareSettingId) {
  _shareTimes[shareSettingId] = ServerDateTime::Now();
}

}  // namespace Zorvan
