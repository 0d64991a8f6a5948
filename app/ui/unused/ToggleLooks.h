#pragma once

#include <memory>

#include "app/ui/unused/ToggleActionBase.h"
#include "engine/core/SceneObject.h"
#include "engine/graphics/Color.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

namespace Zorvan {

// Another picture for each state of a toggle, by default on its own ground.
class ToggleImageSwitcher : public ToggleActionBase {
 public:
  std::shared_ptr<const Sprite> OnImage;
  std::shared_ptr<const Sprite> OffImage;
  Ref<Image> Target;

  void OnToggleChangedAction(bool isOn) override {
    auto* image = Target ? Target.Get() : dynamic_cast<Image*>(_toggle->TargetGraphic());
    if (image) image->SetSprite(isOn ? OnImage : OffImage);
  }
};

// Another colour of any graphic.
class ToggleColorChanger : public ToggleActionBase {
 public:
  Color OnColor;
  Color OffColor;
  Ref<Graphic> Target;

  void OnToggleChangedAction(bool isOn) override {
    if (Target) Target->SetColor(isOn ? OnColor : OffColor);
  }
};

// Another colour of the toggle's label.
class ToggleTextColorChange : public ToggleActionBase {
 public:
  Color ColorOnSelect = Color::Rgb(0x784296);
  Color ColorOutSelect = Color::White();

  void OnToggleChangedAction(bool isOn) override {
    if (auto* label = GetInChildren<Text>(true)) {
      label->SetColor(isOn ? ColorOnSelect : ColorOutSelect);
    }
  }
};

}  // namespace Zorvan
