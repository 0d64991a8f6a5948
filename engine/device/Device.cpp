/*
 * Builds the bridges of a device around one guarded way of posting. The constructor wraps the
 * given post so that each job first checks whether the device still exists, then hands this
 * wrapper, Life and Links to the bridges that take them.
 */
#include "engine/device/Device.h"

#include "engine/device/DeviceBrowser.h"
#include "engine/device/DeviceNotifications.h"
#include "engine/device/DevicePermissions.h"
#include "engine/device/DevicePurchases.h"
#include "engine/device/DeviceReports.h"
#include "engine/device/DeviceScreen.h"
#include "engine/device/DeviceSharing.h"
#include "engine/device/DeviceAudioFocus.h"

namespace Zorvan {

Device::Device(DevicePost post) : _isAlive(std::make_shared<bool>(true)) {
  // The queue may outlive the device; what is left in it then is dropped.
  const DevicePost guarded = [post = std::move(post),
                              alive = std::weak_ptr(_isAlive)](std::function<void()> job) {
    post([alive, job = std::move(job)] {
      // Bridges post jobs that hold a plain this, which would dangle once the device is gone.
      if (!alive.expired()) job();
    });
  };
  Screen = std::make_unique<DeviceScreen>(guarded);
  Permissions = std::make_unique<DevicePermissions>(guarded);
  Links = std::make_unique<DeviceLinks>();
  // Keeps references to Life and Links, so Links has to be made first.
  Browser = std::make_unique<DeviceBrowser>(guarded, Life, *Links);
  Sharing = std::make_unique<DeviceSharing>(guarded, Life);
  Gallery = std::make_unique<DeviceGallery>(guarded);
  Push = std::make_unique<DevicePush>(guarded);
  Tray = std::make_unique<DeviceTray>(Life);
  Purchases = std::make_unique<DevicePurchases>(guarded);
  Analytics = std::make_unique<DeviceAnalytics>();
  CrashReports = std::make_unique<DeviceCrashReports>();
  AudioFocus = std::make_unique<DeviceAudioFocus>();
  Attribution = std::make_unique<DeviceAttribution>(guarded);
}

// Defined here because the header merely declares the bridge types, and unique_ptr needs them
// complete to delete them.
Device::~Device() = default;

}  // namespace Zorvan
