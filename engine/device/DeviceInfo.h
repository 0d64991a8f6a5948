#pragma once

#include <cstdint>
#include <string>

namespace Zorvan {

enum class PlatformKind { Android, IPhone, Desktop };

// The codes under which the language setting is stored. Other languages exist; the app only tells
// these two apart.
enum class SystemLanguage : std::int32_t { English = 10, Japanese = 22 };

// What the device says about itself; the desktop and tests set it freely.
struct DeviceInfo {
  PlatformKind Platform = PlatformKind::Android;
  // The API level of Android.
  int SdkVersion = 34;
  std::string AppVersion = "1.0.0";
  SystemLanguage Language = SystemLanguage::Japanese;
  bool IsNetworkReachable = true;
};

}  // namespace Zorvan
