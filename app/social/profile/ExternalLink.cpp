/*
 * Checks an address before handing it to the device's browser; one that fails the check is not
 * opened.
 */
#include "app/social/profile/ExternalLink.h"

#include "engine/device/Device.h"
#include "engine/device/DeviceBrowser.h"
#include "engine/platform/Platform.h"
#include "engine/platform/SystemBrowser.h"

namespace Zorvan {

bool ExternalLink::Open(const std::string& url) {
  if (!SystemBrowser::IsWebAddress(url)) return false;
  Platform::Current().Device().Browser->Open(url);
  return true;
}

}  // namespace Zorvan
