#pragma once

#include "app/ui/views/UIViewBase.h"

namespace Zorvan {

// A screen that the side menu opens, and that leads back there.
class SideMenuViewBase : public UIViewBase {
 public:
  Task<> BackButtonActionAsync() override;
};

}  // namespace Zorvan
