#pragma once

#include <functional>
#include <limits>
#include <memory>
#include <string_view>

#include "engine/text/Font.h"

namespace Zorvan {

class Sprite;

enum class HorizontalAlignment { Left, Center, Right, Justified };

/// Geometry centres what is drawn; Middle centres the lines with their full height.
enum class VerticalAlignment { Top, Middle, Bottom, Geometry };

enum class TextOverflow {
  Overflow,  ///< lines and words that do not fit stick out of the box
  Ellipsis,  ///< the text ends with "…" where the box ends
  Truncate   ///< the text just ends there
};

/// How a text is laid out. Its colour is given when it is drawn.
struct TextStyle {
  static constexpr int All = std::numeric_limits<int>::max();

  std::shared_ptr<const Zorvan::Font> Font;  ///< none = Font::Default()
  float Size = 36;
  FontWeight Weight = FontWeight::Regular;
  bool Italic = false;
  bool Underline = false;

  HorizontalAlignment Horizontal = HorizontalAlignment::Left;
  VerticalAlignment Vertical = VerticalAlignment::Top;
  bool Wrap = true;
  TextOverflow Overflow = TextOverflow::Overflow;
  int MaxLines = All;

  /// Added between characters and between lines, in hundredths of the font size.
  float CharacterSpacing = 0;
  float LineSpacing = 0;

  /// Takes the largest size from MinSize to MaxSize at which the text fits the box.
  bool AutoSize = false;
  float MinSize = 10;
  float MaxSize = 0;  ///< 0 = Size, so that the text only shrinks

  /// False shows tags as they are written, as in an input field.
  bool RichText = true;
  /// Finds the picture for <sprite=…>, by the name or the single character given there.
  std::function<std::shared_ptr<const Sprite>(std::string_view name)> Sprites;
};

}  // namespace Zorvan
