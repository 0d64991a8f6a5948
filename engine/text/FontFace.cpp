/*
 * Turns one font file into glyph placements and pixels: HarfBuzz shapes and measures, FreeType
 * draws. Handles owns the objects of both libraries and Caches the finished results; the one mutex
 * in Caches guards both maps and the use of FreeType. Has, IsColored and InkHeight take no lock,
 * because they only read what the constructor of Handles has set up. Rasterize rounds its input to
 * a GlyphKey and, if that is not known yet, draws from the rounded key, either a shrunk colour
 * bitmap or an outline. Results are shared pointers, so emptying a cache leaves alive what callers
 * still hold.
 */
#include "engine/text/FontFace.h"

#include <ft2build.h>
#include FT_FREETYPE_H
#include FT_OUTLINE_H
#include <hb.h>

#include <mutex>

namespace Zorvan {

namespace {

// Shaping gives whole numbers; this many make the font size.
constexpr int ShapingScale = 1 << 16;
// At this count Shape empties the whole map instead of choosing what to drop.
constexpr std::size_t MaxShapedTexts = 8192;
constexpr std::size_t MaxGlyphBytes = 32 << 20;
// Sizes are rasterised in steps of a quarter pixel, positions in four phases: no eye sees less, and
// a text that grows in an animation finds most of its glyphs ready.
constexpr float Steps = 4;

// With is_transparent here and std::equal_to<> in the map, a string_view can be looked up without
// building a string first.
struct TextHash {
  using is_transparent = void;
  std::size_t operator()(std::string_view text) const {
    return std::hash<std::string_view>()(text);
  }
};

// Holds rounded values, not the caller's floats, so that nearly equal requests meet in one entry.
// Matrix and Phase both count in quarters of a pixel: a size of 17.1 becomes 68, which is drawn as
// 17.
struct GlyphKey {
  std::uint32_t Glyph;
  std::array<std::int16_t, 4> Matrix;
  std::int16_t Phase;

  bool operator==(const GlyphKey&) const = default;
};

struct GlyphHash {
  std::size_t operator()(const GlyphKey& key) const {
    // Times four leaves room for the phases 0 to 3 of each glyph, so that they start from
    // different numbers.
    std::uint64_t hash = key.Glyph * 4u + std::uint64_t(key.Phase);
    // The cast to 16 bits keeps a negative value from filling the upper bits with ones.
    for (const auto value : key.Matrix) hash = (hash ^ std::uint16_t(value)) * 0x9E3779B97F4A7C15u;
    return hash ^ hash >> 29;
  }
};

/// Averages premultiplied pixels over the area that each target pixel covers.
std::vector<std::uint32_t> Shrink(const FT_Bitmap& from, int width, int height) {
  std::vector<std::uint32_t> pixels(std::size_t(width) * height);
  const float stepX = float(from.width) / width, stepY = float(from.rows) / height;
  for (int y = 0; y < height; ++y) {
    for (int x = 0; x < width; ++x) {
      // From 10 pixels to 4 the step is 2.5, so target pixel 1 covers 2.5 to 5: half of source
      // pixel 2 and all of 3 and 4.
      const float left = x * stepX, right = left + stepX, top = y * stepY, bottom = top + stepY;
      float sums[4] = {}, total = 0;
      // The bound by the source's rows, like the one by its width below, matters when rounding
      // puts the far edge slightly beyond the bitmap.
      for (int sy = int(top); sy < std::min(int(std::ceil(bottom)), int(from.rows)); ++sy) {
        const float high = std::min(bottom, sy + 1.f) - std::max(top, float(sy));
        const auto* row = from.buffer + std::ptrdiff_t(sy) * from.pitch;
        for (int sx = int(left); sx < std::min(int(std::ceil(right)), int(from.width)); ++sx) {
          const float weight = high * (std::min(right, sx + 1.f) - std::max(left, float(sx)));
          for (int c = 0; c < 4; ++c) sums[c] += weight * row[sx * 4 + c];
          total += weight;
        }
      }
      std::uint32_t pixel = 0;
      // FreeType stores the bytes as B, G, R, A. Starting with the last one puts alpha on top and
      // gives 0xAARRGGBB.
      for (int c = 3; c >= 0; --c) pixel = pixel << 8 | std::uint32_t(sums[c] / total + 0.5f);
      pixels[std::size_t(y) * width + x] = pixel;
    }
  }
  return pixels;
}

}  // namespace

struct FontFace::Handles {
  std::string File;
  int Index = 0;
  hb_font_t* Shaper = nullptr;
  FT_Library Library = nullptr;
  FT_Face Face = nullptr;  // opened when the first glyph is drawn
  bool IsColored = false;

  Handles(const std::string& file, int index) : File(file), Index(index) {
    auto* blob = hb_blob_create_from_file(file.c_str());
    auto* face = hb_face_create(blob, unsigned(index));
    // These tables hold colour bitmaps. A font without them gives an empty blob, so its length
    // tells whether there are any.
    for (const auto table : {HB_TAG('C', 'B', 'D', 'T'), HB_TAG('s', 'b', 'i', 'x')}) {
      auto* bitmaps = hb_face_reference_table(face, table);
      IsColored |= hb_blob_get_length(bitmaps) > 0;
      hb_blob_destroy(bitmaps);
    }
    Shaper = hb_font_create(face);
    hb_font_set_scale(Shaper, ShapingScale, ShapingScale);
    // Threads may share a HarfBuzz font once it is immutable; Has and InkHeight rely on that.
    hb_font_make_immutable(Shaper);
    // The font keeps its face and the face its blob, so only our own references go here.
    hb_face_destroy(face);
    hb_blob_destroy(blob);
  }
  ~Handles() {
    hb_font_destroy(Shaper);
    // This also frees the face that was opened from the library.
    if (Library) FT_Done_FreeType(Library);
  }

  // Call it with Caches::Lock held. Library is set before the file is opened, so a file that fails
  // is not tried again: later calls return the null Face.
  FT_Face Open() {
    if (!Library) {
      if (FT_Init_FreeType(&Library)) return nullptr;
      if (FT_New_Face(Library, File.c_str(), Index, &Face)) Face = nullptr;
      // Bitmap fonts have fixed sizes instead of free scaling; RasterizeColors counts on this
      // first one being selected.
      if (Face && IsColored) FT_Select_Size(Face, 0);
    }
    return Face;
  }
};

struct FontFace::Caches {
  std::mutex Lock;
  std::unordered_map<std::string, std::shared_ptr<const ShapedText>, TextHash, std::equal_to<>>
      Texts;
  std::unordered_map<GlyphKey, std::shared_ptr<const GlyphBitmap>, GlyphHash> Glyphs;
  // An estimate of what Glyphs holds; it must go back to 0 whenever the map is cleared.
  std::size_t GlyphBytes = 0;
};

FontFace::FontFace(const std::string& file, int index, const Imitation& imitation)
    : _imitation(imitation),
      _handles(std::make_unique<Handles>(file, index)),
      _caches(std::make_unique<Caches>()) {}

FontFace::~FontFace() = default;

bool FontFace::Has(char32_t character) const {
  hb_codepoint_t glyph;
  return hb_font_get_nominal_glyph(_handles->Shaper, character, &glyph);
}

bool FontFace::IsColored() const {
  return _handles->IsColored;
}

std::shared_ptr<const ShapedText> FontFace::Shape(std::string_view text) const {
  // Held while shaping too, so a second thread that wants the same text waits and then finds it.
  const std::lock_guard lock(_caches->Lock);
  auto& texts = _caches->Texts;
  if (const auto known = texts.find(text); known != texts.end()) return known->second;

  auto* buffer = hb_buffer_create();
  hb_buffer_add_utf8(buffer, text.data(), int(text.size()), 0, int(text.size()));
  hb_buffer_guess_segment_properties(buffer);
  // Comes after the guess, which would otherwise set the language from the locale. It lets a font
  // choose Japanese forms for characters that Chinese shares.
  hb_buffer_set_language(buffer, hb_language_from_string("ja", 2));
  // Every character keeps a place of its own: carets, links and reveals need it.
  const hb_feature_t features[] = {
      {HB_TAG('l', 'i', 'g', 'a'), 0, 0, HB_FEATURE_GLOBAL_END},
      {HB_TAG('c', 'l', 'i', 'g'), 0, 0, HB_FEATURE_GLOBAL_END},
  };
  hb_shape(_handles->Shaper, buffer, features, 2);
  unsigned count = 0;
  const auto* infos = hb_buffer_get_glyph_infos(buffer, &count);
  const auto* places = hb_buffer_get_glyph_positions(buffer, &count);
  // Takes HarfBuzz units to font size 1: an advance of 32768 at Scale 1 becomes 0.5.
  const float unit = _imitation.Scale / ShapingScale;
  auto shaped = std::make_shared<ShapedText>();
  shaped->IsRightToLeft = hb_buffer_get_direction(buffer) == HB_DIRECTION_RTL;
  for (unsigned i = 0; i < count; ++i) {
    // The cluster is a byte offset, as the text was added as UTF-8. HarfBuzz counts y upwards,
    // hence the minus.
    shaped->Glyphs.push_back({infos[i].codepoint, infos[i].cluster, places[i].x_advance * unit,
                              places[i].x_offset * unit, -places[i].y_offset * unit});
  }
  hb_buffer_destroy(buffer);

  if (texts.size() >= MaxShapedTexts) texts.clear();
  texts.emplace(text, shaped);
  return shaped;
}

std::array<float, 2> FontFace::InkHeight(std::uint32_t glyph) const {
  hb_glyph_extents_t extents{};
  hb_font_get_glyph_extents(_handles->Shaper, glyph, &extents);
  const float unit = _imitation.Scale / ShapingScale;
  // HarfBuzz measures upwards and gives a negative height: a bearing of 0.7 and a height of -0.9
  // return -0.7 and 0.2. Without extents both are zero.
  return {-extents.y_bearing * unit, -(extents.y_bearing + extents.height) * unit};
}

namespace {

GlyphBitmap RasterizeColors(FT_Face face, std::uint32_t glyph, float size, float phase) {
  GlyphBitmap bitmap;
  // Anything but a colour bitmap gives an empty result, which the caller caches like any other.
  if (FT_Load_Glyph(face, glyph, FT_LOAD_COLOR) ||
      face->glyph->bitmap.pixel_mode != FT_PIXEL_MODE_BGRA || face->glyph->bitmap.width == 0) {
    return bitmap;
  }
  const auto& source = face->glyph->bitmap;
  // y_ppem is in 64ths of a pixel. At size 32 a strike of 128 gives 32 * 64 / 8192 = 0.25, so a
  // bitmap 136 wide becomes 34.
  const float factor = size * 64 / face->available_sizes[0].y_ppem;
  bitmap.Left = int(std::lround(face->glyph->bitmap_left * factor + phase));
  bitmap.Top = -int(std::lround(face->glyph->bitmap_top * factor));
  // At least one pixel, since Shrink divides by both sides.
  bitmap.Width = std::max(1, int(std::lround(source.width * factor)));
  bitmap.Height = std::max(1, int(std::lround(source.rows * factor)));
  bitmap.Colors = Shrink(source, bitmap.Width, bitmap.Height);
  return bitmap;
}

GlyphBitmap RasterizeOutline(FT_Face face, std::uint32_t glyph, const std::array<float, 4>& m,
                             float phase, const FontFace::Imitation& imitation) {
  GlyphBitmap bitmap;
  // Loads plain font units; scaling, slant and rotation then happen in one transformation below.
  if (FT_Load_Glyph(face, glyph, FT_LOAD_NO_SCALE | FT_LOAD_NO_HINTING)) return bitmap;
  auto& outline = face->glyph->outline;
  if (outline.n_points == 0) return bitmap;
  // Adds six binary places, so that emboldening and the transformation lose little to whole
  // numbers. With 1000 units to the em and size 20, a point at 500 becomes 32000 and then 640,
  // which is 10 pixels in 64ths.
  for (int i = 0; i < outline.n_points; ++i) {
    outline.points[i].x *= 64;
    outline.points[i].y *= 64;
  }
  const float em = face->units_per_EM;
  if (imitation.Embolden > 0) {
    const auto strength = FT_Pos(imitation.Embolden * em * 64);
    FT_Outline_Embolden(&outline, strength);
    // Emboldening grows the outline to the right and upwards; half of it back keeps the glyph
    // centred.
    FT_Outline_Translate(&outline, -strength / 2, -strength / 2);
  }
  const auto fixed = [&](float value) { return FT_Fixed(value / em * 65536); };
  const float slant = imitation.Slant;
  // The caller's matrix has y down, FreeType has y up, so m1 and m2 change sign. The slant comes
  // first: it moves x by slant times the height, which adds m0 * slant and -m2 * slant to the
  // second column.
  const FT_Matrix matrix = {fixed(m[0]), fixed(m[0] * slant - m[1]), fixed(-m[2]),
                            fixed(m[3] - m[2] * slant)};
  FT_Outline_Transform(&outline, &matrix);
  FT_Outline_Translate(&outline, FT_Pos(phase * 64), 0);
  FT_BBox box;
  FT_Outline_Get_CBox(&outline, &box);
  // Rounds outwards to whole pixels: from -10 to 650 in 64ths gives -1 to 11, 12 pixels wide.
  const auto left = box.xMin >> 6, bottom = box.yMin >> 6;
  const auto right = (box.xMax + 63) >> 6, top = (box.yMax + 63) >> 6;
  bitmap.Left = int(left);
  bitmap.Top = -int(top);
  bitmap.Width = int(right - left);
  bitmap.Height = int(top - bottom);
  if (bitmap.Width <= 0 || bitmap.Height <= 0) return bitmap;
  // The zeros are needed, because rendering leaves pixels outside the outline as they are.
  bitmap.Coverage.resize(std::size_t(bitmap.Width) * bitmap.Height);
  FT_Outline_Translate(&outline, -left * 64, -bottom * 64);
  FT_Bitmap target{};
  target.rows = unsigned(bitmap.Height);
  target.width = unsigned(bitmap.Width);
  // A positive pitch puts the top row first.
  target.pitch = bitmap.Width;
  target.buffer = bitmap.Coverage.data();
  target.num_grays = 256;
  target.pixel_mode = FT_PIXEL_MODE_GRAY;
  FT_Outline_Get_Bitmap(face->glyph->library, &outline, &target);
  return bitmap;
}

}  // namespace

std::shared_ptr<const GlyphBitmap> FontFace::Rasterize(std::uint32_t glyph,
                                                       const std::array<float, 4>& matrix,
                                                       float fraction) const {
  GlyphKey key{glyph, {}, std::int16_t(fraction * Steps)};
  for (int i = 0; i < 4; ++i) {
    // Larger letters than this are no letters any more.
    key.Matrix[i] = std::int16_t(std::clamp(std::round(matrix[i] * Steps), -8000.f, 8000.f));
  }
  const std::lock_guard lock(_caches->Lock);
  auto& glyphs = _caches->Glyphs;
  if (const auto known = glyphs.find(key); known != glyphs.end()) return known->second;

  GlyphBitmap bitmap;
  if (const auto face = _handles->Open()) {
    std::array<float, 4> m;
    // Uses the rounded key and not `matrix`; otherwise the cached pixels would depend on who asked
    // first.
    for (int i = 0; i < 4; ++i) m[i] = key.Matrix[i] / Steps * _imitation.Scale;
    const float phase = key.Phase / Steps;
    // The hypotenuse is the length of the transformed x axis: the size without the rotation.
    bitmap = IsColored() ? RasterizeColors(face, glyph, std::hypot(m[0], m[2]), phase)
                         : RasterizeOutline(face, glyph, m, phase, _imitation);
  }
  // Checked before adding, so the total can pass the limit by the last glyph.
  if (_caches->GlyphBytes > MaxGlyphBytes) {
    glyphs.clear();
    _caches->GlyphBytes = 0;
  }
  // Must be counted before the bitmap is moved into the map.
  _caches->GlyphBytes += sizeof(bitmap) + bitmap.Coverage.size() + bitmap.Colors.size() * 4;
  return glyphs.emplace(key, std::make_shared<const GlyphBitmap>(std::move(bitmap))).first->second;
}

}  // namespace Zorvan
