#pragma once

#include <array>
#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace Zorvan {

/// A glyph as pixels, placed from its origin on the baseline, y down.
struct GlyphBitmap {
  int Left = 0;
  int Top = 0;
  int Width = 0;
  int Height = 0;
  std::vector<std::uint8_t> Coverage;  ///< one byte a pixel, or
  std::vector<std::uint32_t> Colors;   ///< premultiplied 0xAARRGGBB for colour fonts
};

/// A glyph of a shaped text, measured for font size 1, y down.
struct ShapedGlyph {
  std::uint32_t Id = 0;
  std::uint32_t Byte = 0;  ///< where the characters that it draws begin
  float Advance = 0;
  float X = 0;
  float Y = 0;
};

struct ShapedText {
  std::vector<ShapedGlyph> Glyphs;  ///< from left to right
  bool IsRightToLeft = false;
};

/// One font file in one weight: shapes texts and rasterises glyphs, and remembers both.
/// Usable from any thread.
class FontFace {
 public:
  /// What the file does not offer by itself.
  struct Imitation {
    float Embolden = 0;  ///< added to the stems, as a part of the font size
    float Slant = 0;
    float Scale = 1;
  };

  FontFace(const std::string& file, int index, const Imitation& imitation);
  ~FontFace();

  bool Has(char32_t character) const;
  bool IsColored() const;
  std::shared_ptr<const ShapedText> Shape(std::string_view text) const;
  /// How far the glyph's drawing reaches above and below the baseline, for font size 1, y down.
  std::array<float, 2> InkHeight(std::uint32_t glyph) const;

  /// `matrix` takes a glyph of size 1 to pixels: (x, y) → (m0 x + m1 y, m2 x + m3 y), y down.
  /// `fraction` is the origin's place between two pixels, from 0 to 1. Colour glyphs stay upright.
  std::shared_ptr<const GlyphBitmap> Rasterize(std::uint32_t glyph,
                                               const std::array<float, 4>& matrix,
                                               float fraction) const;

 private:
  struct Handles;
  struct Caches;
  Imitation _imitation;
  std::unique_ptr<Handles> _handles;
  std::unique_ptr<Caches> _caches;
};

}  // namespace Zorvan
