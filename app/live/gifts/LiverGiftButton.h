#pragma once

#include "app/ui/MainServices.h"
#include "app/ui/global/RoundControl.h"
#include "engine/core/Stream.h"

namespace Zorvan {

// Opens what a performer was given; it counts what is new. Nobody else sees it.
class LiverGiftButton : public RoundControl, protected MainServices {
 public:
  void Activate(SceneMainBase* sceneBase) override;
  void Deactivate() override;
  Task<> OnClickInternal() override;

 protected:
  void OnCreate() override;

 private:
  void UpdateBadge();

  SubscriptionBag _inventory;
};

}  // namespace Zorvan
