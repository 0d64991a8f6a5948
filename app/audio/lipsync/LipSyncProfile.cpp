/*
 * Recognises vowels by comparing short spectra. Samples are thinned to TargetSampleRate, turned
 * into a spectrum, gathered into mel bands and reduced to a few coefficients, which Analyse scores
 * against the average of each phoneme. The standard profile is made the same way: synthetic voices
 * are analysed and Learn averages the outcome, so a change to any of these steps also changes the
 * references.
 */
#include "app/audio/lipsync/LipSyncProfile.h"

#include <algorithm>
#include <cmath>
#include <numbers>
#include <numeric>

#include "engine/audio/Spectrum.h"
#include "engine/audio/VowelVoice.h"

namespace Zorvan {

namespace {

// Vowels differ between these; below lies the pitch, above hiss.
constexpr float LowestHertz = 150, HighestHertz = 2800;

// Leaves out the usual scale factor, which would cancel in MelBands, where only ratios of
// differences count.
float Mel(float hertz) {
  return std::log(1 + hertz / 700);
}

// The last `count` samples at the lower rate, each the mean of those that it stands for, with the
// natural fall towards high tones taken out.
std::vector<float> Thinned(std::span<const float> samples, double step, int count) {
  std::vector<float> thinned(count);
  const auto size = static_cast<double>(samples.size());
  float before = 0;
  for (int i = 0; i < count; ++i) {
    // At 48000 Hz the step is 3, so 1024 outputs use the last 3072 samples, and the first output
    // is the mean of samples 0 to 2. With too little sound the leading outputs stay 0.
    const double end = size - (count - 1 - i) * step;
    if (end < 1) continue;
    const auto last = samples.begin() + static_cast<std::ptrdiff_t>(end);
    const auto width = std::clamp<std::ptrdiff_t>(std::lround(step), 1, last - samples.begin());
    const float mean = std::accumulate(last - width, last, 0.f) / width;
    thinned[i] = mean - 0.97f * std::exchange(before, mean);
  }
  return thinned;
}

std::vector<float> MelBands(const std::vector<float>& bins, int rate, int count) {
  std::vector<float> bands(count);
  const float low = Mel(LowestHertz), width = (Mel(HighestHertz) - low) / (count + 1);
  for (std::size_t i = 0; i < bins.size(); ++i) {
    // The position in units of bands: 150 Hz lies at -1 and 2800 Hz at count. A bin at 5.5 adds a
    // quarter of its power to bands 4 and 7 and three quarters to 5 and 6.
    const float place = (Mel(0.5f * rate * i / bins.size()) - low) / width - 1;
    // Wide enough to bridge the gaps between the overtones of a high voice.
    for (int band = std::max(0, int(place) - 2); band < count && band < place + 2; ++band) {
      bands[band] += bins[i] * bins[i] * std::max(0.f, 1 - std::abs(place - band) / 2);
    }
  }
  return bands;
}

float Distance(const LipSyncProfile::Mfcc& a, const LipSyncProfile::Mfcc& b) {
  float sum = 0;
  // The first tells the tilt of the spectrum, which is the microphone's as much as the vowel's.
  for (std::size_t i = 0; i < a.size(); ++i) sum += (a[i] - b[i]) * (a[i] - b[i]) * (i ? 1 : 0.3f);
  return std::sqrt(sum);
}

void AddPhoneme(LipSyncProfile& profile, char name, float pitch, VowelVoice::Formants formants) {
  profile.Phonemes.push_back({std::string(1, name)});
  for (const float melody : {0.85f, 1.f, 1.2f}) {
    VowelVoice voice(profile.TargetSampleRate);
    // Twice the length that the coefficients use: they see only the later half, when the voice has
    // been running for a while.
    std::vector<float> sound(2 * profile.SampleCount);
    for (float& sample : sound) sample = voice.Next(pitch * melody, formants);
    profile.Learn(static_cast<int>(profile.Phonemes.size()) - 1,
                  profile.Analyse(sound, profile.TargetSampleRate).Coefficients);
  }
}

LipSyncProfile MakeStandard() {
  LipSyncProfile profile;
  // Three voices with seven entries each give 21 phonemes. Names repeat, and ResultOf adds up the
  // scores by name.
  for (const auto& [pitch, small] : {std::pair(110.f, 1.f), {170.f, 1.1f}, {230.f, 1.2f}}) {
    for (int vowel = 0; vowel < 5; ++vowel) {
      AddPhoneme(profile, "AIUEO"[vowel], pitch,
                 VowelVoice::FormantsOf(static_cast<Vowel>(vowel), small));
    }
    // Other languages say these two with rounder lips than Japanese does.
    AddPhoneme(profile, 'U', pitch, {300 * small, 760 * small, 2300 * small});
    AddPhoneme(profile, 'O', pitch, {420 * small, 700 * small, 2500 * small});
  }
  return profile;
}

}  // namespace

std::shared_ptr<const LipSyncProfile> LipSyncProfile::Standard() {
  // Built by the first caller, and only once even if several threads ask; that call analyses 63
  // sounds.
  static const auto standard = std::make_shared<const LipSyncProfile>(MakeStandard());
  return standard;
}

LipSyncProfile::Mfcc LipSyncProfile::CoefficientsOf(std::span<const float> samples,
                                                    int rate) const {
  const auto bins = SpectrumOf(Thinned(samples, double(rate) / TargetSampleRate, SampleCount));
  std::vector<float> bands = MelBands(bins, TargetSampleRate, MelFilterBankChannels);
  // What lies far below the strongest band is the room's noise.
  const float floor = std::ranges::max(bands) * 1e-3f + 1e-20f;
  // Without the floor, silence would give log10(0). With it, a band without power ends up about
  // three decades below the strongest.
  for (float& band : bands) band = std::log10(band + floor);
  Mfcc coefficients{};
  for (int i = 0; i < MfccCount; ++i) {
    for (std::size_t band = 0; band < bands.size(); ++band) {
      // Starting at i + 1 skips the constant cosine. A louder voice adds the same amount to each
      // band, which these cosines cancel, so loudness hardly affects the coefficients.
      const float angle = std::numbers::pi_v<float> * (i + 1) * (band + 0.5f) / bands.size();
      coefficients[i] += bands[band] * std::cos(angle);
    }
  }
  return coefficients;
}

LipSyncProfile::Analysis LipSyncProfile::Analyse(std::span<const float> samples, int rate) const {
  Analysis analysis{.Coefficients = CoefficientsOf(samples, rate)};
  const float power = std::inner_product(samples.begin(), samples.end(), samples.begin(), 0.f);
  analysis.Volume = samples.empty() ? 0 : std::sqrt(power / samples.size());
  for (const Phoneme& phoneme : Phonemes) {
    analysis.Scores.push_back(std::exp(-Distance(analysis.Coefficients, phoneme.Average) / 2));
  }
  analysis.MainPhonemeIndex =
      static_cast<int>(std::ranges::max_element(analysis.Scores) - analysis.Scores.begin());
  return analysis;
}

void LipSyncProfile::Learn(int index, const Mfcc& sample) {
  Phoneme& phoneme = Phonemes.at(index);
  ++phoneme.Samples;
  for (int i = 0; i < MfccCount; ++i) {
    // A running mean: samples 2, 4 and 6 take the average to 2, 3 and 4.
    phoneme.Average[i] += (sample[i] - phoneme.Average[i]) / phoneme.Samples;
  }
}

}  // namespace Zorvan
