#pragma once

#include <string>
#include <vector>

#include "studio/songs/Song.h"
#include "studio/songs/Wave.h"

namespace Zorvan::Studio::Band {

// In LUFS, without what rings on behind the song.
std::vector<double> LoudnessOfSections(const Song& song, const Stereo& wave);

// What a critic hears in a finished recording.
struct Review {
  double Loudness = 0, Peak = 0;  // in LUFS and dB
  double Range = 0;               // dB from the quietest section to the loudest
  double Farthest = 0;            // dB that an octave band is off the average record at most
  double Room = 0;                // dB that the octave around 2 kHz steps back for the singer
  double Likeness = 0;            // of left and right, from 0 to 1
  std::vector<std::string> Faults;
};
Review Hear(const Song& song, const Stereo& wave);

}  // namespace Zorvan::Studio::Band
