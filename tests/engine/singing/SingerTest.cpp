/*
 * Sings short phrases and measures the sound itself: its pitch by comparing stretches of it with
 * single frequencies, its silence by its peaks. The turning of kana into phones is checked apart
 * from that.
 */
#include <gmock/gmock.h>

#include <cmath>
#include <complex>
#include <numbers>

#include "engine/singing/Phone.h"
#include "engine/singing/Singer.h"

namespace Zorvan {
namespace {

using testing::ElementsAre;

// How strong one frequency is over a stretch of the sound.
double Strength(std::span<const float> sound, double hertz) {
  std::complex<double> sum;
  for (std::size_t i = 0; i < sound.size(); ++i) {
    // Fades both ends of the stretch to nothing, so that its cut edges don't smear into
    // neighbouring frequencies.
    const double window = 0.5 - 0.5 * std::cos(2 * std::numbers::pi * i / sound.size());
    sum +=
        double(sound[i]) * window * std::polar(1., -2 * std::numbers::pi * hertz * i / SingerRate);
  }
  return std::abs(sum);
}

// The frequency around the expected one that is strongest, in cents beside it.
double CentsOff(std::span<const float> sound, double hertz) {
  double best = 0, strongest = 0;
  // The answer is no finer than these steps of 2 cents and never beyond 60.
  for (double cents = -60; cents <= 60; cents += 2) {
    const double strength = Strength(sound, hertz * std::exp2(cents / 1200));
    if (strength > strongest) strongest = strength, best = cents;
  }
  return best;
}

TEST(SingerTest, HoldsThePitchOfEveryNote) {
  for (SingingVoice voice : {SingingVoice::Low, SingingVoice::High, SingingVoice::Child}) {
    // Vibrato would sway the pitch within the measured stretch.
    voice.VibratoCents = 0;
    const std::vector<SungNote> notes = {{0.6, 1.2, 60, "r-a"}, {1.8, 1.2, 67, "M-i"}};
    const std::vector<float> sound = Sing(notes, voice);
    const auto at = [&](double seconds) {
      // Takes 0.7 s: from 1 to 1.7, inside the first note's 0.6 to 1.8, and from 2.2 to 2.9,
      // before the second ends at 3.
      return std::span(sound).subspan(seconds * SingerRate, SingerRate * 7 / 10);
    };
    EXPECT_NEAR(CentsOff(at(1), 261.63), 0, 6);
    EXPECT_NEAR(CentsOff(at(2.2), 392.00), 0, 6);
  }
}

TEST(SingerTest, AKanaBecomesItsSounds) {
  // A small ょ or ゃ joins the sound before it, a small っ becomes a q of its own, and the ー below
  // repeats the vowel.
  EXPECT_THAT(PhonesOfKana("きょうしゃった"), ElementsAre("k-Y-o", "u", "SH-a", "q", "t-a"));
  EXPECT_THAT(PhonesOfKana("ふぁー"), ElementsAre("F-a", "a"));
  EXPECT_THROW(PhonesOfKana("漢字"), std::runtime_error);
}

TEST(SingerTest, IsSilentBeforeAndAfterTheSong) {
  const std::vector<float> sound = Sing({{1, 0.5, 60, "a"}}, SingingVoice::High);
  const auto loudest = [&](std::size_t from, std::size_t count) {
    return *std::ranges::max_element(std::span(sound).subspan(from, count));
  };
  EXPECT_LT(loudest(0, SingerRate / 2), 0.01f);
  EXPECT_GT(loudest(SingerRate * 11 / 10, SingerRate / 10), 0.05f);
  EXPECT_LT(loudest(sound.size() - SingerRate / 10, SingerRate / 10), 0.01f);
}

}  // namespace
}  // namespace Zorvan
