#pragma once

#include <memory>
#include <span>
#include <vector>

namespace RubberBand {
class RubberBandStretcher;
}

namespace Zorvan {

class AudioClip;

// From this frame of a song on, whatever channels it has: left and right in turn.
void ReadSong(const AudioClip& song, int frame, std::span<float> samples);

// A song in another key, at another speed: left and right samples at the mixer's rate. One thread
// at a time.
class SongStretch {
 public:
  explicit SongStretch(std::shared_ptr<const AudioClip> song);
  ~SongStretch();

  // The next sample to be made is the one of this frame of the song.
  void Start(int frame, int key, double speed);
  void Make(std::span<float> samples);

 private:
  void Feed();
  // Interleaved; returns how many frames there were.
  std::size_t Fetch(std::span<float> samples);

  const std::shared_ptr<const AudioClip> _song;
  const std::unique_ptr<RubberBand::RubberBandStretcher> _stretcher;
  int _frame = 0;
  std::vector<float> _both, _left, _right;
};

}  // namespace Zorvan
