#include "app/karaoke/booth/ArchiveLoudness.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <vector>

#include "app/audio/files/FloatFile.h"

namespace Zorvan {

namespace {

constexpr float Silence = -70, CloseEnough = 0.3f;
constexpr int MostTurns = 3;
// Hiss must not become a roar.
constexpr float MostGain = 16;
// Encoding adds a little to each peak.
constexpr float Ceiling = 0.84f;

// How the ear weighs a channel: the head lifts what is high, and what is deep hardly counts.
// The coefficients are those of the standard for 48 kHz.
class EarFilter {
 public:
  double operator()(double sample) {
    const double lifted = Run(_shelf, sample, 1.53512485958697, -2.69169618940638, 1.19839281085285,
                              -1.69065929318241, 0.73248077421585);
    return Run(_highPass, lifted, 1, -2, 1, -1.99004745483398, 0.99007225036621);
  }

 private:
  using Past = std::array<double, 2>;
  static double Run(Past& past, double in, double b0, double b1, double b2, double a1, double a2) {
    const double out = b0 * in + past[0];
    past = {b1 * in - a1 * out + past[1], b2 * in - a2 * out};
    return out;
  }

  Past _shelf{}, _highPass{};
};

// Collects the power of each tenth of a second.
class LoudnessSum {
 public:
  void Add(std::span<const float> samples) {
    for (std::size_t i = 0; i + 1 < samples.size(); i += 2) {
      const double left = _left(samples[i]), right = _right(samples[i + 1]);
      _power += left * left + right * right;
      if (++_frames < Step) continue;
      _tenths.push_back(_power / Step);
      _power = _frames = 0;
    }
  }

  // Pauses don't count.
  float Result() const {
    std::vector<double> blocks;
    for (std::size_t i = 0; i + 4 <= _tenths.size(); ++i)
      blocks.push_back((_tenths[i] + _tenths[i + 1] + _tenths[i + 2] + _tenths[i + 3]) / 4);
    const double heard = MeanAbove(blocks, PowerOf(Silence));
    return LoudnessOf(MeanAbove(blocks, std::max(heard / 10, PowerOf(Silence))));
  }

 private:
  static constexpr int Step = 4800;
  static double PowerOf(float loudness) { return std::pow(10, (loudness + 0.691) / 10); }
  static float LoudnessOf(double power) {
    return power > 0 ? static_cast<float>(10 * std::log10(power) - 0.691) : Silence;
  }
  static double MeanAbove(const std::vector<double>& blocks, double gate) {
    double sum = 0;
    int count = 0;
    for (const double block : blocks) {
      if (block <= gate) continue;
      sum += block;
      ++count;
    }
    return count ? sum / count : 0;
  }

  EarFilter _left, _right;
  std::vector<double> _tenths;
  double _power = 0;
  int _frames = 0;
};

// A gain for the edge of each of the short pieces that the mix is cut into, so that no peak between
// two edges is too loud. It falls within some twenty milliseconds and comes back within a quarter
// of a second.
std::vector<float> GainsOf(const std::vector<float>& peaks, float gain) {
  constexpr float fall = 0.2f, rise = 0.02f;
  std::vector<float> gains(peaks.size() + 1, gain);
  for (std::size_t i = 0; i < peaks.size(); ++i) {
    const float most = peaks[i] * gain > Ceiling ? Ceiling / peaks[i] : gain;
    gains[i] = std::min(gains[i], most);
    gains[i + 1] = std::min(gains[i + 1], most);
  }
  for (std::size_t i = 1; i < gains.size(); ++i)
    gains[i] = std::min(gains[i], gains[i - 1] + rise * gain);
  for (std::size_t i = gains.size() - 1; i > 0; --i)
    gains[i - 1] = std::min(gains[i - 1], gains[i] + fall * gain);
  return gains;
}

// In frames, and in values of the file.
constexpr std::size_t Piece = 240, PieceValues = 2 * Piece, Chunk = 400 * PieceValues;

}  // namespace

float ArchiveLoudness::Measure(std::span<const float> samples) {
  LoudnessSum sum;
  sum.Add(samples);
  return sum.Result();
}

namespace {

// False when it is loud enough.
bool Lift(FloatFile& mix) {
  LoudnessSum sum;
  std::vector<float> peaks;
  mix.Seek(0);
  for (auto values = mix.Take(Chunk); !values.empty(); values = mix.Take(Chunk)) {
    sum.Add(values);
    for (std::size_t i = 0; i < values.size(); ++i) {
      if (i % PieceValues == 0) peaks.push_back(0);
      peaks.back() = std::max(peaks.back(), std::abs(values[i]));
    }
  }
  const float missing = ArchiveLoudness::Target - sum.Result();
  if (std::abs(missing) < CloseEnough || missing >= ArchiveLoudness::Target - Silence) return false;
  const float gain = std::min(std::pow(10.f, missing / 20), MostGain);
  const std::vector<float> gains = GainsOf(peaks, gain);
  std::size_t piece = 0;
  for (std::size_t at = 0, length = mix.Length(); at < length; at += Chunk) {
    mix.Seek(at);
    std::vector<float> values = mix.Take(Chunk);
    for (std::size_t i = 0; i < values.size(); ++i) {
      const std::size_t here = piece + i / PieceValues;
      const float way = static_cast<float>(i % PieceValues / 2) / Piece;
      values[i] *= std::lerp(gains[here], gains[here + 1], way);
    }
    piece += Chunk / PieceValues;
    mix.Seek(at);
    mix.Put(values);
  }
  return true;
}

}  // namespace

// What is lost with the peaks comes back with the next turn.
void ArchiveLoudness::Adjust(FloatFile& mix) {
  for (int turn = 0; turn < MostTurns && Lift(mix); ++turn) {
  }
}

}  // namespace Zorvan
