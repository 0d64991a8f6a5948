/*
 * Callers share one settings object, so a change reaches all later readers.
 */
#include "engine/render/RenderSettings.h"

#include "engine/core/AppStatic.h"

namespace Zorvan {

RenderSettings& RenderSettings::Current() {
  static AppStatic<RenderSettings> settings;
  return *settings;
}

}  // namespace Zorvan
