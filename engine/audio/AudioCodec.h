#pragma once

#include <functional>
#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace Zorvan {

class AudioClip;

// Ogg Vorbis or WAV, told apart by content. Throws std::runtime_error for anything else and for
// damaged data.
std::shared_ptr<AudioClip> DecodeAudio(std::string_view bytes, std::string name);

// The same, but Ogg is decoded while it plays, which takes no time now and little memory. Damage
// within the sound is then silence.
std::shared_ptr<AudioClip> OpenAudio(std::string bytes, std::string name);

// 16-bit PCM: a header of 44 bytes and the samples, each cut towards zero.
std::string EncodeWav(const AudioClip& clip);
std::string EncodeWav(std::span<const float> samples, int channels, int rate);

std::string EncodeOgg(const AudioClip& clip, float quality = 0.5f);

// Ogg Vorbis piece by piece, for recordings too long to be held in memory.
class OggWriter {
 public:
  using Sink = std::function<void(std::string_view bytes)>;
  using Comments = std::vector<std::pair<std::string, std::string>>;

  // Quality runs from -0.1 to 1. The headers go to the sink at once.
  // The same sound with the same serial number gives the same bytes.
  OggWriter(int channels, int rate, float quality, const Comments& comments, Sink sink,
            int serial = 1);
  ~OggWriter();

  // Whole frames, interleaved by channel.
  void Write(std::span<const float> samples);
  // Ends the stream; nothing can be written after it.
  void Finish();

 private:
  struct Encoder;

  void WritePackets();

  Sink _sink;
  std::unique_ptr<Encoder> _encoder;
};

}  // namespace Zorvan
