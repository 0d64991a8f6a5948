#pragma once

#include <memory>

#include "app/ui/panels/IClosable.h"
#include "app/ui/unused/UIIcon.h"
#include "engine/ui/Image.h"

namespace Zorvan {

// An icon that a tap turns on and off, with a picture for each. Being on counts as open; a tap that
// turns it off tells only OnToggled.
class UIToggleIcon : public UIIcon, public IClosable {
 public:
  std::shared_ptr<const Sprite> OnSprite;
  std::shared_ptr<const Sprite> OffSprite;

  UiEvent<bool> OnToggled;

  UIToggleIcon() { _hasFeedback = false; }

  bool IsOn() const { return _isOn; }
  bool IsCloseBlocked() const override { return false; }
  CloseResult Close() override {
    if (!_isOn) return CloseResult::Skip;
    SetOn(false);
    OnClosed.Invoke();
    OnToggled.Invoke(false);
    return CloseResult::Closed;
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
    if (auto* image = Get<Image>(); image && sprite) image->SetSprite(sprite);
  }

  bool _isOn = false;
};

}  // namespace Zorvan
