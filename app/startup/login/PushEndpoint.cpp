/*
 * Keeps the latest push token in one shared string, which Fetch has filled by callbacks and Token
 * reads at any time.
 */
#include "app/startup/login/PushEndpoint.h"

#include <memory>

#include "engine/core/AppStatic.h"
#include "engine/device/Device.h"
#include "engine/device/DeviceNotifications.h"
#include "engine/platform/Platform.h"

namespace Zorvan::PushEndpoint {

namespace {

const AppStatic<std::shared_ptr<std::string>> Known{[] { return std::make_shared<std::string>(); }};

}  // namespace

void Fetch() {
  DevicePush& push = *Platform::Current().Device().Push;
  // Each callback holds its own share of the string, so it can write whenever it comes.
  push.OnToken = [known = *Known](const std::string& token) { *known = token; };
  push.FetchToken([known = *Known](std::optional<std::string> token) {
    if (token) *known = *token;
  });
}

const std::string& Token() { return **Known; }

}  // namespace Zorvan::PushEndpoint
