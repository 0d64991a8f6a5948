#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace Zorvan {

// What a WebM file tells of its first track of pictures and its first of sound, and where their
// packets lie.
struct WebmFile {
  // Of a picture, in pixels: every GPU can show that.
  static constexpr unsigned LongestSide = 2048;

  struct Packet {
    std::uint64_t Offset = 0;
    std::uint32_t Size = 0;
    // Where decoding has to begin to get this one: itself or a packet before it.
    std::uint32_t Key = 0;
    // In seconds.
    double Time = 0;
  };

  // Throws std::runtime_error for what is no such file, is damaged or beyond the bounds.
  static std::shared_ptr<const WebmFile> Read(std::string bytes, const std::string& name);

  std::string_view BytesOf(const Packet& packet) const {
    return std::string_view(Bytes).substr(packet.Offset, packet.Size);
  }

  std::string Bytes;
  double Seconds = 0;

  bool IsVp9 = false;
  int Width = 0, Height = 0;
  std::vector<Packet> Pictures;

  bool IsOpus = false;
  int Channels = 0, Rate = 0;
  // What the codec needs to know before the first packet.
  std::string SoundHead;
  std::vector<Packet> Sounds;
};

}  // namespace Zorvan
