#pragma once

#include <string_view>

namespace Zorvan {

// How a beam turns around one axis.
struct AutoRotateParam {
  enum class RotateType { None, Onece, Loop, PingPong };

  bool operator==(const AutoRotateParam&) const = default;

  // Degrees.
  float _targetAngle = 0;
  RotateType _type = RotateType::None;
};

// "pingPong,45" or only "none".
bool ReadTuned(std::string_view text, AutoRotateParam& param);

}  // namespace Zorvan
