#pragma once

#include <memory>
#include <mutex>
#include <span>
#include <string>
#include <vector>

namespace Zorvan {

class ISoundReader;
class SoundPieces;

// Samples between -1 and 1, interleaved by channel. A clip may be written while it plays, unless it
// is decoded while it plays.
class AudioClip {
 public:
  // Silent at first; a clip of no frames is legal.
  AudioClip(std::string name, int frames, int channels, int rate);
  AudioClip(std::string name, std::vector<float> samples, int channels, int rate);
  AudioClip(std::string name, std::unique_ptr<ISoundReader> compressed);

  const std::string& Name() const { return _name; }
  int Frames() const { return _frames; }
  int Channels() const { return _channels; }
  int Rate() const { return _rate; }
  double Seconds() const { return static_cast<double>(_frames) / _rate; }

  // From a frame on; what lies outside the clip reads as silence and isn't written.
  void Read(std::span<float> samples, int frame = 0) const;
  void Write(std::span<const float> samples, int frame = 0);

 private:
  const std::string _name;
  const int _channels;
  const int _rate;
  const int _frames;
  const std::shared_ptr<SoundPieces> _pieces;
  // The sound device's thread reads too.
  mutable std::mutex _mutex;
  std::vector<float> _samples;
};

}  // namespace Zorvan
