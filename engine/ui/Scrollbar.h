#pragma once

#include "engine/ui/Selectable.h"
#include "engine/ui/SliderDirection.h"
#include "engine/ui/UiEvent.h"

namespace Zorvan {

class Scrollbar : public Selectable, public IDragHandler {
 public:
  UiEvent<float> OnValueChanged;

  // Both from 0 to 1.
  float Value() const { return _value; }
  void SetValue(float value) { Set(value, true); }
  void SetValueWithoutNotify(float value) { Set(value, false); }
  // The handle's part of the bar.
  float Size() const { return _size; }
  void SetSize(float size);

  SliderDirection Direction = SliderDirection::BottomToTop;
  RectTransform* Handle() const { return _handle; }
  void SetHandle(RectTransform* handle);

  void OnPointerDown(PointerEvent& event) override;
  void OnDrag(PointerEvent& event) override;
  void BuildParts() override;

 private:
  void Set(float value, bool notify);
  void ShowValue();
  float ValueAt(Vector2 screenPoint) const;

  float _value = 0;
  float _size = 0.2f;
  float _hold = 0;  // how far from its middle the handle was taken
  Ref<RectTransform> _handle;
};

}  // namespace Zorvan
