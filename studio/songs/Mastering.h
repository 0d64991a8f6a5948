#pragma once

#include <array>
#include <functional>
#include <vector>

#include "studio/songs/Wave.h"

namespace Zorvan::Studio::Band {

// Integrated, in LUFS (ITU-R BS.1770); -70 for silence.
double Loudness(const Stereo& wave);
// Of each tenth of a second, weighted as the ear does: the mean square of both sides.
std::vector<double> HeardPower(const Stereo& wave);

// In dB, over the samples.
double TruePeak(const Stereo& wave);

// How loud the octaves around 63 Hz, 125 Hz ... 8 and 14 kHz are, in dB above those of the average
// record, and all of them above their mean. Counts only where `counts` of the seconds, if given.
using OctaveBands = std::array<float, 9>;
OctaveBands CompareWithRecord(const Stereo& wave,
                              const std::function<bool(double seconds)>& counts = {});

// Brings the octave bands of a mix near those of the average record.
void Balance(Stereo& wave);
// Quiet parts get some of the highs of the loud ones, and lone bright instruments lose some.
void EvenHighs(Stereo& wave);
// Makes room for a singer between 1 and 3 kHz wherever `isSung` of the seconds.
void LeaveRoom(Stereo& wave, const std::function<bool(double seconds)>& isSung);
// Brings it to the glue, the loudness and the peaks of a finished record.
void Finish(Stereo& wave, float loudness);

}  // namespace Zorvan::Studio::Band
