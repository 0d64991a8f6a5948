#pragma once

#include <string>

namespace Zorvan {

// Where an app finds the realtime services. Only apps with equal ids, region and version meet.
struct RealtimeSettings {
  static RealtimeSettings& Current();

  // The city that hands out tickets; its relay runs on the same host.
  std::string CityUrl;
  std::string SessionAppId;
  std::string ChatAppId;
  std::string VoiceAppId;
  std::string FixedRegion;
  std::string AppVersion;
};

}  // namespace Zorvan
