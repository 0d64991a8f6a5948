/*
 * Starts the attribution service with the app's token and later gives it the user's id.
 */
#include "app/user/AttributionTracker.h"

#include "app/api/facade/ZorvanServiceSettings.h"
#include "engine/device/Device.h"
#include "engine/device/DeviceReports.h"
#include "engine/platform/Platform.h"

namespace Zorvan {

namespace {

constexpr const char* SessionParamKeyUserID = "userId";

DeviceAttribution& Service() {
  return *Platform::Current().Device().Attribution;
}

}  // namespace

void AttributionTracker::Initialize() {
  Service().Start(ZorvanServiceSettings::Current().AttributionAppToken);
}

void AttributionTracker::SetUserId(const std::string& userId) {
  // The id set before is removed first, and the new one is in place before the event is tracked,
  // so that the event finds it there.
  Service().RemoveSessionParameter(SessionParamKeyUserID);
  Service().SetSessionParameter(SessionParamKeyUserID, userId);
  Service().Track(ZorvanServiceSettings::Current().AttributionUserIdEventToken);
}

}  // namespace Zorvan
