#pragma once

#include "engine/drive/AppDriver.h"
#include "engine/ui/RectTransform.h"

namespace Zorvan {

// Where the control shows, whether or not it takes the tap: as somebody taps who is impatient.
inline void BlindTap(AppDriver& app, std::string_view control) {
  app.TapAt(RectTransform::Of(app.Find(control))->WorldRect().Center());
}

}  // namespace Zorvan
