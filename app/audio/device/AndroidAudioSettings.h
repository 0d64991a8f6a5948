#pragma once

#include "engine/device/Device.h"
#include "engine/platform/Platform.h"

namespace Zorvan {

// The volume of the device's media stream, under which all of the app's own volumes lie.
class AndroidAudioSettings {
 public:
  static int GetDeviceMaxVolume() { return Volume().HasSteps ? Volume().MaxStep : 1; }
  // From 0 to 1.
  static float MediaVolume() {
    return Volume().HasSteps ? static_cast<float>(Volume().Step) / GetDeviceMaxVolume() : 0;
  }
  static void SetMediaVolume(float value) {
    if (!Volume().HasSteps) return;
    Volume().Step = static_cast<int>(GetDeviceMaxVolume() * value);
    ++Volume().PanelsShown;
  }
  static bool MuteState() {
    return Volume().HasSteps ? Volume().Step == 0 : Volume().IsOutputMuted;
  }

 private:
  static DeviceVolume& Volume() { return Platform::Current().Device().Volume; }
};

}  // namespace Zorvan
