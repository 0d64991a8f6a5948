#pragma once

#include <memory>

#include "engine/device/DeviceInfo.h"
#include "engine/device/DeviceLife.h"
#include "engine/device/DevicePost.h"
#include "engine/device/DeviceVolume.h"

namespace Zorvan {

class DeviceAnalytics;
class DeviceAttribution;
class DeviceAudioFocus;
class DeviceBrowser;
class DeviceCrashReports;
class DeviceGallery;
class DeviceLinks;
class DevicePermissions;
class DevicePurchases;
class DevicePush;
class DeviceScreen;
class DeviceSharing;
class DeviceTray;

// The phone around the app, as one bridge per facility. These bridges play the phone themselves:
// they keep a list of what was asked of them and answer as they are told, which serves the desktop
// and the tests. A real phone puts its own subclasses in their place. Include the header of the
// bridge that you use.
struct Device {
  explicit Device(DevicePost post);
  ~Device();

  DeviceInfo Info;
  DeviceLife Life;
  DeviceVolume Volume;
  std::unique_ptr<DeviceScreen> Screen;
  std::unique_ptr<DevicePermissions> Permissions;
  std::unique_ptr<DeviceLinks> Links;
  std::unique_ptr<DeviceBrowser> Browser;
  std::unique_ptr<DeviceSharing> Sharing;
  std::unique_ptr<DeviceGallery> Gallery;
  std::unique_ptr<DevicePush> Push;
  std::unique_ptr<DeviceTray> Tray;
  std::unique_ptr<DevicePurchases> Purchases;
  std::unique_ptr<DeviceAnalytics> Analytics;
  std::unique_ptr<DeviceCrashReports> CrashReports;
  std::unique_ptr<DeviceAttribution> Attribution;
  std::unique_ptr<DeviceAudioFocus> AudioFocus;

 private:
  std::shared_ptr<bool> _isAlive;
};

}  // namespace Zorvan
