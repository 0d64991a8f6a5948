#pragma once

#include <memory>

#include "app/room/build/ILightIntensityController.h"
#include "engine/assets/Element.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

namespace Zorvan {

// Steps through the light levels of a room and shows the present one.
class LightIntensitySettingButton : public Component {
 public:
  void Init(std::shared_ptr<ILightIntensityController> controller);
  void OnClick();

 protected:
  void OnCreate() override;

 private:
  void ShowLevel();

  std::shared_ptr<ILightIntensityController> _controller;
  SubscriptionBag _levels;
  ELEMENT(Button, _button);
  ELEMENT(Image, _icon);
  ELEMENT(Text, _captionText);
};

}  // namespace Zorvan
