#pragma once

#include "app/ui/panels/WindowPanelBase.h"

namespace Zorvan {

// Opens and closes within a frame.
class SimpleWindowPanel : public WindowPanelBase {};

}  // namespace Zorvan
