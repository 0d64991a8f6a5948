/*
 * Sends a message with a link to the messaging app or copies both, and reports which; without a
 * link it does nothing.
 */
#include "app/core/device/LinkSharing.h"

#include "engine/device/Device.h"
#include "engine/device/DeviceBrowser.h"
#include "engine/device/DeviceSharing.h"
#include "engine/input/Input.h"
#include "engine/platform/Platform.h"

namespace Zorvan {

LinkSharing::Outcome LinkSharing::OpenLineApp(const std::string& message, const std::string& url,
                                              Escape escape) {
  if (url.empty()) return Outcome::Nothing;
  Device& device = Platform::Current().Device();
  if (device.Info.Platform == PlatformKind::Desktop || !device.Sharing->HasMessagingApp) {
    Input::Current().SetClipboard(message.empty() ? url : message + " " + url);
    return Outcome::Copied;
  }
  // Both parts are escaped on their own; the %20 between them is already an escaped space and must
  // not be escaped again.
  device.Browser->Open("line://msg/text/" + escape(message) + "%20" + escape(url));
  return Outcome::Sent;
}

}  // namespace Zorvan
