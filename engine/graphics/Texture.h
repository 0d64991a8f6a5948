#pragma once

#include <cstdint>
#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/graphics/Color.h"

namespace Zorvan {

/// Codes as they are stored beside raw pixel data.
enum class TextureFormat { Rgb24 = 3, Rgba32 = 4 };

class Texture;

/// Makes a texture's pixels while somebody looks, as a film does.
class IPictureSource {
 public:
  virtual ~IPictureSource() = default;
  /// Gives the texture what it shows now, on the thread that is about to draw it.
  virtual void ShowIn(Texture& texture) = 0;
  /// Another number each time that there is something new to draw.
  virtual std::int64_t Moment() const = 0;
};

/// A picture whose pixels the processor can read. Row 0 is the lowest. Shared by std::shared_ptr;
/// whoever still holds a destroyed texture draws nothing.
/// Decoding, scaling and encoding may run on any thread; one texture belongs to one thread a time.
class Texture {
 public:
  Texture(int width, int height, Color32 fill = {0, 0, 0, 0});

  /// The shared white texture: compare by identity. It cannot be destroyed.
  static const std::shared_ptr<Texture>& White();

  /// Reads a PNG, JPEG (turned upright) or WebP file's bytes. None when they are none of these.
  static std::shared_ptr<Texture> Decode(std::string_view file);
  /// The same, but the pixels are read when somebody looks at them. Where a file is damaged behind
  /// its head, they are transparent.
  static std::shared_ptr<Texture> DecodeLater(std::string_view file);
  std::string EncodePng() const;

  std::string Name;
  TextureFormat Format = TextureFormat::Rgba32;

  int Width() const { return _width; }
  int Height() const { return _height; }

  /// All pixels, row by row from the lowest.
  std::span<const Color32> Pixels() const { return Read(); }
  /// A block by its lower left corner; throws std::out_of_range when it leaves the texture.
  std::vector<Color32> GetPixels(int x, int y, int width, int height) const;
  void SetPixels(int x, int y, int width, int height, std::span<const Color32> pixels);
  /// Outside the texture the nearest pixel of the edge counts.
  Color32 GetPixel(int x, int y) const;
  void SetPixel(int x, int y, Color32 color);
  /// For changing many pixels in place.
  template <class Change>
  void ChangePixels(Change change) {
    for (auto& pixel : Read()) pixel = change(pixel);
    Changed();
  }

  /// Takes over pixels without copying them, and hands back its own.
  void Swap(int width, int height, std::vector<Color32>& pixels);

  /// None leaves the pixels as they are.
  void SetSource(std::shared_ptr<IPictureSource> source) { _source = std::move(source); }
  const std::shared_ptr<IPictureSource>& Source() const { return _source; }
  /// For whoever is about to draw it.
  void Refresh() {
    if (_source) _source->ShowIn(*this);
  }

  /// Counts the changes of the pixels, for those who keep a copy.
  std::uint32_t Version() const { return _version; }

  std::shared_ptr<Texture> Scaled(int width, int height) const;

  /// Frees the pixels: the size becomes 0 × 0 and nothing is drawn any more.
  void Destroy();
  bool IsDestroyed() const { return _width == 0 || _height == 0; }

 private:
  friend class PainterSurfaces;
  struct DrawingCopies;  // what the painter keeps to draw this texture fast

  std::vector<Color32>& Read() const {
    if (!_unread.empty()) ReadFile();
    return _pixels;
  }
  void ReadFile() const;
  void Changed();

  int _width;
  int _height;
  std::uint32_t _version = 0;
  mutable std::vector<Color32> _pixels;
  mutable std::string _unread;  // the file that the pixels are still to be read from
  std::shared_ptr<IPictureSource> _source;
  mutable std::shared_ptr<DrawingCopies> _copies;
};

/// False for none and for a destroyed texture.
inline bool IsUsable(const std::shared_ptr<Texture>& texture) {
  return texture && !texture->IsDestroyed();
}

}  // namespace Zorvan
