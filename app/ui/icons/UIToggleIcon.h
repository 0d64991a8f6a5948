#pragma once

#include <memory>

#include "app/ui/icons/UIIcon.h"
#include "engine/core/SceneObject.h"
#include "engine/ui/Image.h"

namespace Zorvan {

// An icon that a tap turns on and off, with a picture for each.
class UIToggleIcon : public UIIcon {
 public:
  std::shared_ptr<const Sprite> OnSprite;
  std::shared_ptr<const Sprite> OffSprite;

  UiEvent<bool> OnToggled;
  // Turned on by a tap, and turned off by Close().
  UiEvent<> OnOpened;
  UiEvent<> OnClosed;

  UIToggleIcon() { _hasFeedback = false; }

  bool IsOn() const { return _isOn; }
  // False when it was off already.
  bool Close() {
    if (!_isOn) return false;
    SetOn(false);
    OnClosed.Invoke();
    OnToggled.Invoke(false);
    return true;
  }

 protected:
  void OnCreate() override {
    SetOn(_isOn);
    OnClick.AddListener([this] {
      SetOn(!_isOn);
      OnToggled.Invoke(_isOn);
      if (_isOn) OnOpened.Invoke();
    });
  }

 private:
  void SetOn(bool isOn) {
    _isOn = isOn;
    const auto& sprite = isOn ? OnSprite : OffSprite;
    if (sprite) Get<Image>()->SetSprite(sprite);
  }

  bool _isOn = false;
};

}  // namespace Zorvan
