#pragma once

#include "app/ui/gestures/UIButton.h"
#include "engine/assets/Element.h"
#include "engine/core/Stream.h"
#include "engine/graphics/Color.h"
#include "engine/ui/Text.h"
#include "engine/ui/Widget.h"

namespace Zorvan {

// A whole number between two buttons: a tap changes it by a little, holding by more and more.
//   ELEMENT(LongPressableParamController, _countStepper);
//   _countStepper->Init(1, 1, 99);
class LongPressableParamController : public Widget {
 public:
  int ChangeIntervalShort = 1;
  int ChangeIntervalLong = 10;

  void Init(int value, int min, int max);

  int CurrentValue() const { return _value; }
  void SetCurrentValue(int value);
  void SetValueWithoutNotify(int value);
  ObservableValue<int>& CurrentValueObservable() { return _published; }

  void SetInteractable(bool interactable);
  void ForceDisableButton();
  void SetActiveTextColor(const Color& color, bool isShownNow = true);
  // Of both buttons; the value between them goes with it.
  void SetButtonSize(float size);

  // One step; never beyond the bounds.
  void UpdateCurrentValue(bool isPlus, bool isLongPress);

  void BuildParts() override;

 protected:
  void OnCreate() override;

 private:
  void Prepare(UIButton* button, bool isPlus);
  void UpdateValueText();
  void FitParts();

  int _value = 0;
  int _min = 0;
  int _max = 0;
  // 0: the theme's.
  float _buttonSize = 0;
  Color _activeTextColor = Color::Rgb(0x784296);
  Color _inactiveTextColor = Color::Rgb(0x8D8C8D);
  ObservableValue<int> _published;

  ELEMENT(UIButton, _minusButton);
  ELEMENT(Text, _valueText);
  ELEMENT(UIButton, _plusButton);
};

}  // namespace Zorvan
