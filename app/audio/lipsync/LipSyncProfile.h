#pragma once

#include <array>
#include <memory>
#include <span>
#include <string>
#include <vector>

namespace Zorvan {

// What each vowel sounds like, as mel-frequency cepstral coefficients.
class LipSyncProfile {
 public:
  static constexpr int MfccCount = 12;
  using Mfcc = std::array<float, MfccCount>;
  struct Phoneme {
    // Several may have the same: one for each kind of voice.
    std::string Name;
    Mfcc Average{};
    int Samples = 0;
  };
  struct Analysis {
    Mfcc Coefficients{};
    // One for each phoneme; higher is closer.
    std::vector<float> Scores;
    float Volume = 0;
    int MainPhonemeIndex = 0;
  };

  int TargetSampleRate = 16'000;
  // A power of two.
  int SampleCount = 1024;
  int MelFilterBankChannels = 24;
  std::vector<Phoneme> Phonemes;

  // A, I, U, E and O, as low and high voices say them.
  static std::shared_ptr<const LipSyncProfile> Standard();

  // `samples` is one channel at `rate`, the oldest first. On any thread.
  Analysis Analyse(std::span<const float> samples, int rate) const;
  void Learn(int phoneme, const Mfcc& sample);

 private:
  Mfcc CoefficientsOf(std::span<const float> samples, int rate) const;
};

}  // namespace Zorvan
