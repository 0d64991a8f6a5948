/*
 * Moves an address onto the app's own static host by keeping only its path, and holds the settings
 * that Current hands out.
 */
#include "app/api/facade/ZorvanServiceSettings.h"

#include "engine/core/AppStatic.h"
#include "engine/http/Url.h"

namespace Zorvan {

std::string ZorvanServiceSettings::InOwnCity(const std::string& address) const {
  const std::string path = Url::Parse(address).Path;
  return path.starts_with('/') ? S3Url + path : "";
}

ZorvanServiceSettings& ZorvanServiceSettings::Current() {
  static const AppStatic<ZorvanServiceSettings> settings;
  return *settings;
}

}  // namespace Zorvan
