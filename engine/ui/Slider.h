#pragma once

#include "engine/ui/IPointerCancelHandler.h"
#include "engine/ui/Selectable.h"
#include "engine/ui/SliderDirection.h"
#include "engine/ui/UiEvent.h"

namespace Zorvan {

class Slider : public Selectable,
               public IBeginDragHandler,
               public IDragHandler,
               public IEndDragHandler,
               public IPointerCancelHandler,
               public ITypingHandler {
 public:
  UiEvent<float> OnValueChanged;
  // The user takes hold of it and lets go.
  UiEvent<> OnDragStarted;
  UiEvent<> OnDragEnded;
  // In the user's hand. One that is taken away there ends without the event.
  bool IsDragging() const { return _isDragging; }

  float Value() const { return _value; }
  float Min() const { return _min; }
  float Max() const { return _max; }
  // Keeps the value between the new ends.
  void SetRange(float min, float max, bool wholeNumbers = false);
  void SetValue(float value) { Set(value, true); }
  void SetValueWithoutNotify(float value) { Set(value, false); }
  // From 0 to 1.
  float NormalizedValue() const;
  void SetNormalizedValue(float value) { SetValue(_min + (_max - _min) * value); }

  SliderDirection Direction = SliderDirection::LeftToRight;
  // Stretched by their anchors within their parents; each may be missing.
  void SetFill(RectTransform* fill);
  void SetHandle(RectTransform* handle);

  void OnPointerDown(PointerEvent& event) override;
  void OnBeginDrag(PointerEvent& event) override;
  void OnDrag(PointerEvent& event) override;
  void OnEndDrag(PointerEvent& event) override { LetGo(); }
  void OnPointerCanceled(PointerEvent& event) override { _isDragging = false; }
  // The arrow keys move it by a step: a whole number, or a twentieth of the way.
  void OnTyping(const std::vector<TypingEvent>& typing) override;
  void BuildParts() override;

 private:
  void Set(float value, bool notify);
  void ShowValue();
  void Follow(Vector2 screenPoint);
  void TakeHold();
  void LetGo();

  float _min = 0;
  float _max = 1;
  float _value = 0;
  bool _wholeNumbers = false;
  bool _isDragging = false;
  Ref<RectTransform> _fill;
  Ref<RectTransform> _handle;
};

}  // namespace Zorvan
