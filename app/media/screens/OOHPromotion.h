#pragma once

#include "app/ui/MainServices.h"
#include "engine/core/Callback.h"
#include "engine/core/Component.h"

namespace Zorvan {

// What an OOHPlayer puts on its own object to show a promotion, and takes off when that has ended.
class OOHPromotion : public Component, protected MainServices {
 public:
  // There is nothing to show.
  Callback<void(bool isShown)> OnClose;
};

}  // namespace Zorvan
