#pragma once

#include "engine/core/Tween.h"
#include "engine/ui/Toggle.h"

namespace Zorvan {

class Image;

// A toggle as a knob that slides in its track.
class Switch : public Toggle {
 public:
  void BuildParts() override;

 protected:
  void ShowValue() override;

 private:
  void PlaceKnob(float way);

  Ref<Image> _track;
  Ref<Image> _knob;
  float _way = 0;
  Tween _slide;
};

}  // namespace Zorvan
