/*
 * Hands out the settings from an AppStatic that the first call sets up.
 */
#include "engine/realtime/RealtimeSettings.h"

#include "engine/core/AppStatic.h"

namespace Zorvan {

RealtimeSettings& RealtimeSettings::Current() {
  static AppStatic<RealtimeSettings> settings;
  return *settings;
}

}  // namespace Zorvan
