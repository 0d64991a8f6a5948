/*
 * Turns VP8 and VP9 packets into colours through libvpx. Decode feeds one packet and keeps a
 * pointer to the last picture that came out; CopyTo converts that picture and has to come before
 * the next Decode, as the memory belongs to the decoder. For VP9 that memory comes from a fixed
 * set of buffers. The film's size bounds what both steps accept.
 */
#include "engine/video/VideoDecoder.h"

#include <vpx/vp8dx.h>
#include <vpx/vpx_decoder.h>

#include <algorithm>
#include <array>
#include <new>
#include <span>

#include "engine/video/WebmFile.h"

namespace Zorvan {

namespace {

// More than the largest film needs. Packets in the middle of one could ask for any size.
constexpr std::size_t MostBufferBytes = 24 << 20;

// The decoder's pictures, used again and again.
class PictureBuffers {
 public:
  // The decoder calls from C, where an exception would end the app.
  static int Take(void* self, std::size_t size, vpx_codec_frame_buffer_t* buffer) try {
    return static_cast<PictureBuffers*>(self)->TakeOne(size, *buffer) ? 0 : -1;
  } catch (const std::bad_alloc&) {
    return -1;
  }
  static int Return(void*, vpx_codec_frame_buffer_t* buffer) {
    // TakeOne put the buffer's own address into priv. Its bytes are kept for the next picture.
    if (buffer->priv) static_cast<Buffer*>(buffer->priv)->IsUsed = false;
    return 0;
  }

 private:
  struct Buffer {
    std::vector<std::uint8_t> Bytes;
    bool IsUsed = false;
  };

  // Fails when all buffers are in use or the size is beyond the bound; the decoder then fails the
  // packet. A buffer only grows, so it may be larger than asked for.
  bool TakeOne(std::size_t size, vpx_codec_frame_buffer_t& taken) {
    const auto free = std::ranges::find(_buffers, false, &Buffer::IsUsed);
    if (size > MostBufferBytes || free == _buffers.end()) return false;
    // The decoder reads borders that it has not written.
    if (free->Bytes.size() < size) free->Bytes.assign(size, 0);
    free->IsUsed = true;
    taken = {free->Bytes.data(), free->Bytes.size(), &*free};
    return true;
  }

  // An array, because the decoder holds pointers to its elements and they must not move.
  std::array<Buffer, VP9_MAXIMUM_REF_BUFFERS + VPX_MAXIMUM_WORK_BUFFERS + 4> _buffers;
};

// How a picture's three planes become colours, in 256ths.
struct ColorRule {
  int Black, Light, RedV, GreenU, GreenV, BlueU;

  // Whatever is not BT.709 is treated as BT.601. In the narrow range black is 16 and white 235:
  // (235 - 16) * 298 = 65262, which ToByte makes 255.
  static ColorRule Of(const vpx_image_t& image) {
    const bool isWide = image.range == VPX_CR_FULL_RANGE;
    if (image.cs == VPX_CS_BT_709) {
      return isWide ? ColorRule{0, 256, 403, -48, -120, 475}
                    : ColorRule{16, 298, 459, -55, -136, 541};
    }
    return isWide ? ColorRule{0, 256, 359, -88, -183, 454}
                  : ColorRule{16, 298, 409, -100, -208, 516};
  }
};

// Adding 128 rounds to the nearest: 383 gives 1 and 384 gives 2. Strong colours can leave the
// range on both sides, hence the clamp.
std::uint8_t ToByte(int value) {
  return static_cast<std::uint8_t>(std::clamp((value + 128) >> 8, 0, 255));
}

// Written so that the compiler turns it into vector code.
void CopyRow(std::span<Color32> row, const std::uint8_t* light, const std::uint8_t* u,
             const std::uint8_t* v, int shift, const ColorRule& rule) {
  // Writes to the row cannot change a local copy, so the factors need not be read again for each
  // pixel.
  const ColorRule by = rule;
  for (std::size_t x = 0; x < row.size(); ++x) {
    const int y = (light[x] - by.Black) * by.Light;
    // With a shift of 1 two pixels share a sample: 6 and 7 both read 3. A sample of 128 means no
    // colour.
    const int blue = u[x >> shift] - 128, red = v[x >> shift] - 128;
    row[x] = {ToByte(y + red * by.RedV), ToByte(y + blue * by.GreenU + red * by.GreenV),
              ToByte(y + blue * by.BlueU), 255};
  }
}

}  // namespace

struct VideoDecoder::State {
  // Runs before the members are destroyed, so the decoder can still give its pictures back to
  // Buffers.
  ~State() { vpx_codec_destroy(&Codec); }

  vpx_codec_ctx_t Codec{};
  PictureBuffers Buffers;
  const vpx_image_t* Image = nullptr;
  int MostPixels = 0;
};

VideoDecoder::VideoDecoder(const WebmFile& film) : _state(std::make_unique<State>()) {
  _state->MostPixels = film.Width * film.Height;
  const vpx_codec_dec_cfg_t settings{.threads = 2};
  vpx_codec_iface_t* codec = film.IsVp9 ? vpx_codec_vp9_dx() : vpx_codec_vp8_dx();
  // Without memory for it every packet fails.
  if (vpx_codec_dec_init(&_state->Codec, codec, &settings, 0) != VPX_CODEC_OK) return;
  // Only the VP9 decoder takes buffers from outside, and it must have them before the first
  // packet.
  if (film.IsVp9) {
    vpx_codec_set_frame_buffer_functions(&_state->Codec, PictureBuffers::Take,
                                         PictureBuffers::Return, &_state->Buffers);
  }
}

VideoDecoder::~VideoDecoder() = default;

bool VideoDecoder::Decode(std::string_view packet) {
  // The old picture is not valid beyond the next decoding, and a failed packet must leave none.
  _state->Image = nullptr;
  const auto* bytes = reinterpret_cast<const std::uint8_t*>(packet.data());
  const auto size = static_cast<unsigned>(packet.size());
  vpx_codec_stream_info_t info{.sz = sizeof info};
  // Only a key packet tells its size. One that is too large is refused here, before the decoder
  // asks for memory; a header that can't be read is left to the decoder.
  const bool isSized =
      size > 0 && _state->Codec.iface &&
      vpx_codec_peek_stream_info(_state->Codec.iface, bytes, size, &info) == VPX_CODEC_OK &&
      info.is_kf != 0;
  if (isSized && std::uint64_t{info.w} * info.h > static_cast<unsigned>(_state->MostPixels)) {
    return false;
  }
  if (size == 0 || vpx_codec_decode(&_state->Codec, bytes, size, nullptr, 0) != VPX_CODEC_OK) {
    return false;
  }
  vpx_codec_iter_t place = nullptr;
  // If a packet yields several pictures, the last counts. It may also yield none, which is no
  // damage.
  while (const vpx_image_t* image = vpx_codec_get_frame(&_state->Codec, &place)) {
    _state->Image = image;
  }
  return true;
}

bool VideoDecoder::CopyTo(StreamedPicture& picture) const {
  const vpx_image_t* image = _state->Image;
  // High bit depth stores 16 bits a sample, while CopyRow reads bytes.
  if (!image || (image->fmt & VPX_IMG_FMT_HIGHBITDEPTH)) return false;
  const std::uint64_t pixels = std::uint64_t{image->d_w} * image->d_h;
  // Checked again on the real picture, since Decode looks at the size of key packets only.
  if (pixels == 0 || pixels > static_cast<unsigned>(_state->MostPixels)) return false;
  if (std::max(image->d_w, image->d_h) > WebmFile::LongestSide) return false;
  picture.Width = static_cast<int>(image->d_w);
  picture.Height = static_cast<int>(image->d_h);
  picture.Pixels.resize(static_cast<std::size_t>(picture.Width) * picture.Height);
  const ColorRule rule = ColorRule::Of(*image);
  // A row in memory may be longer than the picture is wide, so rows are found by stride.
  const auto rowOf = [image](int plane, int y) {
    return image->planes[plane] + static_cast<std::ptrdiff_t>(image->stride[plane]) * y;
  };
  for (int y = 0; y < picture.Height; ++y) {
    // Rows are stored from the bottom up: of 4 rows, the first goes to row 3.
    const int below = picture.Height - 1 - y, half = y >> image->y_chroma_shift;
    const std::span row(&picture.Pixels[static_cast<std::size_t>(below) * picture.Width],
                        picture.Width);
    CopyRow(row, rowOf(VPX_PLANE_Y, y), rowOf(VPX_PLANE_U, half), rowOf(VPX_PLANE_V, half),
            static_cast<int>(image->x_chroma_shift), rule);
  }
  return true;
}

}  // namespace Zorvan
