#pragma once

#include <cstdint>
#include <memory>
#include <span>
#include <string>
#include <vector>

namespace Zorvan {

class Texture;
struct WebmFile;

// Writes a film: WebM with VP9 and Opus, and a key picture every two seconds so that it can be
// watched from anywhere.
//   VideoWriter film(1280, 720, 30);
//   for (…) film.AddPicture(*camera->Target->ReadBack());
//   film.SetSound(mix);
//   WriteFileAtomically("Trailer.webm", film.Finish());
class VideoWriter {
 public:
  // Quality runs from 0 to 1. Throws std::invalid_argument for a size that no film has.
  VideoWriter(int width, int height, int picturesPerSecond, float quality = 0.6f);
  ~VideoWriter();

  // Of the film's size.
  void AddPicture(const Texture& picture);
  // The pictures of another film of this size, as they are.
  void AddFilm(const WebmFile& film);
  // The whole sound: left and right in turn, 48,000 a second.
  void SetSound(std::span<const float> samples);
  // The file's bytes; nothing can be added after it.
  std::string Finish();

 private:
  struct Packet {
    // In milliseconds, as the file counts.
    std::int64_t Time = 0;
    bool IsKey = false;
    bool IsSound = false;
    std::string Bytes;
  };
  struct Encoder;

  void TakePackets();
  std::string Head(double seconds) const;

  const int _width, _height, _rate;
  std::unique_ptr<Encoder> _encoder;
  std::int64_t _count = 0;
  // The next picture can't build on the one before.
  bool _isAfterFilm = false;
  std::vector<Packet> _packets;
  int _soundLead = -1;
};

}  // namespace Zorvan
