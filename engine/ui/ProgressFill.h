#pragma once

#include "engine/ui/Widget.h"

namespace Zorvan {

// A bar that fills from left to right.
class ProgressFill : public Widget {
 public:
  float Value() const { return _value; }
  // From 0 to 1.
  void SetValue(float value);
  RectTransform* Fill() const;
  void SetFill(RectTransform* fill);
  void BuildParts() override;

 private:
  void ShowValue();

  float _value = 0;
  Ref<RectTransform> _fill;
};

}  // namespace Zorvan
