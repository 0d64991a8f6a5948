#pragma once

#include <cstdint>

namespace Zorvan {

// The numbers are those that stored content uses.
enum class Ease : std::int32_t {
  Default = 0,
  Linear = 1,
  InSine, OutSine, InOutSine,
  InQuad, OutQuad, InOutQuad,
  InCubic, OutCubic, InOutCubic,
  InQuart, OutQuart, InOutQuart,
  InQuint, OutQuint, InOutQuint,
  InExpo, OutExpo, InOutExpo,
  InCirc, OutCirc, InOutCirc,
  InElastic, OutElastic, InOutElastic,
  InBack, OutBack, InOutBack,
  InBounce, OutBounce, InOutBounce
};

// The way covered after a part of the time; it begins at 0 and ends at 1.
float Evaluate(Ease ease, float time);

}  // namespace Zorvan
