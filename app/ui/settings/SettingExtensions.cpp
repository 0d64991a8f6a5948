#include "app/ui/settings/SettingExtensions.h"

#include "engine/core/AppStatic.h"

namespace Zorvan {

SettingExtensions& SettingExtensions::Current() {
  static const AppStatic<SettingExtensions> extensions;
  return *extensions;
}

}  // namespace Zorvan
