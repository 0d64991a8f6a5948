/*
 * Gives a film's sound as interleaved floats from any frame on, decoding packet by packet. The
 * constructor picks the Opus or Vorbis decoder and adds up the packets' lengths in _starts, so
 * that a frame's packet is found without decoding. Read copies from _decoded, which holds the
 * packet that starts at _at, and fetches packet _next when that is used up; GoTo moves all three
 * for a jump. Each Read changes this state and the decoder's, so calls must follow one another.
 */
#include "engine/video/WebmSound.h"

#include <opus/opus.h>
#include <vorbis/codec.h>

#include <algorithm>
#include <cmath>
#include <stdexcept>
#include <string_view>

#include "engine/video/WebmFile.h"

namespace Zorvan {

namespace {

// Codecs need a little run-up before they sound as they should.
constexpr std::size_t RunUp = 4;
// 691,200,000 frames, which still fits the int that Format returns.
constexpr std::int64_t MostFrames = 4ll * 3600 * 48'000;

[[noreturn]] void ThrowUnknown() {
  throw std::runtime_error("The film's sound can't be played");
}

}  // namespace

// LengthOf and Decode have to agree for an intact packet, as positions are reckoned from the one
// and samples come from the other.
class WebmSound::Decoder {
 public:
  virtual ~Decoder() = default;

  virtual void Restart() = 0;
  // How many frames it gives; asked for all packets in their order.
  virtual int LengthOf(std::string_view packet) = 0;
  // Adds them; fewer when the packet is damaged.
  virtual void Decode(std::string_view packet, std::vector<float>& samples) = 0;

  int Channels = 0;
  int Rate = 0;
  // What comes out first and belongs to no moment of the film.
  int Lead = 0;
};

namespace {

class OpusPackets final : public WebmSound::Decoder {
 public:
  explicit OpusPackets(std::string_view head) {
    // More than two channels would say so in the last of these bytes.
    if (head.size() < 19 || !head.starts_with("OpusHead") || head[18] != 0) ThrowUnknown();
    Channels = head[9];
    Rate = 48'000;
    // Low byte first: 38 01 is 56 + 256 = 312 frames. Without the casts a byte from 0x80 on could
    // count as negative.
    Lead = static_cast<std::uint8_t>(head[10]) | static_cast<std::uint8_t>(head[11]) << 8;
    if (Channels != 1 && Channels != 2) ThrowUnknown();
    int error = 0;
    _decoder.reset(opus_decoder_create(Rate, Channels, &error));
    if (!_decoder) ThrowUnknown();
  }

  void Restart() override { opus_decoder_ctl(_decoder.get(), OPUS_RESET_STATE); }

  int LengthOf(std::string_view packet) override {
    if (packet.empty()) return 0;
    const auto* bytes = reinterpret_cast<const unsigned char*>(packet.data());
    // Errors are negative and count as no frames, so that the starts never run backwards.
    return std::max(opus_packet_get_nb_samples(bytes, static_cast<int>(packet.size()), Rate), 0);
  }

  void Decode(std::string_view packet, std::vector<float>& samples) override {
    // 120 ms at 48,000 a second, the longest that an Opus packet can be. The room is cut to the
    // real length afterwards.
    constexpr int longest = 5760;
    samples.resize(longest * Channels);
    const auto* bytes = reinterpret_cast<const unsigned char*>(packet.data());
    const int frames = opus_decode_float(_decoder.get(), bytes, static_cast<int>(packet.size()),
                                         samples.data(), longest, 0);
    samples.resize(std::max(frames, 0) * Channels);
  }

 private:
  struct Destroy {
    void operator()(OpusDecoder* decoder) const { opus_decoder_destroy(decoder); }
  };
  std::unique_ptr<OpusDecoder, Destroy> _decoder;
};

class VorbisPackets final : public WebmSound::Decoder {
 public:
  explicit VorbisPackets(std::string_view head) {
    vorbis_info_init(&_info);
    vorbis_comment_init(&_comment);
    if (!ReadHead(head) || vorbis_synthesis_init(&_dsp, &_info) != 0) {
      // The destructor doesn't run when a constructor throws, so what has been set up is cleared
      // here.
      vorbis_comment_clear(&_comment);
      vorbis_info_clear(&_info);
      ThrowUnknown();
    }
    vorbis_block_init(&_dsp, &_block);
    Channels = _info.channels;
    Rate = static_cast<int>(_info.rate);
  }

  // In the reverse order of the setup, because the block refers to the decoder state and that to
  // the info.
  ~VorbisPackets() override {
    vorbis_block_clear(&_block);
    vorbis_dsp_clear(&_dsp);
    vorbis_comment_clear(&_comment);
    vorbis_info_clear(&_info);
  }

  void Restart() override { vorbis_synthesis_restart(&_dsp); }

  int LengthOf(std::string_view packet) override {
    ogg_packet wrapped = Wrap(packet);
    const long size = packet.empty() ? 0 : vorbis_packet_blocksize(&_info, &wrapped);
    if (size <= 0) return 0;
    const long before = std::exchange(_lastSize, size);
    // Neighbouring blocks overlap, so a packet completes a quarter of both sizes together: 256 and
    // 2048 give 576 frames. The very first gives none. This is why the packets have to be asked
    // for in order and once each.
    return before == 0 ? 0 : static_cast<int>((before + size) / 4);
  }

  void Decode(std::string_view packet, std::vector<float>& samples) override {
    ogg_packet wrapped = Wrap(packet);
    if (packet.empty() || vorbis_synthesis(&_block, &wrapped) != 0) return;
    vorbis_synthesis_blockin(&_dsp, &_block);
    float** planes = nullptr;
    while (const int frames = vorbis_synthesis_pcmout(&_dsp, &planes)) {
      for (int i = 0; i < frames; ++i) {
        for (int channel = 0; channel < Channels; ++channel) samples.push_back(planes[channel][i]);
      }
      // Marks the frames as taken; without it the loop would get the same ones forever.
      vorbis_synthesis_read(&_dsp, frames);
    }
  }

 private:
  static ogg_packet Wrap(std::string_view packet) {
    // The structure has no const pointer, hence the cast. It only points to the packet, whose
    // bytes must outlive its use.
    return {.packet = reinterpret_cast<unsigned char*>(const_cast<char*>(packet.data())),
            .bytes = static_cast<long>(packet.size()),
            .granulepos = -1};
  }

  // Three headers, the lengths of the first two in front.
  bool ReadHead(std::string_view head) {
    if (head.empty() || head[0] != 2) return false;
    head.remove_prefix(1);
    std::size_t sizes[2] = {};
    for (std::size_t& size : sizes) {
      // A size is a sum of bytes that goes on as long as they are 255: 255 and 45 make 300. The
      // third header gets no size and takes the rest.
      std::uint8_t part = 255;
      while (part == 255) {
        if (head.empty()) return false;
        part = static_cast<std::uint8_t>(head.front());
        size += part;
        head.remove_prefix(1);
      }
    }
    if (sizes[0] + sizes[1] > head.size()) return false;
    const std::string_view parts[] = {head.substr(0, sizes[0]), head.substr(sizes[0], sizes[1]),
                                      head.substr(sizes[0] + sizes[1])};
    for (int i = 0; i < 3; ++i) {
      ogg_packet wrapped = Wrap(parts[i]);
      // The library accepts the first header only when it is marked as the beginning of the
      // stream.
      wrapped.b_o_s = i == 0;
      if (vorbis_synthesis_headerin(&_info, &_comment, &wrapped) != 0) return false;
    }
    return _info.channels > 0 && _info.channels <= 8 && _info.rate > 0 && _info.rate <= 192'000;
  }

  vorbis_info _info;
  vorbis_comment _comment;
  vorbis_dsp_state _dsp;
  vorbis_block _block;
  long _lastSize = 0;
};

}  // namespace

// The film needs at least one packet of sound, since the first one's time is read here.
WebmSound::WebmSound(std::shared_ptr<const WebmFile> film) : _film(std::move(film)) {
  if (_film->IsOpus) {
    _decoder = std::make_unique<OpusPackets>(_film->SoundHead);
  } else {
    _decoder = std::make_unique<VorbisPackets>(_film->SoundHead);
  }
  std::int64_t end = 0;
  for (const WebmFile::Packet& packet : _film->Sounds) {
    _starts.push_back(end);
    end += _decoder->LengthOf(_film->BytesOf(packet));
  }
  // One entry more than there are packets: three Opus packets of 960 frames give 0, 960, 1920 and
  // 2880. Read relies on it for the end of the last packet.
  _starts.push_back(end);
  const double begin = std::clamp(_film->Sounds.front().Time, 0.0, _film->Seconds);
  // Added to a frame of the film it gives the decoder's frame. With a lead of 312 and sound from
  // 0.5 s on it is 312 - 24,000 = -23,688, so film frame 24,000 is decoder frame 312.
  _shift = _decoder->Lead - std::llround(begin * _decoder->Rate);
}

WebmSound::~WebmSound() = default;

SoundFormat WebmSound::Format() const {
  const std::int64_t frames = std::clamp<std::int64_t>(_starts.back() - _shift, 0, MostFrames);
  return {static_cast<int>(frames), _decoder->Channels, _decoder->Rate};
}

void WebmSound::Read(std::span<float> samples, std::int64_t frame) {
  // Whatever is not overwritten below stays silent, also after the last packet.
  std::ranges::fill(samples, 0.0f);
  const int channels = _decoder->Channels;
  std::int64_t at = frame + _shift;
  if (at < 0) {
    // The film begins before its sound.
    const std::size_t silent = std::min<std::size_t>(samples.size(), -at * channels);
    samples = samples.subspan(silent);
    at += static_cast<std::int64_t>(silent) / channels;
  }
  if (samples.empty()) return;
  // The start of the next packet is still no jump, so reading straight on never restarts the
  // decoder.
  if (at < _at || at > _starts[_next]) GoTo(at);
  while (!samples.empty()) {
    const std::size_t start = (at - _at) * channels;
    // Also passes over the packets of the run-up: they are decoded, but the wanted frame lies
    // behind them.
    if (start >= _decoded.size()) {
      if (_next >= _film->Sounds.size()) return;
      _at = _starts[_next];
      _decoded.clear();
      _decoder->Decode(_film->BytesOf(_film->Sounds[_next]), _decoded);
      // A damaged packet may give too little; silence fills it up to the reckoned length, so that
      // later packets keep their time.
      _decoded.resize((_starts[_next + 1] - _at) * channels);
      ++_next;
      continue;
    }
    const std::size_t count = std::min(samples.size(), _decoded.size() - start);
    std::copy_n(_decoded.begin() + static_cast<std::ptrdiff_t>(start), count, samples.begin());
    samples = samples.subspan(count);
    at += static_cast<std::int64_t>(count) / channels;
  }
}

void WebmSound::GoTo(std::int64_t frame) {
  // Finds the packet that holds the frame. With packets of 960, frame 5000 lies in packet 5, so
  // decoding begins at packet 1 and _at becomes 960.
  const auto after = std::ranges::upper_bound(_starts, frame);
  const std::size_t packet = std::max<std::ptrdiff_t>(after - _starts.begin() - 1, 0);
  _next = packet > RunUp ? packet - RunUp : 0;
  _at = _starts[_next];
  _decoded.clear();
  _decoder->Restart();
}

}  // namespace Zorvan
