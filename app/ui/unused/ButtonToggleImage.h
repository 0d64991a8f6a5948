#pragma once

#include <memory>

#include "engine/core/Component.h"
#include "engine/ui/Image.h"

namespace Zorvan {

// One of two pictures on a button, in the picture's own size.
class ButtonToggleImage : public Component {
 public:
  std::shared_ptr<const Sprite> SpriteOn;
  std::shared_ptr<const Sprite> SpriteOff;

  bool IsOn() const { return _isOn; }
  void SetIsOn(bool isOn) {
    _isOn = isOn;
    auto* image = Get<Image>();
    image->SetSprite(isOn ? SpriteOn : SpriteOff);
    if (image->GetSprite()) image->SetNativeSize();
  }

 protected:
  void OnCreate() override { SetIsOn(_isOn); }

 private:
  bool _isOn = false;
};

}  // namespace Zorvan
