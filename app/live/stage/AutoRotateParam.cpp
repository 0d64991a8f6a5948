/*
 * Reads a turning type by its exact name and, after a comma, its angle.
 */
#include "app/live/stage/AutoRotateParam.h"

#include "engine/assets/ReadTuned.h"

namespace Zorvan {

bool ReadTuned(std::string_view text, AutoRotateParam& param) {
  using enum AutoRotateParam::RotateType;
  static constexpr std::pair<std::string_view, AutoRotateParam::RotateType> Types[] = {
      {"none", None}, {"onece", Onece}, {"loop", Loop}, {"pingPong", PingPong}};
  const std::size_t comma = text.find(',');
  for (const auto& [name, type] : Types) {
    // Without a comma, substr takes the whole text. An unknown name leaves param untouched.
    if (text.substr(0, comma) != name) continue;
    param = {0, type};
    return comma == text.npos || ReadTuned(text.substr(comma + 1), param._targetAngle);
  }
  return false;
}

}  // namespace Zorvan
