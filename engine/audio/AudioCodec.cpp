/*
 * Converts between sound files and clips. DecodeAudio tells WAV from Ogg Vorbis by the first bytes
 * and unpacks the whole sound into floats, while OpenAudio leaves an Ogg file compressed and gives
 * the clip a reader that decodes on demand. The encoders take samples the other way, into 16-bit
 * WAV or into Ogg. OggWriter hands its pages to a sink as they fill up: the constructor sends the
 * headers, Write may follow many times, and Finish must come last to bring out the rest.
 */
#include "engine/audio/AudioCodec.h"

#include <vorbis/vorbisenc.h>
#include <vorbis/vorbisfile.h>

#include <algorithm>
#include <limits>

#include "engine/audio/AudioClip.h"
#include "engine/audio/SoundReader.h"

namespace Zorvan {

namespace {

// Also keeps the rate small enough for the int that a clip stores.
constexpr int MaxRate = 384'000;

[[noreturn]] void ThrowDamaged(const std::string& name) {
  throw std::runtime_error("Not a sound that can be read: " + name);
}

// The WAV fields and the samples are little-endian, as is every machine we run on.
template <typename T>
T Load(std::string_view bytes, std::size_t offset) {
  // Copied, since the offset needn't be aligned for the type. The caller sees to it that the whole
  // value lies within the bytes.
  T value;
  std::memcpy(&value, bytes.data() + offset, sizeof(T));
  return value;
}

template <typename T>
void Append(std::string& bytes, T value) {
  bytes.append(reinterpret_cast<const char*>(&value), sizeof(T));
}

enum WavFormat : std::uint16_t { Pcm = 1, Float = 3, Extensible = 0xFFFE };

float LoadWavSample(std::string_view data, std::size_t offset, WavFormat format, int bits) {
  if (format == Float) return Load<float>(data, offset);
  // Samples of 8 bits are unsigned with silence at 128, so 0 becomes -1 and 255 becomes 127/128.
  // The wider ones are signed.
  if (bits == 8) return (static_cast<std::uint8_t>(data[offset]) - 128) / 128.0f;
  if (bits == 16) return Load<std::int16_t>(data, offset) / 32768.0f;
  // Divided as a double, because a float can't hold all 32-bit integers exactly.
  if (bits == 32) return static_cast<float>(Load<std::int32_t>(data, offset) / 2147483648.0);
  // 24 bits are put together from an unsigned lower part and a signed top byte, which carries the
  // sign: the bytes 00 00 80 give -128 * 65536 = -8388608, and so -1.
  const auto low = Load<std::uint16_t>(data, offset);
  const auto high = static_cast<std::int8_t>(data[offset + 2]);
  return static_cast<float>(high * 65536 + low) / 8388608.0f;
}

std::shared_ptr<AudioClip> DecodeWav(std::string_view bytes, std::string name) {
  std::string_view format, data;
  // The chunks begin after the 12 bytes of the RIFF header. The search ends at "data", so the
  // format has to come before it, or the file is refused.
  for (std::size_t at = 12; at + 8 <= bytes.size();) {
    const auto id = bytes.substr(at, 4);
    const std::size_t size = Load<std::uint32_t>(bytes, at + 4);
    // Recorders that were cut off leave a size that is too large.
    const auto chunk = bytes.substr(at + 8, size);
    if (id == "fmt ") format = chunk;
    if (id == "data") {
      data = chunk;
      break;
    }
    // Chunks are padded to an even length: one of 5 bytes takes up 8 + 5 + 1 = 14.
    at += 8 + size + size % 2;
  }
  // The fields read below reach up to byte 16.
  if (format.size() < 16) ThrowDamaged(name);
  auto kind = static_cast<WavFormat>(Load<std::uint16_t>(format, 0));
  // The extensible form keeps the actual format further back, in bytes 24 and 25. If the chunk is
  // too short for that, the kind stays Extensible and is refused below.
  if (kind == Extensible && format.size() >= 26) {
    kind = static_cast<WavFormat>(Load<std::uint16_t>(format, 24));
  }
  const int channels = Load<std::uint16_t>(format, 2);
  const auto rate = Load<std::uint32_t>(format, 4);
  const int bits = Load<std::uint16_t>(format, 14);
  const bool isKnown = kind == Float
                           ? bits == 32
                           : kind == Pcm && (bits == 8 || bits == 16 || bits == 24 || bits == 32);
  if (!isKnown || channels == 0 || rate == 0 || rate > MaxRate) ThrowDamaged(name);

  const std::size_t width = static_cast<std::size_t>(bits) / 8;
  // A sample that was cut off at the end is left out by the division, and the clip drops an
  // unfinished frame. Without a data chunk this becomes a clip of no frames.
  std::vector<float> samples(data.size() / width);
  for (std::size_t i = 0; i < samples.size(); ++i) {
    samples[i] = LoadWavSample(data, i * width, kind, bits);
  }
  return std::make_shared<AudioClip>(std::move(name), std::move(samples), channels,
                                     static_cast<int>(rate));
}

// Reads an Ogg file out of memory.
struct MemoryFile {
  // Only a view: the bytes have to outlive the file and whatever decodes from it.
  std::string_view Bytes;
  std::size_t Position = 0;

  static std::size_t Read(void* target, std::size_t size, std::size_t count, void* self) {
    auto* file = static_cast<MemoryFile*>(self);
    // Near the end the part is shorter than asked for, and at the end it is empty. The position
    // can't be past the end, since Seek refuses to go there.
    const auto part = file->Bytes.substr(file->Position, size * count);
    std::memcpy(target, part.data(), part.size());
    file->Position += part.size();
    // Counts whole items, as fread does.
    return size > 0 ? part.size() / size : 0;
  }

  static int Seek(void* self, ogg_int64_t offset, int origin) {
    auto* file = static_cast<MemoryFile*>(self);
    const auto size = static_cast<ogg_int64_t>(file->Bytes.size());
    const auto start = origin == SEEK_SET   ? 0
                       : origin == SEEK_CUR ? static_cast<ogg_int64_t>(file->Position)
                                            : size;
    // A target outside the bytes fails and leaves the position alone. The end itself is allowed,
    // which lets the decoder find out the length.
    if (start + offset < 0 || start + offset > size) return -1;
    file->Position = static_cast<std::size_t>(start + offset);
    return 0;
  }

  static long Tell(void* self) {
    return static_cast<long>(static_cast<MemoryFile*>(self)->Position);
  }
};

// Clears what the decoder has allocated. The OggVorbis_File itself isn't freed, as it lies on the
// stack or in a reader.
struct CloseVorbis {
  void operator()(OggVorbis_File* file) const { ov_clear(file); }
};

std::shared_ptr<AudioClip> DecodeOgg(std::string_view bytes, std::string name) {
  MemoryFile memory{bytes};
  OggVorbis_File file;
  // There is no function for closing, because the bytes belong to someone else.
  const ov_callbacks callbacks{MemoryFile::Read, MemoryFile::Seek, nullptr, MemoryFile::Tell};
  if (ov_open_callbacks(&memory, &file, nullptr, 0, callbacks) != 0) ThrowDamaged(name);
  // Set up only after the opening has succeeded, so that each throw from here on clears the
  // decoder.
  const std::unique_ptr<OggVorbis_File, CloseVorbis> close(&file);

  const int channels = ov_info(&file, 0)->channels;
  const long rate = ov_info(&file, 0)->rate;
  if (channels <= 0 || rate <= 0 || rate > MaxRate) ThrowDamaged(name);

  // Grows with what is decoded: the length that a file announces may be anything.
  std::vector<float> samples;
  int link = 0;
  float** planes = nullptr;
  while (const long frames = ov_read_float(&file, &planes, 4096, &link)) {
    const vorbis_info* info = ov_info(&file, link);
    // An Ogg file can be a chain of streams, each with its own format, but a clip has just one.
    // Any error while decoding, even a hole, refuses the file here, unlike in OggReader.
    if (frames < 0 || info->channels != channels || info->rate != rate) ThrowDamaged(name);
    const auto start = samples.size();
    samples.resize(start + static_cast<std::size_t>(frames) * channels);
    for (int channel = 0; channel < channels; ++channel) {
      // The decoder gives one plane for each channel and the clip wants them interleaved: in
      // stereo, channel 1 starts one sample further on and moves by 2.
      float* target = samples.data() + start + channel;
      for (long i = 0; i < frames; ++i) target[i * channels] = planes[channel][i];
    }
  }
  return std::make_shared<AudioClip>(std::move(name), std::move(samples), channels,
                                     static_cast<int>(rate));
}

class OggReader final : public ISoundReader {
 public:
  // The decoder keeps the address of `_memory`, which looks into `_bytes`, so a reader must stay
  // where it was built.
  OggReader(std::string bytes, const std::string& name)
      : _bytes(std::move(bytes)), _memory{_bytes} {
    const ov_callbacks callbacks{MemoryFile::Read, MemoryFile::Seek, nullptr, MemoryFile::Tell};
    if (ov_open_callbacks(&_memory, &_file, nullptr, 0, callbacks) != 0) ThrowDamaged(name);
    _close.reset(&_file);
    const vorbis_info* first = ov_info(&_file, 0);
    const ogg_int64_t frames = ov_pcm_total(&_file, -1);
    // The channels are tested first, since they divide at the end. That limit keeps the number of
    // samples within an int: in stereo, at most 1073741823 frames.
    bool isKnown = first->channels > 0 && first->rate > 0 && first->rate <= MaxRate &&
                   frames >= 0 && frames <= std::numeric_limits<int>::max() / first->channels;
    for (long link = 1; link < ov_streams(&_file); ++link) {
      const vorbis_info* info = ov_info(&_file, static_cast<int>(link));
      isKnown &= info->channels == first->channels && info->rate == first->rate;
    }
    if (!isKnown) ThrowDamaged(name);
    _format = {static_cast<int>(frames), first->channels, static_cast<int>(first->rate)};
  }

  SoundFormat Format() const override { return _format; }

  void Read(std::span<float> samples, std::int64_t frame) override {
    // Each early return below thus leaves silence in the part that wasn't reached.
    std::ranges::fill(samples, 0.0f);
    // Reading on from where the last call stopped needs no seek.
    if (ov_pcm_tell(&_file) != frame && ov_pcm_seek(&_file, frame) != 0) return;
    const auto count = static_cast<std::int64_t>(samples.size()) / _format.Channels;
    int link = 0;
    float** planes = nullptr;
    while (true) {
      // After a damaged part it is further on than what has been read.
      const std::int64_t at = ov_pcm_tell(&_file) - frame;
      if (at < 0 || at >= count) return;
      // Asks for no more than is still missing, so the decoder can't write past the end of
      // `samples`.
      const long frames = ov_read_float(&_file, &planes, static_cast<int>(count - at), &link);
      // A hole is passed over; at anything else it would stand still.
      if (frames == 0 || (frames < 0 && frames != OV_HOLE)) return;
      for (int channel = 0; channel < _format.Channels; ++channel) {
        float* target = samples.data() + at * _format.Channels + channel;
        // For a hole `frames` is negative and nothing is copied. The next round takes the new
        // position from the decoder, and the gap stays silent.
        for (long i = 0; i < frames; ++i) target[i * _format.Channels] = planes[channel][i];
      }
    }
  }

 private:
  const std::string _bytes;
  MemoryFile _memory;
  OggVorbis_File _file;
  // Declared after the file and its memory, so it is destroyed before them and ov_clear still
  // finds both.
  std::unique_ptr<OggVorbis_File, CloseVorbis> _close;
  SoundFormat _format;
};

std::vector<float> AllSamples(const AudioClip& clip) {
  std::vector<float> samples(static_cast<std::size_t>(clip.Frames()) * clip.Channels());
  clip.Read(samples);
  return samples;
}

}  // namespace

std::shared_ptr<AudioClip> DecodeAudio(std::string_view bytes, std::string name) {
  if (bytes.starts_with("OggS")) return DecodeOgg(bytes, std::move(name));
  // "WAVE" is looked for at the end of the first 12 bytes, after the size. Shorter input just
  // yields a shorter piece.
  if (bytes.starts_with("RIFF") && bytes.substr(0, 12).ends_with("WAVE")) {
    return DecodeWav(bytes, std::move(name));
  }
  ThrowDamaged(name);
}

std::shared_ptr<AudioClip> OpenAudio(std::string bytes, std::string name) {
  if (!bytes.starts_with("OggS")) return DecodeAudio(bytes, std::move(name));
  // The reader needs the name only for its error, so the name can be moved into the clip
  // afterwards.
  auto reader = std::make_unique<OggReader>(std::move(bytes), name);
  return std::make_shared<AudioClip>(std::move(name), std::move(reader));
}

std::string EncodeWav(const AudioClip& clip) {
  return EncodeWav(AllSamples(clip), clip.Channels(), clip.Rate());
}

std::string EncodeWav(std::span<const float> samples, int channels, int rate) {
  const auto dataSize = static_cast<std::uint32_t>(samples.size() * 2);
  std::string bytes;
  // 44 bytes come before the samples: 12 for RIFF, 24 for the format chunk and 8 for the head of
  // the data.
  bytes.reserve(44 + dataSize);
  bytes += "RIFF";
  // The size leaves out the first 8 bytes: 100 stereo frames make 400 bytes of data, so 436 is
  // written and the file has 444.
  Append<std::uint32_t>(bytes, 36 + dataSize);
  bytes += "WAVEfmt ";
  Append<std::uint32_t>(bytes, 16);
  Append<std::uint16_t>(bytes, Pcm);
  Append<std::uint16_t>(bytes, static_cast<std::uint16_t>(channels));
  Append<std::uint32_t>(bytes, static_cast<std::uint32_t>(rate));
  // Bytes per second, then bytes per frame: 176400 and 4 for stereo at 44100.
  Append<std::uint32_t>(bytes, static_cast<std::uint32_t>(rate * channels * 2));
  Append<std::uint16_t>(bytes, static_cast<std::uint16_t>(channels * 2));
  Append<std::uint16_t>(bytes, 16);
  bytes += "data";
  Append<std::uint32_t>(bytes, dataSize);
  for (float sample : samples) {
    // "Not a number" would be undefined as an integer.
    const float value = std::isnan(sample) ? 0 : std::clamp(sample, -1.0f, 1.0f);
    // Scaled by 32767, so that 1 still fits into 16 bits. The cast cuts off the fraction: 0.5
    // gives 16383.
    Append(bytes, static_cast<std::int16_t>(value * 32767.0f));
  }
  return bytes;
}

std::string EncodeOgg(const AudioClip& clip, float quality) {
  std::string bytes;
  OggWriter writer(clip.Channels(), clip.Rate(), quality, {},
                   [&bytes](std::string_view part) { bytes += part; });
  writer.Write(AllSamples(clip));
  // Without this the end of the sound would be missing from `bytes`, since the writer's destructor
  // sends nothing.
  writer.Finish();
  return bytes;
}

// The states of libvorbis and libogg for one stream. They are set up one upon the other and
// cleared in reverse. `Dsp` keeps a pointer to `Info`, so an encoder must not be moved.
struct OggWriter::Encoder {
  Encoder(int channels, int rate, float quality, int serial) {
    vorbis_info_init(&Info);
    if (vorbis_encode_init_vbr(&Info, channels, rate, quality) != 0) {
      // The destructor doesn't run when the constructor throws, so this is cleared by hand.
      vorbis_info_clear(&Info);
      throw std::invalid_argument("Ogg Vorbis can't hold this format.");
    }
    vorbis_analysis_init(&Dsp, &Info);
    vorbis_block_init(&Dsp, &Block);
    ogg_stream_init(&Stream, serial);
  }

  ~Encoder() {
    ogg_stream_clear(&Stream);
    vorbis_block_clear(&Block);
    vorbis_dsp_clear(&Dsp);
    vorbis_info_clear(&Info);
  }

  vorbis_info Info;
  vorbis_dsp_state Dsp;
  vorbis_block Block;
  ogg_stream_state Stream;
};

namespace {

// The page points into memory of the stream, which is good only until the stream is used again. A
// sink has to use or copy the bytes before it returns.
void WritePage(const OggWriter::Sink& sink, const ogg_page& page) {
  sink({reinterpret_cast<const char*>(page.header), static_cast<std::size_t>(page.header_len)});
  sink({reinterpret_cast<const char*>(page.body), static_cast<std::size_t>(page.body_len)});
}

}  // namespace

OggWriter::OggWriter(int channels, int rate, float quality, const Comments& comments, Sink sink,
                     int serial)
    : _sink(std::move(sink)), _encoder(std::make_unique<Encoder>(channels, rate, quality, serial)) {
  vorbis_comment tags;
  vorbis_comment_init(&tags);
  for (const auto& [name, value] : comments) {
    vorbis_comment_add_tag(&tags, name.c_str(), value.c_str());
  }
  ogg_packet headers[3];
  vorbis_analysis_headerout(&_encoder->Dsp, &tags, &headers[0], &headers[1], &headers[2]);
  // The header packets already hold the tags in packed form.
  vorbis_comment_clear(&tags);
  for (auto& header : headers) ogg_stream_packetin(&_encoder->Stream, &header);
  // The sound starts on a page of its own.
  ogg_page page;
  while (ogg_stream_flush(&_encoder->Stream, &page) != 0) WritePage(_sink, page);
}

// Stands here because destroying the encoder needs its full type.
OggWriter::~OggWriter() = default;

void OggWriter::Write(std::span<const float> samples) {
  const auto channels = static_cast<std::size_t>(_encoder->Info.channels);
  // Goes in steps of at most 4096 frames, which bounds the encoder's buffer: 10000 frames go in as
  // 4096, 4096 and 1808. Samples that don't fill a frame at the end are dropped, not kept for the
  // next call.
  while (samples.size() >= channels) {
    const auto frames = std::min<std::size_t>(samples.size() / channels, 4096);
    float** planes = vorbis_analysis_buffer(&_encoder->Dsp, static_cast<int>(frames));
    for (std::size_t channel = 0; channel < channels; ++channel) {
      for (std::size_t i = 0; i < frames; ++i) planes[channel][i] = samples[i * channels + channel];
    }
    vorbis_analysis_wrote(&_encoder->Dsp, static_cast<int>(frames));
    WritePackets();
    samples = samples.subspan(frames * channels);
  }
}

void OggWriter::Finish() {
  // Zero frames tell the encoder that the sound is over. It then gives out what it had held back
  // and marks the last packet, so nothing may be written afterwards.
  vorbis_analysis_wrote(&_encoder->Dsp, 0);
  WritePackets();
  ogg_page page;
  while (ogg_stream_flush(&_encoder->Stream, &page) != 0) WritePage(_sink, page);
}

// Takes out all that the encoder can finish by now. A block needs some of the sound that follows
// it, so a short Write may yield nothing until a later one or Finish.
void OggWriter::WritePackets() {
  while (vorbis_analysis_blockout(&_encoder->Dsp, &_encoder->Block) == 1) {
    // Without a packet of its own here, the block goes through the bitrate management, which hands
    // out the packets below.
    vorbis_analysis(&_encoder->Block, nullptr);
    vorbis_bitrate_addblock(&_encoder->Block);
    ogg_packet packet;
    // Only pages that are full enough go to the sink. The rest waits in the stream until Finish
    // flushes it.
    while (vorbis_bitrate_flushpacket(&_encoder->Dsp, &packet) == 1) {
      ogg_stream_packetin(&_encoder->Stream, &packet);
      ogg_page page;
      while (ogg_stream_pageout(&_encoder->Stream, &page) != 0) WritePage(_sink, page);
    }
  }
}

}  // namespace Zorvan
