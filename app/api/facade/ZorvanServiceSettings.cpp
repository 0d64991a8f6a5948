#include "app/api/facade/ZorvanServiceSettings.h"

#include "engine/core/AppStatic.h"

namespace Zorvan {

ZorvanServiceSettings& ZorvanServiceSettings::Current() {
  static const AppStatic<ZorvanServiceSettings> settings;
  return *settings;
}

}  // namespace Zorvan
