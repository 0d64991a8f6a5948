#pragma once

#include <functional>
#include <string>
#include <vector>

namespace Zorvan::Studio {

class Work;

// A sound as a function of the seconds since it began.
struct Sound {
  float Seconds = 0;
  std::function<float(float)> At;
};

// A stereo recording that sounds are laid into. On a loop what sticks out at the end comes in at
// the beginning, so that it has no seam.
class Track {
 public:
  static constexpr int Rate = 32'000;
  static Track Once(float seconds) { return {seconds, false}; }
  static Track Loop(float seconds) { return {seconds, true}; }

  float Seconds() const { return static_cast<float>(_samples.size() / 2) / Rate; }
  // `side` runs from -1, left, to 1.
  Track& Add(float at, const Sound& sound, float level = 1, float side = 0);
  // Another recording over this one.
  Track& Lay(float at, const Track& other, float level = 1);
  // Puts it into a room: `wet` is the part of the echo, `size` from 0 to 1 how long that lasts.
  Track& Echo(float wet, float size);
  // As Ogg or WAV, by the path's ending, with its loudest sample at `peak`.
  void Write(Work& work, const std::string& path, float peak) const;
  // Left and right in turn, 48,000 a second.
  std::vector<float> ForFilm(float peak) const;

 private:
  Track(float seconds, bool isLoop);
  std::vector<float> Finished(float peak) const;

  std::vector<float> _samples;
  bool _isLoop;
};

}  // namespace Zorvan::Studio
