/*
 * Half of this measures a mix and half of it changes one. HeardPower feeds Loudness, PeakFinder
 * serves both TruePeak and Limit, and CompareWithRecord tells Balance which octave bands stand
 * out. EvenHighs and LeaveRoom shape the sound over time, the latter where someone sings. Finish
 * sets the level and limits the peaks, so it belongs after whatever else alters the wave.
 */
#include "studio/songs/Mastering.h"

#include <algorithm>
#include <array>
#include <deque>

#include "studio/songs/Biquad.h"

namespace Zorvan::Studio::Band {

namespace {

// The octave bands of a finished pop record, in dB: published averages fall by 5 dB an octave in
// the narrow-band spectrum from 100 Hz to 4 kHz, which makes 2 dB in octave bands, and more above.
struct OctaveBand {
  float Hertz, Level;
};
// Only the differences between bands count, since CompareWithRecord takes the mean off: adding the
// same number to all of them changes nothing.
constexpr std::array<OctaveBand, 9> RecordBalance = {{{63, -1},
                                                      {125, 0},
                                                      {250, -2},
                                                      {500, -4},
                                                      {1000, -6},
                                                      {2000, -8},
                                                      {4000, -10.5f},
                                                      {8000, -14.5f},
                                                      {14'000, -20}}};
void Compress(Stereo& wave, float threshold, float ratio) {
  const float attack = 1 - std::exp(-1 / (0.015f * Rate));
  const float release = 1 - std::exp(-1 / (0.18f * Rate));
  float level = 0, gain = 1;
  for (std::size_t i = 0; i < wave.Size(); ++i) {
    // One level for both sides, so that they get the same gain and the stereo picture does not
    // sway.
    const float power = (wave.Left[i] * wave.Left[i] + wave.Right[i] * wave.Right[i]) / 2;
    level += (power - level) * (power > level ? attack : release);
    if (i % 16 == 0) {
      const float over = 10 * std::log10(level + 1e-9f) - threshold;
      // With a ratio of 1.6, a level 8 dB over the threshold is turned down by 8 * 0.375 = 3 dB,
      // which leaves 5 dB over.
      gain = over > 0 ? FromDecibels(-over * (1 - 1 / ratio)) : 1;
    }
    wave.Left[i] *= gain;
    wave.Right[i] *= gain;
  }
}

// The highest that the curve through the samples gets between this one and the next.
class PeakFinder {
 public:
  PeakFinder() {
    for (int phase = 0; phase < 3; ++phase) {
      for (int tap = 0; tap < Taps; ++tap) {
        // The three phases stand for a quarter, a half and three quarters of the way to the next
        // sample. x is therefore never whole, and the division by it below cannot meet zero.
        const float x = tap - Taps / 2 + 1 - (phase + 1) / 4.f;
        const float window = std::cos(Pi * x / (Taps + 1));
        _taps[phase][tap] = std::sin(Pi * x) / (Pi * x) * window * window;
      }
    }
  }
  float At(const Samples& wave, std::size_t i) const {
    float peak = std::abs(wave[i]);
    // Near either end the taps would reach outside the wave, so the sample itself has to do.
    if (i < Taps || i + Taps >= wave.size()) return peak;
    for (const auto& phase : _taps) {
      float sum = 0;
      for (int tap = 0; tap < Taps; ++tap) sum += phase[tap] * wave[i + tap - Taps / 2 + 1];
      peak = std::max(peak, std::abs(sum));
    }
    return peak;
  }

 private:
  static constexpr int Taps = 12;
  float _taps[3][Taps];
};

// Looks ahead, so that the gain is down before the peak comes and nothing is ever clipped.
void Limit(Stereo& wave, float ceiling) {
  constexpr std::size_t ahead = Rate / 250;
  const float release = 1 - std::exp(-1 / (0.08f * Rate));
  const PeakFinder truePeak;
  const std::size_t size = wave.Size();
  Samples wanted(size, 1);
  for (std::size_t i = 0; i < size; ++i) {
    // Saves the costly search for quiet samples. The margin is there because the curve can rise
    // above its samples: a sine at a quarter of the rate may be caught at 0.707 of its peak.
    if (std::max(std::abs(wave.Left[i]), std::abs(wave.Right[i])) < ceiling * 0.7f) continue;
    const float peak = std::max(truePeak.At(wave.Left, i), truePeak.At(wave.Right, i));
    if (peak > ceiling) wanted[i] = ceiling / peak;
  }
  std::deque<std::size_t> lows;  // of the samples ahead, the lowest first
  std::vector<float> held(ahead, 1);
  // Matches the ones in `held`, so that the running mean starts at a gain of 1.
  double sum = ahead;
  float gain = 1;
  // Output lags by `ahead` samples, so the loop runs on past the end to finish the last ones.
  for (std::size_t i = 0; i < size + ahead; ++i) {
    if (i < size) {
      while (!lows.empty() && wanted[lows.back()] >= wanted[i]) lows.pop_back();
      lows.push_back(i);
    }
    while (!lows.empty() && lows.front() + ahead < i) lows.pop_front();
    const float least = lows.empty() ? 1 : wanted[lows.front()];
    // Down at once, but up again slowly, over about 80 ms. The mean over `held` turns the sudden
    // drop into a ramp.
    gain = std::min(least, gain + (1 - gain) * release);
    float& slot = held[i % ahead];
    sum += gain - slot;
    slot = gain;
    if (i < ahead) continue;
    // Every gain in this mean was taken while the sample being written was still among `lows`, so
    // none is above what it wanted, nor is their mean.
    wave.Left[i - ahead] *= static_cast<float>(sum / ahead);
    wave.Right[i - ahead] *= static_cast<float>(sum / ahead);
  }
}

}  // namespace

std::vector<double> HeardPower(const Stereo& wave) {
  constexpr std::size_t step = Rate / 10;
  std::vector<double> tenths(wave.Size() / step);
  const Biquad shelf = Biquad::LoudnessShelf(), high = Biquad::LoudnessHighPass();
  // Kept across the tenths, so that the filters do not swing in anew at each one. A remainder
  // shorter than a tenth is not measured.
  Biquad::BothPast shelfPast, highPast;
  for (std::size_t tenth = 0; tenth < tenths.size(); ++tenth) {
    Both power{};
    for (std::size_t i = tenth * step; i < (tenth + 1) * step; ++i) {
      const Both heard = high(shelf(Both{wave.Left[i], wave.Right[i]}, shelfPast), highPast);
      power += heard * heard;
    }
    tenths[tenth] = (power[0] + power[1]) / step;
  }
  return tenths;
}

double Loudness(const Stereo& wave) {
  const std::vector<double> tenths = HeardPower(wave);
  std::vector<double> blocks;
  for (std::size_t i = 0; i + 4 <= tenths.size(); ++i) {
    blocks.push_back((tenths[i] + tenths[i + 1] + tenths[i + 2] + tenths[i + 3]) / 4);
  }
  const auto mean = [&](double gate) {
    double sum = 0;
    int count = 0;
    for (const double block : blocks) {
      if (block > gate) sum += block, ++count;
    }
    // Stands in when no block passes the gate, so that silence, or a wave under 0.4 s, gives about
    // -70.7 and not minus infinity.
    return count ? sum / count : 1e-7;
  };
  // Two gates as in ITU-R BS.1770: blocks under -70 are dropped first, then those more than 10 dB
  // below the mean of the rest.
  return -0.691 + 10 * std::log10(mean(mean(std::pow(10, (-70 + 0.691) / 10)) / 10));
}

double TruePeak(const Stereo& wave) {
  const PeakFinder finder;
  float loudest = 1e-6f;
  for (const auto* side : {&wave.Left, &wave.Right}) {
    for (std::size_t i = 0; i < side->size(); ++i) {
      // Only samples near the loudest so far can raise it, so the others skip the search. Silence
      // ends at -120 dB.
      if (std::abs((*side)[i]) > loudest * 0.7f) loudest = std::max(loudest, finder.At(*side, i));
    }
  }
  return 20 * std::log10(loudest);
}

OctaveBands CompareWithRecord(const Stereo& wave, const std::function<bool(double)>& counts) {
  // Every third stretch of a fifth of a second tells enough. The filters swing in at first.
  constexpr std::size_t stretch = Rate / 5, swingIn = stretch / 8;
  std::vector<Biquad> filters;
  for (const OctaveBand& band : RecordBalance) {
    filters.push_back(Biquad::BandPass(band.Hertz, 1.4f));
  }
  std::array<double, RecordBalance.size()> energy;
  energy.fill(1e-9);
  for (std::size_t first = 0; first + stretch <= wave.Size(); first += 3 * stretch) {
    if (counts && !counts(double(first) / Rate)) continue;
    for (std::size_t i = 0; i < stretch; ++i) {
      // The sides are added up, so whatever is opposite in them cancels and is not seen in the
      // bands.
      const float sample = wave.Left[first + i] + wave.Right[first + i];
      for (std::size_t band = 0; band < filters.size(); ++band) {
        const float heard = filters[band](sample);
        if (i > swingIn) energy[band] += heard * heard;
      }
    }
  }
  OctaveBands levels;
  float mean = 0;
  for (std::size_t band = 0; band < levels.size(); ++band) {
    levels[band] = 10 * static_cast<float>(std::log10(energy[band])) - RecordBalance[band].Level;
    mean += levels[band] / levels.size();
  }
  // Takes the overall loudness out: what remains is how far a band stands above (positive) or
  // below the record's balance.
  for (float& level : levels) level -= mean;
  return levels;
}

void Balance(Stereo& wave) {
  constexpr float most = 6;
  // Neighbouring filters overlap, so the second round measures again and corrects what the first
  // one left.
  for (int round = 0; round < 2; ++round) {
    const OctaveBands off = CompareWithRecord(wave);
    std::vector<Biquad> filters;
    for (std::size_t band = 0; band < off.size(); ++band) {
      // A band 5 dB too loud is lowered by 3.5 dB; one that is 10 dB off stops at 6.
      const float gain = std::clamp(off[band] * -0.7f, -most, most);
      if (std::abs(gain) > 0.3f) {
        filters.push_back(Biquad::Peak(RecordBalance[band].Hertz, 1.1f, gain));
      }
    }
    Filter(wave, filters);
  }
}

void EvenHighs(Stereo& wave) {
  constexpr std::size_t step = Rate / 10;
  constexpr int around = 12;  // steps to either side that are heard together
  constexpr float part = 0.6f, least = -8, most = 10;
  const Biquad filter = Biquad::HighPass(3200);
  Biquad::BothPast past;
  // One more for the unfinished step at the end, which i / step reaches as well.
  const std::size_t steps = wave.Size() / step + 1;
  std::vector<float> highs(steps, 1e-7f), lows(steps, 1e-6f);
  for (std::size_t i = 0; i < wave.Size(); ++i) {
    const Both sample = {wave.Left[i], wave.Right[i]}, high = filter(sample, past);
    const Both highPower = high * high, lowPower = (sample - high) * (sample - high);
    highs[i / step] += highPower[0] + highPower[1];
    lows[i / step] += lowPower[0] + lowPower[1];
  }
  const auto sum = [](const std::vector<float>& values, std::size_t from, std::size_t to) {
    double total = 0;
    for (std::size_t i = from; i < to; ++i) total += values[i];
    return total;
  };
  const double usual = sum(highs, 0, steps) / sum(lows, 0, steps);
  std::vector<float> gains(steps + 1);
  for (std::size_t i = 0; i < steps; ++i) {
    const std::size_t from = i < around ? 0 : i - around, to = std::min(steps, i + around);
    const double here = sum(highs, from, to) / sum(lows, from, to);
    const float off = 10 * static_cast<float>(std::log10(usual / here));
    // Less 1, because the highs are still in the wave and only the difference is added. Where they
    // have half their usual share, 3 dB * 0.6 gives 1.8 dB, a factor of 1.23, so 0.23 is stored.
    gains[i] = FromDecibels(std::clamp(off * part, least, most)) - 1;
  }
  gains[steps] = gains[steps - 1];
  // The second pass has to start from rest like the first, so that it splits off the same highs
  // that were measured.
  past = {};
  for (std::size_t i = 0; i < wave.Size(); ++i) {
    const std::size_t at = i / step;
    const float gain = std::lerp(gains[at], gains[at + 1], float(i % step) / step);
    const Both high = filter(Both{wave.Left[i], wave.Right[i]}, past) * gain;
    wave.Left[i] += high[0];
    wave.Right[i] += high[1];
  }
}

void LeaveRoom(Stereo& wave, const std::function<bool(double seconds)>& isSung) {
  // The middle is the singer's; what stands at the sides may stay.
  Biquad first = Biquad::Peak(1300, 0.9f, -3.5f), second = Biquad::Peak(2500, 1, -4);
  constexpr std::size_t step = Rate / 50;
  const float pace = 1 - std::exp(-1 / (0.25f * 50));
  float wanted = 0, part = 0;
  for (std::size_t i = 0; i < wave.Size(); ++i) {
    if (i % step == 0) wanted += ((isSung(double(i) / Rate) ? 1 : 0) - wanted) * pace;
    // Smooths the steps of `wanted`, which moves only 50 times a second, so that they are not
    // heard.
    part += (wanted - part) * 0.001f;
    const float middle = (wave.Left[i] + wave.Right[i]) / 2;
    // What the two cuts would remove from the middle. Taking the same from both sides leaves their
    // difference untouched, and the filters keep running while `part` is 0.
    const float taken = (middle - second(first(middle))) * part;
    wave.Left[i] -= taken;
    wave.Right[i] -= taken;
  }
}

void Finish(Stereo& wave, float loudness) {
  const auto bring = [&] {
    wave.Scale(FromDecibels(loudness - static_cast<float>(Loudness(wave))));
  };
  bring();
  // The threshold lies 1 dB under the target, which only means something once the wave has been
  // brought there.
  Compress(wave, loudness - 1, 1.6f);
  bring();
  // Comes last, since any gain after it could lift peaks over the ceiling again. What it takes off
  // is not made up for, so the result may end slightly under `loudness`.
  Limit(wave, FromDecibels(-1.6f));
}

}  // namespace Zorvan::Studio::Band
