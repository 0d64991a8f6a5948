/*
 * Spreads colours evenly over 0 to 1, blends between neighbouring keys and reads such a list from
 * text.
 */
#include "engine/render/Gradient.h"

#include "engine/assets/ReadTuned.h"
#include "engine/math/Math.h"

namespace Zorvan {

Gradient Gradient::Even(const std::vector<Color>& colors) {
  Gradient gradient;
  for (const Color& color : colors) {
    // Three colours lie at 0, 0.5 and 1; a single one is divided by 1 and lies at 0.
    const float steps = static_cast<float>(colors.size() > 1 ? colors.size() - 1 : 1);
    gradient.Keys.push_back({static_cast<float>(gradient.Keys.size()) / steps, color});
  }
  return gradient;
}

Color Gradient::Evaluate(float time) const {
  if (Keys.empty()) return Color::White();
  for (std::size_t i = 1; i < Keys.size(); ++i) {
    if (time > Keys[i].Time) continue;
    return Color::Lerp(Keys[i - 1].Color, Keys[i].Color,
                       Math::InverseLerp(Keys[i - 1].Time, Keys[i].Time, time));
  }
  return Keys.back().Color;
}

bool ReadTuned(std::string_view text, Gradient& value) {
  std::vector<Color> colors;
  // One semicolon anywhere makes it the separator, which leaves commas free for use within a
  // colour.
  for (const std::string_view item : SplitTuned(text, text.find(';') == text.npos ? ',' : ';')) {
    if (!ReadTuned(item, colors.emplace_back())) return false;
  }
  value = Gradient::Even(colors);
  return true;
}

}  // namespace Zorvan
