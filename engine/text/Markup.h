#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/text/TextLayout.h"

namespace Zorvan {

/// How the tags around a character want it. Lengths are in pixels.
struct TextAttributes {
  float Size = 0;
  FontWeight Weight = FontWeight::Regular;
  bool Italic = false;
  bool Underline = false;
  bool StrikeThrough = false;
  std::optional<Zorvan::Color> Color;  ///< none = the text's own
  float Alpha = 1;
  std::optional<Zorvan::Color> Mark;
  float Spacing = 0;                ///< added behind each character
  std::optional<float> Monospace;   ///< the same width for each character
  float Raise = 0;                  ///< upwards
  float Rotation = 0;               ///< degrees, counter-clockwise
  float Indent = 0;                 ///< where lines begin
  float LineIndent = 0;             ///< added to it after a line break
  std::optional<float> LineHeight;  ///< from this line to the next
  std::optional<HorizontalAlignment> Alignment;

  bool operator==(const TextAttributes&) const = default;
};

/// Something that takes part in the layout.
struct MarkupItem {
  enum class Kind { Character, Break, Space, Indent, Picture };

  Kind Type = Kind::Character;
  char32_t Character = 0;
  float Amount = 0;  ///< Space: its width; Indent: the new place in the line
  std::shared_ptr<const Sprite> Picture;
  int Unit = 0;        ///< its first UTF-16 unit
  int Order = 0;       ///< how many characters, breaks and pictures stand before it
  int Attributes = 0;  ///< index
};

struct MarkupLink {
  std::string Id;
  int First = 0;  ///< UTF-16 units
  int Count = 0;
};

/// A text read with its tags, for one font size and box width.
struct Markup {
  std::vector<MarkupItem> Items;
  std::vector<TextAttributes> Attributes;  ///< the last ones hold at the text's end
  std::vector<MarkupLink> Links;
  std::vector<TextLayout::Character> Characters;  ///< without places

  static Markup Read(std::string_view text, const TextStyle& style, float size, float boxWidth);
};

}  // namespace Zorvan
