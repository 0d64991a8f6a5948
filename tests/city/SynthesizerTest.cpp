/*
 * Measures how loud the synthetic voices come out and holds seven kinds of them to one level,
 * within 1.5 dB of -20.
 */
#include "city/speech/Synthesizer.h"

#include <gtest/gtest.h>

#include <cmath>

#include "engine/audio/AudioClip.h"

namespace Zorvan {
namespace {

double LoudnessWhileSpeaking(const AudioClip& speech) {
  std::vector<float> samples(speech.Frames() * speech.Channels());
  speech.Read(samples);
  // Pauses go first, or a voice with long ones would seem quieter. A steady 0.1 then gives 10 *
  // log10(0.01) = -20.
  std::erase_if(samples, [](float sample) { return std::abs(sample) < 0.01f; });
  double power = 0;
  for (const float sample : samples) power += sample * sample;
  return 10 * std::log10(power / samples.size());
}

TEST(SynthesizerTest, EverybodyIsHeardAsWellAsTheOthers) {
  for (const char* kind : {"woman", "man", "girl", "boy", "old woman", "old man", "machine"}) {
    const auto speech = ReadAloud("Welcome to the gallery.", {kind, 2}, 30);
    ASSERT_TRUE(speech) << "is espeak-ng installed?";
    EXPECT_NEAR(LoudnessWhileSpeaking(*speech), -20, 1.5) << kind;
  }
}

}  // namespace
}  // namespace Zorvan
