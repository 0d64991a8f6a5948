/*
 * Encodes pictures of one size as VP9 and a stereo sound as Opus, and lays both out as the bytes
 * of a WebM file. Pictures, copied films and sound all become packets in _packets, with times in
 * milliseconds; _count, the number of pictures so far, is the clock for the pictures. SetSound
 * replaces the sound set before and may come before or after the pictures. Finish has to come
 * last: it drains the encoder, sorts the packets by time, groups them into clusters and puts the
 * head in front.
 */
#include "engine/video/VideoWriter.h"

#include <opus/opus.h>
#include <vpx/vp8cx.h>
#include <vpx/vpx_encoder.h>

#include <algorithm>
#include <bit>
#include <cmath>
#include <stdexcept>
#include <utility>

#include "engine/graphics/Texture.h"
#include "engine/video/WebmFile.h"

namespace Zorvan {

namespace {

constexpr int SoundRate = 48'000;
constexpr int SoundPacketFrames = SoundRate / 50;
constexpr int SoundBits = 112'000;
constexpr int SecondsToKey = 2;

// A part of the file: its name, its length and what is in it.
std::string FilePart(std::uint32_t id, std::string_view content) {
  // Leading zero bytes of the id are left out: 0xE7 takes one byte, 0x4286 two.
  std::string bytes;
  for (int shift = 24; shift >= 0; shift -= 8) {
    if (id >> shift) bytes += static_cast<char>(id >> shift);
  }
  // A first byte of 01 announces a length in seven more bytes, however short the content is: three
  // bytes of content give 01 00 00 00 00 00 00 03.
  bytes += '\x01';
  for (int shift = 48; shift >= 0; shift -= 8) {
    bytes += static_cast<char>(std::uint64_t{content.size()} >> shift);
  }
  return bytes += content;
}

// High byte first, without leading zeros: 1000 becomes 03 E8. Zero still gets one byte, through
// the test for the last shift.
std::string NumberPart(std::uint32_t id, std::uint64_t value) {
  std::string bytes;
  for (int shift = 56; shift >= 0; shift -= 8) {
    if (value >> shift || shift == 0) bytes += static_cast<char>(value >> shift);
  }
  return FilePart(id, bytes);
}

// All eight bytes stay, high byte first, because zero bytes are part of a double's bits.
std::string RealPart(std::uint32_t id, double value) {
  const auto bits = std::bit_cast<std::uint64_t>(value);
  std::string bytes;
  for (int shift = 56; shift >= 0; shift -= 8) bytes += static_cast<char>(bits >> shift);
  return FilePart(id, bytes);
}

// Colours to light and two differences, for half as many points each way.
void CopyTo(vpx_image_t& image, const Texture& picture) {
  const auto pixels = picture.Pixels();
  const int width = picture.Width(), height = picture.Height();
  // Row 0 of the film comes from the last row of the pixels. Coordinates past the edge give the
  // edge itself, which the blocks of two by two need when width or height is odd.
  const auto at = [&](int x, int y) -> const Color32& {
    return pixels[static_cast<std::size_t>(height - 1 - std::min(y, height - 1)) * width +
                  std::min(x, width - 1)];
  };
  for (int y = 0; y < height; ++y) {
    std::uint8_t* row = image.planes[VPX_PLANE_Y] + image.stride[VPX_PLANE_Y] * y;
    for (int x = 0; x < width; ++x) {
      const Color32& c = at(x, y);
      // 4224 is 16 * 256 plus half a step for rounding. Black gives 16 and white 60,324 >> 8 =
      // 235, the limited range of BT.709.
      row[x] = static_cast<std::uint8_t>((47 * c.R + 157 * c.G + 16 * c.B + 4224) >> 8);
    }
  }
  for (int y = 0; y < height; y += 2) {
    std::uint8_t* u = image.planes[VPX_PLANE_U] + image.stride[VPX_PLANE_U] * (y / 2);
    std::uint8_t* v = image.planes[VPX_PLANE_V] + image.stride[VPX_PLANE_V] * (y / 2);
    for (int x = 0; x < width; x += 2) {
      int r = 0, g = 0, b = 0;
      for (const Color32& c : {at(x, y), at(x + 1, y), at(x, y + 1), at(x + 1, y + 1)}) {
        r += c.R;
        g += c.G;
        b += c.B;
      }
      // The sums hold four pixels, hence a shift by 10 instead of 8; 131,584 is 128 * 1024 plus
      // 512 for rounding. Black gives 128, the neutral middle, and pure blue (b = 1020) gives u =
      // 240.
      u[x / 2] = static_cast<std::uint8_t>((-26 * r - 87 * g + 112 * b + 131'584) >> 10);
      v[x / 2] = static_cast<std::uint8_t>((112 * r - 102 * g - 10 * b + 131'584) >> 10);
    }
  }
}

}  // namespace

// Both members start zeroed because the destructor also runs when the constructor of VideoWriter
// throws before they are set up.
struct VideoWriter::Encoder {
  ~Encoder() {
    vpx_codec_destroy(&Codec);
    vpx_img_free(&Image);
  }

  vpx_codec_ctx_t Codec{};
  vpx_image_t Image{};
};

VideoWriter::VideoWriter(int width, int height, int picturesPerSecond, float quality)
    : _width(width), _height(height), _rate(picturesPerSecond), _encoder(new Encoder) {
  vpx_codec_enc_cfg_t settings;
  vpx_codec_enc_config_default(vpx_codec_vp9_cx(), &settings, 0);
  settings.g_w = static_cast<unsigned>(width);
  settings.g_h = static_cast<unsigned>(height);
  // One tick is one picture, so _count can be handed to the encoder as the time.
  settings.g_timebase = {1, picturesPerSecond};
  settings.g_threads = 4;
  // With no lag a picture's packet comes out at once, so it is listed before AddFilm appends
  // packets of its own.
  settings.g_lag_in_frames = 0;
  settings.rc_end_usage = VPX_Q;
  settings.kf_max_dist = static_cast<unsigned>(picturesPerSecond * SecondsToKey);
  // A higher level is coarser: quality 0 gives 63, 0.6 gives 42 and 1 gives 28.
  const int level = std::clamp(static_cast<int>(std::lround(63 - 35 * quality)), 0, 63);
  if (width < 1 || height < 1 || picturesPerSecond < 1 ||
      vpx_codec_enc_init(&_encoder->Codec, vpx_codec_vp9_cx(), &settings, 0) != VPX_CODEC_OK ||
      !vpx_img_alloc(&_encoder->Image, VPX_IMG_FMT_I420, settings.g_w, settings.g_h, 32)) {
    throw std::invalid_argument("No film has this size");
  }
  // These controls need an initialised codec, so they follow the check. The colour space has to
  // match the weights in CopyTo, or players show wrong colours.
  vpx_codec_control(&_encoder->Codec, VP8E_SET_CPUUSED, 6);
  vpx_codec_control(&_encoder->Codec, VP8E_SET_CQ_LEVEL, static_cast<unsigned>(level));
  vpx_codec_control(&_encoder->Codec, VP9E_SET_ROW_MT, 1u);
  vpx_codec_control(&_encoder->Codec, VP9E_SET_TILE_COLUMNS, 2);
  vpx_codec_control(&_encoder->Codec, VP9E_SET_COLOR_SPACE, VPX_CS_BT_709);
}

VideoWriter::~VideoWriter() = default;

void VideoWriter::AddPicture(const Texture& picture) {
  if (picture.Width() != _width || picture.Height() != _height) {
    throw std::invalid_argument("This picture is not as large as the film");
  }
  CopyTo(_encoder->Image, picture);
  // After AddFilm a player's decoder holds the last picture of that film, while this encoder would
  // build on its own last one. A forced key picture needs neither.
  const vpx_enc_frame_flags_t flags = std::exchange(_isAfterFilm, false) ? VPX_EFLAG_FORCE_KF : 0;
  vpx_codec_encode(&_encoder->Codec, &_encoder->Image, _count++, 1, flags, VPX_DL_REALTIME);
  TakePackets();
}

void VideoWriter::AddFilm(const WebmFile& film) {
  if (film.Width != _width || film.Height != _height || !film.IsVp9) {
    throw std::invalid_argument("These films are not alike");
  }
  // The film's times are moved behind what is there: after 90 pictures at 30 a second, its picture
  // at 0.5 s gets 3500 ms. Its sound is not taken over.
  const double start = static_cast<double>(_count) / _rate;
  for (std::uint32_t i = 0; i < film.Pictures.size(); ++i) {
    const WebmFile::Packet& picture = film.Pictures[i];
    _packets.push_back({.Time = std::llround(1000 * (start + picture.Time)),
                        .IsKey = picture.Key == i,
                        .Bytes = std::string(film.BytesOf(picture))});
  }
  // Counts the film's length in pictures of this rate, whatever its own rate was: 2.5 s at 30 a
  // second add 75.
  _count += std::llround(film.Seconds * _rate);
  _isAfterFilm = true;
}

void VideoWriter::TakePackets() {
  vpx_codec_iter_t place = nullptr;
  while (const vpx_codec_cx_pkt_t* packet = vpx_codec_get_cx_data(&_encoder->Codec, &place)) {
    if (packet->kind != VPX_CODEC_CX_FRAME_PKT) continue;
    const auto& frame = packet->data.frame;
    // The encoder owns the buffer and may reuse it at the next call, so the bytes are copied.
    _packets.push_back({.Time = std::llround(1000.0 * static_cast<double>(frame.pts) / _rate),
                        .IsKey = (frame.flags & VPX_FRAME_IS_KEY) != 0,
                        .Bytes = std::string(static_cast<const char*>(frame.buf), frame.sz)});
  }
}

void VideoWriter::SetSound(std::span<const float> samples) {
  int error = 0;
  const std::unique_ptr<OpusEncoder, void (*)(OpusEncoder*)> encoder(
      opus_encoder_create(SoundRate, 2, OPUS_APPLICATION_AUDIO, &error), opus_encoder_destroy);
  if (!encoder) throw std::runtime_error("The film's sound can't be written");
  opus_encoder_ctl(encoder.get(), OPUS_SET_BITRATE(SoundBits));
  // The lead is how many frames the encoder delays the sound. Once it is no longer -1, Head writes
  // a sound track.
  opus_encoder_ctl(encoder.get(), OPUS_GET_LOOKAHEAD(&_soundLead));
  std::erase_if(_packets, &Packet::IsSound);

  std::vector<float> part(SoundPacketFrames * 2);
  std::string bytes(4000, '\0');
  // The extra frames push the delayed end of the sound out of the encoder. One second with a lead
  // of 312 makes 48,312 frames and so 51 packets, the last filled up with silence.
  const std::int64_t frames = std::ssize(samples) / 2 + _soundLead;
  for (std::int64_t frame = 0; frame < frames; frame += SoundPacketFrames) {
    const auto rest = samples.subspan(std::min<std::size_t>(samples.size(), frame * 2));
    std::ranges::fill(part, 0.0f);
    std::ranges::copy(rest.first(std::min(rest.size(), part.size())), part.begin());
    const int size = opus_encode_float(encoder.get(), part.data(), SoundPacketFrames,
                                       reinterpret_cast<unsigned char*>(bytes.data()),
                                       static_cast<int>(bytes.size()));
    if (size < 0) throw std::runtime_error("The film's sound can't be written");
    _packets.push_back({.Time = frame * 1000 / SoundRate,
                        .IsKey = true,
                        .IsSound = true,
                        .Bytes = bytes.substr(0, size)});
  }
}

std::string VideoWriter::Head(double seconds) const {
  std::string tracks =
      FilePart(0xAE, NumberPart(0xD7, 1) + NumberPart(0x73C5, 1) + NumberPart(0x83, 1) +
                         NumberPart(0x9C, 0) + FilePart(0x86, "V_VP9") +
                         FilePart(0xE0, NumberPart(0xB0, std::uint64_t(_width)) +
                                            NumberPart(0xBA, std::uint64_t(_height))));
  if (_soundLead >= 0) {
    std::string head("OpusHead\x01\x02", 10);
    // Low byte first, unlike the numbers of the file around it: 312 becomes 38 01.
    head += static_cast<char>(_soundLead);
    head += static_cast<char>(_soundLead >> 8);
    head += std::string("\x80\xBB\0\0\0\0\0", 7);  // 48,000 a second, as it is, two channels
    // Track 2, as the sound blocks in Finish say. The lead is given in nanoseconds: 312 frames are
    // 6,500,000.
    tracks += FilePart(
        0xAE, NumberPart(0xD7, 2) + NumberPart(0x73C5, 2) + NumberPart(0x83, 2) +
                  NumberPart(0x9C, 0) + FilePart(0x86, "A_OPUS") + FilePart(0x63A2, head) +
                  NumberPart(0x56AA, std::uint64_t(_soundLead) * 1'000'000'000 / SoundRate) +
                  NumberPart(0x56BB, 80'000'000) +
                  FilePart(0xE1, RealPart(0xB5, SoundRate) + NumberPart(0x9F, 2)));
  }
  return FilePart(0x1549A966, NumberPart(0x2AD7B1, 1'000'000) + RealPart(0x4489, seconds * 1000) +
                                  FilePart(0x4D80, "Zorvan") + FilePart(0x5741, "Zorvan")) +
         FilePart(0x1654AE6B, tracks);
}

std::string VideoWriter::Finish() {
  // Without a picture it gives those that it still holds back, one after the other.
  std::size_t before;
  do {
    before = _packets.size();
    vpx_codec_encode(&_encoder->Codec, nullptr, 0, 1, 0, VPX_DL_REALTIME);
    TakePackets();
  } while (_packets.size() > before);
  // Sound and pictures were added in separate runs. Stable, so that packets of the same
  // millisecond keep the order in which they must be decoded.
  std::ranges::stable_sort(_packets, {}, &Packet::Time);

  std::string clusters, cluster;
  std::int64_t start = -1;
  const auto close = [&] {
    if (start >= 0) clusters += FilePart(0x1F43B675, cluster);
  };
  for (const Packet& packet : _packets) {
    const bool begins = packet.IsKey && !packet.IsSound;
    // A cluster begins at each key picture. The limit keeps the distance from its start within the
    // signed 16 bits that a block has for it, at most 32,767.
    if (start < 0 || begins || packet.Time - start > 30'000) {
      close();
      start = packet.Time;
      cluster = NumberPart(0xE7, std::uint64_t(start));
    }
    const auto time = static_cast<std::uint16_t>(packet.Time - start);
    std::string block{static_cast<char>(packet.IsSound ? 0x82 : 0x81), static_cast<char>(time >> 8),
                      static_cast<char>(time), static_cast<char>(packet.IsKey ? 0x80 : 0)};
    cluster += FilePart(0xA3, block += packet.Bytes);
  }
  close();
  const std::string head = NumberPart(0x4286, 1) + NumberPart(0x42F7, 1) + NumberPart(0x42F2, 4) +
                           NumberPart(0x42F3, 8) + FilePart(0x4282, "webm") +
                           NumberPart(0x4287, 4) + NumberPart(0x4285, 2);
  // The length follows from the pictures alone: 300 at 30 a second give 10 s, even if the sound is
  // longer.
  return FilePart(0x1A45DFA3, head) +
         FilePart(0x18538067, Head(static_cast<double>(_count) / _rate) + clusters);
}

}  // namespace Zorvan
