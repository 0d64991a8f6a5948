/*
 * Reads PNG, JPEG and WebP bytes into textures and edits, scales and encodes their pixels.
 * DecodeFile picks a decoder by the first bytes; the decoders deliver the top row first, and
 * Decode flips the rows because a texture starts with its lowest. DecodeLater learns just the size
 * and keeps the file's bytes, which Read turns into pixels through ReadFile at the first access.
 * Methods that change pixels end with Changed, which drops the drawing copies and raises the
 * version.
 */
#include "engine/graphics/Texture.h"

#include <png.h>
#include <webp/decode.h>

#include <csetjmp>
#include <cstdio>
#include <stdexcept>

// jpeglib.h needs the types of <cstdio>.
#include <jpeglib.h>

namespace Zorvan {

namespace {

// Files come from outside: beyond this a header is taken for damaged or hostile.
constexpr std::int64_t MaxPixels = 4096 * 4096;
// A photo of more pixels is read at half its size. One that comes in
// several scans needs memory for its full size all the same, and time for each scan.
constexpr std::int64_t MaxPhotoPixels = 8192 * 8192;
constexpr int MaxScans = 32;
// No picture is stored in less, so a shorter file lies about its size.
constexpr std::int64_t MaxPixelsPerByte = 1024;
// The painter has none longer.
constexpr int LongestSide = 32'767;

// Swaps rows from both ends towards the middle. Of five rows, 0 and 4 change places, then 1 and 3,
// and row 2 stays.
void FlipRows(std::vector<Color32>& pixels, int width, int height) {
  for (int y = 0; y < height / 2; ++y) {
    std::swap_ranges(pixels.begin() + std::ptrdiff_t(y) * width,
                     pixels.begin() + std::ptrdiff_t(y + 1) * width,
                     pixels.begin() + std::ptrdiff_t(height - 1 - y) * width);
  }
}

struct Picture {
  int Width = 0;
  int Height = 0;
  std::vector<Color32> Pixels;  // top row first
};

// Size stops after the header, so that a texture's dimensions are known without the cost of its
// pixels.
enum class Reading { Size, All };

std::optional<Picture> DecodePng(std::string_view file, Reading reading) {
  png_image image{};
  image.version = PNG_IMAGE_VERSION;
  if (!png_image_begin_read_from_memory(&image, file.data(), file.size())) return std::nullopt;
  Picture picture{int(image.width), int(image.height), {}};
  const bool isTooLarge = std::int64_t(image.width) * image.height > MaxPixels;
  if (isTooLarge || reading == Reading::Size) {
    // After a successful begin libpng holds memory until the image is freed or finished.
    // png_image_finish_read frees it by itself, even when it fails, so the path below needs no
    // such call.
    png_image_free(&image);
    return isTooLarge ? std::nullopt : std::optional(std::move(picture));
  }
  picture.Pixels.resize(std::size_t(image.width) * image.height);
  image.format = PNG_FORMAT_RGBA;
  if (!png_image_finish_read(&image, nullptr, picture.Pixels.data(), 0, nullptr)) {
    return std::nullopt;
  }
  return picture;
}

/// The Exif orientation, 1 to 8: how the camera was held.
int Orientation(const jpeg_decompress_struct& jpeg) {
  for (auto* marker = jpeg.marker_list; marker; marker = marker->next) {
    const std::span data(marker->data, marker->data_length);
    // Skips other APP1 data and blocks too short for the six-byte mark, the TIFF header and a
    // directory's count.
    if (data.size() < 20 || std::memcmp(data.data(), "Exif\0\0", 6) != 0) continue;
    const auto tiff = data.subspan(6);
    const bool isBig = tiff[0] == 'M';
    // Reads a number in the file's byte order, most significant byte first. The bytes 01 12 in a
    // big-endian file and 12 01 in a little-endian one both give 0x0112. Bytes beyond the end
    // count as zero, so a bad offset cannot read outside the block.
    const auto number = [&](std::size_t at, int bytes) {
      std::uint32_t value = 0;
      for (int i = 0; i < bytes; ++i) {
        const std::size_t from = at + std::size_t(isBig ? i : bytes - 1 - i);
        value = value << 8 | (from < tiff.size() ? tiff[from] : 0u);
      }
      return value;
    };
    const std::size_t directory = number(4, 4);
    if (directory >= tiff.size()) continue;
    // The count comes from the file and may be too high, so the loop also stops at the first entry
    // that does not fit. Entries are 12 bytes long, with the value at offset 8.
    for (std::size_t i = 0, count = number(directory, 2); i < count; ++i) {
      const auto entry = directory + 2 + i * 12;
      if (entry + 12 > tiff.size()) break;
      if (number(entry, 2) == 0x0112) return int(number(entry + 8, 2));
    }
  }
  return 1;
}

// Walks over the target and looks up the source of each pixel. From 5 on, the sides change places.
// For orientation 6 a picture of 4 × 2 becomes 2 × 4, and its new top left pixel comes from x 0, y
// 1, the old bottom left. Values outside 2 to 8 leave the picture as it is.
Picture Upright(Picture picture, int orientation) {
  if (orientation < 2 || orientation > 8) return picture;
  const bool isTurned = orientation >= 5;
  const int w = picture.Width, h = picture.Height;
  Picture upright{isTurned ? h : w, isTurned ? w : h, {}};
  // When just the size was read there is nothing to move, but the sides must still be swapped.
  if (picture.Pixels.empty()) return upright;
  upright.Pixels.resize(picture.Pixels.size());
  for (int y = 0; y < upright.Height; ++y) {
    for (int x = 0; x < upright.Width; ++x) {
      int fromX = isTurned ? y : x, fromY = isTurned ? x : y;
      if (orientation == 2 || orientation == 3 || orientation == 7 || orientation == 8) {
        fromX = w - 1 - fromX;
      }
      if (orientation == 3 || orientation == 4 || orientation == 6 || orientation == 7) {
        fromY = h - 1 - fromY;
      }
      upright.Pixels[std::size_t(y) * upright.Width + x] =
          picture.Pixels[std::size_t(fromY) * w + fromX];
    }
  }
  return upright;
}

// Manager must stay the first member: the error handler gets a pointer to it and casts that back
// to the whole struct.
struct JpegErrors {
  jpeg_error_mgr Manager;
  std::jmp_buf Leave;
  jpeg_progress_mgr Progress;
};

/// Everything with a destructor lives in the caller: an error jumps out of here.
bool ReadJpeg(jpeg_decompress_struct& jpeg, JpegErrors& errors, std::string_view file,
              Reading reading, Picture& picture, int& orientation) {
  // An error in any libjpeg call below comes back here with a value other than zero. This must
  // precede those calls, as the handler jumps to Leave.
  if (setjmp(errors.Leave)) return false;
  jpeg_create_decompress(&jpeg);
  jpeg_mem_src(&jpeg, reinterpret_cast<const unsigned char*>(file.data()), file.size());
  // Asks libjpeg to keep the APP1 blocks, which Orientation searches. It must happen before the
  // header is read, or they are skipped.
  jpeg_save_markers(&jpeg, JPEG_APP0 + 1, 0xFFFF);
  jpeg_read_header(&jpeg, TRUE);
  const std::int64_t pixels = std::int64_t(jpeg.image_width) * jpeg.image_height;
  if (pixels > (jpeg_has_multiple_scans(&jpeg) ? MaxPixels : MaxPhotoPixels)) return false;
  // A file of 1,000 bytes may claim up to 1,024,000 pixels.
  if (pixels > std::int64_t(file.size()) * MaxPixelsPerByte) return false;
  // Halves both sides: 8000 × 6000 is 48 million pixels, above the 16,777,216 of MaxPixels, and is
  // read as 4000 × 3000.
  if (pixels > MaxPixels) jpeg.scale_denom = 2 * jpeg.scale_num;
  // Set after jpeg_create_decompress, which clears the struct except for a few fields such as err.
  jpeg.progress = &errors.Progress;
  orientation = Orientation(jpeg);
  jpeg.out_color_space = JCS_EXT_RGBA;
  // Works out the output size with the scaling applied, so that both kinds of reading report the
  // same size.
  jpeg_calc_output_dimensions(&jpeg);
  picture.Width = int(jpeg.output_width);
  picture.Height = int(jpeg.output_height);
  if (reading == Reading::Size) return true;
  jpeg_start_decompress(&jpeg);
  picture.Pixels.resize(std::size_t(picture.Width) * picture.Height);
  // jpeg_read_scanlines moves output_scanline on, which ends the loop.
  while (jpeg.output_scanline < jpeg.output_height) {
    auto* line = reinterpret_cast<JSAMPLE*>(
        &picture.Pixels[std::size_t(jpeg.output_scanline) * picture.Width]);
    jpeg_read_scanlines(&jpeg, &line, 1);
  }
  jpeg_finish_decompress(&jpeg);
  return true;
}

std::optional<Picture> DecodeJpeg(std::string_view file, Reading reading) {
  // Zeroed, so that it can be destroyed even if creating it fails.
  jpeg_decompress_struct jpeg{};
  JpegErrors errors{};
  jpeg.err = jpeg_std_error(&errors.Manager);
  // libjpeg's own handler ends the process; this one jumps back into ReadJpeg, which then returns
  // false.
  errors.Manager.error_exit = [](j_common_ptr common) {
    std::longjmp(reinterpret_cast<JpegErrors*>(common->err)->Leave, 1);
  };
  errors.Manager.output_message = [](j_common_ptr) {};
  // Called by libjpeg as it works through the data. A file with more than MaxScans scans is given
  // up like a damaged one.
  errors.Progress.progress_monitor = [](j_common_ptr common) {
    const int scan = reinterpret_cast<j_decompress_ptr>(common)->input_scan_number;
    if (scan > MaxScans) common->err->error_exit(common);
  };
  Picture picture;
  int orientation = 1;
  const bool isRead = ReadJpeg(jpeg, errors, file, reading, picture, orientation);
  // ReadJpeg leaves by several ways, also by a jump, so its memory is released here for all of
  // them.
  jpeg_destroy_decompress(&jpeg);
  if (!isRead) return std::nullopt;
  return Upright(std::move(picture), orientation);
}

std::optional<Picture> DecodeWebp(std::string_view file, Reading reading) {
  const auto* bytes = reinterpret_cast<const std::uint8_t*>(file.data());
  Picture picture;
  if (!WebPGetInfo(bytes, file.size(), &picture.Width, &picture.Height)) return std::nullopt;
  if (std::int64_t(picture.Width) * picture.Height > MaxPixels) return std::nullopt;
  if (reading == Reading::Size) return picture;
  picture.Pixels.resize(std::size_t(picture.Width) * picture.Height);
  auto* pixels = reinterpret_cast<std::uint8_t*>(picture.Pixels.data());
  if (!WebPDecodeRGBAInto(bytes, file.size(), pixels, picture.Pixels.size() * sizeof(Color32),
                          picture.Width * 4)) {
    return std::nullopt;
  }
  return picture;
}

// RIFF also begins files that are not WebP; WebPGetInfo turns those down. The longest side is
// checked after a JPEG has been scaled and turned.
std::optional<Picture> DecodeFile(std::string_view file, Reading reading) {
  auto picture = file.starts_with("\x89PNG")    ? DecodePng(file, reading)
                 : file.starts_with("\xFF\xD8") ? DecodeJpeg(file, reading)
                 : file.starts_with("RIFF")     ? DecodeWebp(file, reading)
                                                : std::nullopt;
  if (!picture || std::max(picture->Width, picture->Height) > LongestSide) return std::nullopt;
  return picture;
}

/// Weighs the source pixels that each target pixel covers (or, enlarging, lies between).
struct Contribution {
  int First;
  std::vector<float> Weights;
};

// Weights fall off in a straight line from the target pixel's centre. From 2 to 4 pixels, target 1
// has its centre at 0.25 and takes 0.75 of source 0 and 0.25 of source 1. Shrinking widens the
// reach to the ratio, so that no source pixel is passed over. Both sizes must be above zero.
std::vector<Contribution> Contributions(int from, int to) {
  std::vector<Contribution> all(to);
  const float ratio = float(from) / to, reach = std::max(1.f, ratio);
  for (int i = 0; i < to; ++i) {
    const float center = (i + 0.5f) * ratio - 0.5f;
    const int first = std::max(0, int(std::ceil(center - reach)));
    const int last = std::min(from - 1, int(std::floor(center + reach)));
    auto& [start, weights] = all[i];
    start = first;
    float sum = 0;
    for (int s = first; s <= last; ++s) {
      weights.push_back(std::max(0.f, 1 - std::abs(s - center) / reach));
      sum += weights.back();
    }
    // If no source pixel has weight, the nearest counts alone, which also keeps the division below
    // from meeting zero.
    if (sum <= 0) {
      start = std::clamp(int(std::lround(center)), 0, from - 1);
      weights = {1};
      sum = 1;
    }
    // Brings the sum to 1, so that pixels near the border, whose reach is cut off, do not turn
    // darker.
    for (auto& weight : weights) weight /= sum;
  }
  return all;
}

}  // namespace

// Negative sizes become 0, which counts as destroyed.
Texture::Texture(int width, int height, Color32 fill)
    : _width(std::max(0, width)), _height(std::max(0, height)) {
  _pixels.assign(std::size_t(_width) * _height, fill);
}

const std::shared_ptr<Texture>& Texture::White() {
  static const auto white = [] {
    auto texture = std::make_shared<Texture>(4, 4, Color32{255, 255, 255, 255});
    texture->Name = "White";
    return texture;
  }();
  return white;
}

std::shared_ptr<Texture> Texture::DecodeLater(std::string_view file) {
  const auto picture = DecodeFile(file, Reading::Size);
  if (!picture) return nullptr;
  auto texture = std::make_shared<Texture>(0, 0);
  texture->_width = picture->Width;
  texture->_height = picture->Height;
  // Copies the bytes, so the caller's buffer may go. Until they are read, _pixels is empty
  // although the size is set, so pixels must be reached through Read.
  texture->_unread = file;
  if (!file.starts_with('\x89')) texture->Format = TextureFormat::Rgb24;
  return texture;
}

std::shared_ptr<Texture> Texture::Decode(std::string_view file) {
  auto picture = DecodeFile(file, Reading::All);
  if (!picture) return nullptr;
  FlipRows(picture->Pixels, picture->Width, picture->Height);
  auto texture = std::make_shared<Texture>(0, 0);
  texture->_width = picture->Width;
  texture->_height = picture->Height;
  texture->_pixels = std::move(picture->Pixels);
  if (!file.starts_with('\x89')) texture->Format = TextureFormat::Rgb24;
  return texture;
}

void Texture::ReadFile() const {
  // Empties _unread before decoding, so that a damaged file is tried just once and later calls of
  // Read go straight to the pixels.
  const auto whole = Decode(std::exchange(_unread, {}));
  if (whole) {
    _pixels = std::move(whole->_pixels);
  } else {
    // The size has already been promised to callers, so their indices must stay valid even when
    // decoding fails.
    _pixels.resize(std::size_t(_width) * _height);
  }
}

std::string Texture::EncodePng() const {
  if (IsDestroyed()) throw std::runtime_error("A texture without pixels has no PNG form");
  png_image image{};
  image.version = PNG_IMAGE_VERSION;
  image.width = png_uint_32(_width);
  image.height = png_uint_32(_height);
  image.format = PNG_FORMAT_RGBA;
  image.flags = PNG_IMAGE_FLAG_FAST;
  // Most of it stays untouched.
  png_alloc_size_t size = PNG_IMAGE_PNG_SIZE_MAX(image);
  // The size is an upper bound that goes in as the buffer's capacity; libpng replaces it with the
  // length written.
  const auto file = std::make_unique_for_overwrite<char[]>(size);
  // A negative stride: PNG wants the top row first.
  if (!png_image_write_to_memory(&image, file.get(), &size, 0, Read().data(), -_width * 4,
                                 nullptr)) {
    throw std::runtime_error(std::string("PNG encoding failed: ") + image.message);
  }
  return {file.get(), size};
}

std::vector<Color32> Texture::GetPixels(int x, int y, int width, int height) const {
  // Subtracting on the right avoids the overflow that x + width could have with large arguments.
  // An empty block is allowed.
  if (x < 0 || y < 0 || width < 0 || height < 0 || x > _width - width || y > _height - height) {
    throw std::out_of_range("The pixel block leaves the texture");
  }
  std::vector<Color32> block;
  block.reserve(std::size_t(width) * height);
  for (int row = y; row < y + height; ++row) {
    const auto from = Read().begin() + std::ptrdiff_t(row) * _width + x;
    block.insert(block.end(), from, from + width);
  }
  return block;
}

void Texture::SetPixels(int x, int y, int width, int height, std::span<const Color32> pixels) {
  // Checked before anything is written, so a refused call leaves the texture as it was. Surplus
  // pixels in the span are ignored.
  if (x < 0 || y < 0 || width < 0 || height < 0 || x > _width - width || y > _height - height ||
      pixels.size() < std::size_t(width) * height) {
    throw std::out_of_range("The pixel block leaves the texture");
  }
  for (int row = 0; row < height; ++row) {
    std::copy_n(pixels.begin() + std::ptrdiff_t(row) * width, width,
                Read().begin() + std::ptrdiff_t(y + row) * _width + x);
  }
  Changed();
}

Color32 Texture::GetPixel(int x, int y) const {
  // Must come before the clamps, which need a largest index of at least 0.
  if (IsDestroyed()) return {0, 0, 0, 0};
  x = std::clamp(x, 0, _width - 1);
  y = std::clamp(y, 0, _height - 1);
  return Read()[std::size_t(y) * _width + x];
}

// Unlike GetPixel, this throws outside the texture. Each call raises the version, so larger
// changes are better made as one block.
void Texture::SetPixel(int x, int y, Color32 color) {
  SetPixels(x, y, 1, 1, std::span(&color, 1));
}

void Texture::Swap(int width, int height, std::vector<Color32>& pixels) {
  if (width < 0 || height < 0 || pixels.size() != std::size_t(width) * height) {
    throw std::invalid_argument("These are not the pixels of such a texture");
  }
  // Read comes first for a reason: it decodes a waiting file and empties _unread. Otherwise a
  // later Read would replace the pixels just swapped in.
  Read().swap(pixels);
  _width = width;
  _height = height;
  Changed();
}

// Narrows the rows first, then combines the narrowed rows downwards, which needs far fewer steps
// than weighing a whole block for each pixel.
std::shared_ptr<Texture> Texture::Scaled(int width, int height) const {
  auto result = std::make_shared<Texture>(width, height);
  result->Name = Name;
  result->Format = Format;
  if (IsDestroyed() || result->IsDestroyed()) return result;
  // Colours count by their alpha, so that invisible pixels do not tint the edges.
  struct Sum {
    float R = 0, G = 0, B = 0, A = 0;
  };
  const auto columns = Contributions(_width, width), rows = Contributions(_height, height);
  std::vector<Sum> narrowed(std::size_t(width) * _height);
  for (int y = 0; y < _height; ++y) {
    const auto* line = &Read()[std::size_t(y) * _width];
    for (int x = 0; x < width; ++x) {
      auto& sum = narrowed[std::size_t(y) * width + x];
      const auto* pixel = line + columns[x].First;
      for (const float weight : columns[x].Weights) {
        // Opaque red beside a fully transparent pixel, at equal weights, gives an alpha of 127.5
        // and, after the division by alpha, still a red of 255.
        const float alpha = weight * pixel->A;
        sum.R += alpha * pixel->R;
        sum.G += alpha * pixel->G;
        sum.B += alpha * pixel->B;
        sum.A += alpha;
        ++pixel;
      }
    }
  }
  for (int y = 0; y < height; ++y) {
    for (int x = 0; x < width; ++x) {
      Sum sum;
      const auto* from = &narrowed[std::size_t(rows[y].First) * width + x];
      for (const float weight : rows[y].Weights) {
        sum.R += weight * from->R;
        sum.G += weight * from->G;
        sum.B += weight * from->B;
        sum.A += weight * from->A;
        from += width;
      }
      // Nothing visible contributes, and dividing by zero is avoided; the pixel keeps the
      // transparent fill it was made with.
      if (sum.A <= 0) continue;
      const auto channel = [](float v) { return std::uint8_t(std::clamp(v + 0.5f, 0.f, 255.f)); };
      result->_pixels[std::size_t(y) * width + x] = {channel(sum.R / sum.A), channel(sum.G / sum.A),
                                                     channel(sum.B / sum.A), channel(sum.A)};
    }
  }
  return result;
}

void Texture::Destroy() {
  // The white texture is shared by everyone who asks for it, so the call has no effect on it.
  if (this == White().get()) return;
  _width = _height = 0;
  _pixels = {};
  // A file still waiting must go too, or the next Read would decode it into a texture of size 0 ×
  // 0.
  _unread = {};
  Changed();
}

// Must follow each change of the pixels. The version wraps to 0 after its largest value, so
// compare it for equality, not for order.
void Texture::Changed() {
  _copies = nullptr;
  ++_version;
}

}  // namespace Zorvan
