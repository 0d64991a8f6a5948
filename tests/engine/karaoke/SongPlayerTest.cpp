/*
 * Plays made-up songs through SongPlayer and measures the sound that comes out: where the beat
 * lies, how high the tones are and whether the samples jump. Song makes the clip, Hear pulls sound
 * from a stream, and BeatIn and CentsBeside measure it. Time in the song moves on only as sound is
 * pulled, so the tests need no clock and no sound card.
 */
#include "engine/karaoke/SongPlayer.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <cmath>
#include <complex>
#include <functional>
#include <numbers>

#include "engine/audio/AudioClip.h"
#include "engine/audio/AudioMixer.h"
#include "engine/karaoke/SongPlayerGuide.h"

namespace Zorvan {
namespace {

constexpr int Rate = AudioMixer::Rate;

// A tone of 300 Hz on the left and of 500 Hz on the right, and a short beat at each whole second.
std::shared_ptr<AudioClip> Song(int seconds, int rate = Rate) {
  std::vector<float> samples;
  for (int i = 0; i < seconds * rate; ++i) {
    const double time = static_cast<double>(i) / rate;
    const double turn = 2 * std::numbers::pi * time;
    // The beat starts again at each whole second, 0 included, and falls to about an eighth within
    // ten milliseconds. At 0.8 it is far louder than the tones at 0.04, which is what lets BeatIn
    // find it.
    const double beat = 0.8 * std::exp(-std::fmod(time, 1) * 200) * std::sin(2'000 * turn);
    samples.push_back(static_cast<float>(0.04 * std::sin(300 * turn) + beat));
    samples.push_back(static_cast<float>(0.04 * std::sin(500 * turn) + beat));
  }
  return std::make_shared<AudioClip>("song", std::move(samples), 2, rate);
}

std::vector<float> Hear(IAudioStream& stream, double seconds) {
  std::vector<float> samples(static_cast<std::size_t>(std::lround(seconds * Rate)) * 2);
  for (std::span<float> rest = samples; !rest.empty();) {
    const auto block = rest.first(std::min<std::size_t>(rest.size(), 512));
    // AddTo mixes into what is there, so the samples have to start as zeros. A block has at most
    // 512 values, which are 256 frames of left and right.
    stream.AddTo(block);
    rest = rest.subspan(block.size());
  }
  return samples;
}

// How many cents one side is beside a pitch; 50 stands for anything further away.
int CentsBeside(std::span<const float> samples, int side, double pitch) {
  double loudest = 0;
  int best = 0;
  for (int cents = -50; cents <= 50; ++cents) {
    const double step = 2 * std::numbers::pi * pitch * std::exp2(cents / 1200.0) / Rate;
    std::complex<double> sum;
    const std::size_t frames = samples.size() / 2;
    // Every eighth frame is enough for tones this low and saves time.
    for (std::size_t i = 0; i < frames; i += 8) {
      // The window fades both ends to zero, so that cutting a tone in the middle of a wave doesn't
      // blur its pitch.
      const double window = 1 - std::cos(2 * std::numbers::pi * i / frames);
      sum += samples[2 * i + side] * window * std::polar(1.0, step * i);
    }
    if (std::abs(sum) > loudest) loudest = std::abs(sum), best = cents;
  }
  return best;
}

// Where the beat begins, in seconds.
double BeatIn(std::span<const float> samples) {
  const float half = *std::ranges::max_element(samples) / 2;
  const auto loud = std::ranges::find_if(samples, [&](float value) { return value > half; });
  return static_cast<double>((loud - samples.begin()) / 2) / Rate;
}

TEST(SongPlayerTest, IsTheSongItselfInItsOwnKeyAndTempo) {
  const auto clip = Song(2);
  const auto song = std::make_shared<SongPlayer>(clip);
  EXPECT_EQ(Hear(*song, 0.1), std::vector<float>(9'600));
  song->Play();
  std::vector<float> expected(Rate * 2);
  clip->Read(expected);
  EXPECT_EQ(Hear(*song, 1), expected);
  EXPECT_EQ(song->Time(), 1);
  // It ends by itself, stays there, and can be sung again.
  Hear(*song, 1.5);
  EXPECT_FALSE(song->IsPlaying());
  EXPECT_EQ(song->Time(), 2);
  song->SetTime(0);
  song->Play();
  EXPECT_TRUE(song->IsPlaying());
}

TEST(SongPlayerTest, KeyAndTempoChangeIndependentlyAndTheBeatStaysExact) {
  struct Case {
    int Key, Tempo, Rate;
  };
  for (const auto& [key, tempo, rate] :
       {Case{-5, 0, Rate}, {0, 5, Rate}, {6, -5, Rate}, {-2, 3, 44'100}, {0, 0, 44'100}}) {
    SCOPED_TRACE(testing::Message() << key << ' ' << tempo << ' ' << rate);
    const auto song = std::make_shared<SongPlayer>(Song(14, rate));
    song->SetKey(key);
    song->SetTempo(tempo);
    song->Play();
    for (const double second : {1.0, 12.0}) {
      // From half a second before a beat on.
      Hear(*song, (second - 0.5 - song->Time()) / song->Speed());
      const double before = (second - song->Time()) / song->Speed();
      EXPECT_NEAR(BeatIn(Hear(*song, 0.8)), before, 0.006) << second;
    }
    // Listens between the beats at 13 and 14 seconds, so that only the two tones are measured.
    Hear(*song, (13.1 - song->Time()) / song->Speed());
    const auto heard = Hear(*song, 0.5);
    // Twelve keys are an octave: key 6 makes 300 Hz into about 424 Hz.
    const double ratio = std::exp2(key / 12.0);
    EXPECT_NEAR(CentsBeside(heard, 0, 300 * ratio), 0, 2);
    EXPECT_NEAR(CentsBeside(heard, 1, 500 * ratio), 0, 2);
  }
}

TEST(SongPlayerTest, ChangesAndJumpsWhileItPlaysAreExactAndDoNotClick) {
  const auto song = std::make_shared<SongPlayer>(Song(60));
  song->Play();
  song->SetTime(10.3);
  Hear(*song, 0.1);
  const std::function<void()> changes[] = {
      [&] { song->SetKey(2); },      [&] { song->SetTempo(-2); }, [&] { song->SetTime(40.2); },
      [&] { song->SetKey(0); },      [&] { song->SetTempo(0); },  [&] { song->SetTime(5.25); },
      [&] { song->Pause(); },        [&] { song->Play(); }};
  for (const auto& change : changes) {
    const int index = static_cast<int>(&change - changes);
    change();
    const auto heard = Hear(*song, 0.05);
    // No step is higher than the steepest tone's.
    for (std::size_t i = 2; i < heard.size(); ++i) {
      // Compares each value with the same side's one frame earlier. The 500 Hz tone moves by about
      // 0.0026 a frame at most, while a hard cut could jump by many times that. The places jumped
      // to keep clear of the beats, which are steeper than the limit.
      ASSERT_LT(std::abs(heard[i] - heard[i - 2]), 0.01) << index << " at " << i;
    }
  }
  song->SetKey(-3);
  song->SetTempo(3);
  song->SetTime(20.5);
  EXPECT_EQ(song->Time(), 20.5);
  // The beat at 21 is half a second of the song away, and a tempo of 3 plays at a speed of 1.15,
  // so it is heard after about 0.435 seconds.
  EXPECT_NEAR(BeatIn(Hear(*song, 0.8)), 0.5 / 1.15, 0.006);
  // Others' wishes may be anything.
  song->SetTempo(-1'000);
  song->SetKey(1'000);
  song->SetTime(1e9);
  EXPECT_GT(song->Speed(), 0.5);
  EXPECT_EQ(song->Key(), SongPlayer::MostKey);
  EXPECT_FALSE(song->IsPlaying());
}

TEST(SongPlayerTest, TheGuideSingsTheNotesInTheSongsKeyAndTempo) {
  SongSheet sheet;
  for (const auto& [at, pitch] : {std::pair{1'000, 69}, {2'000, 72}}) {
    SongNote note;
    note.At = at;
    note.Length = 800;
    note.Pitch = pitch;
    note.Phones = "K-a";
    sheet.Notes.Add(note);
  }
  const auto song = std::make_shared<SongPlayer>(Song(4));
  SongPlayerGuide guide(song, sheet);
  const auto hear = [&](double from, double seconds) {
    song->SetTime(from);
    std::vector<float> heard;
    // The guide follows the song's time, so both are heard in turn, in blocks of 256 frames;
    // without the second call the song would stand still.
    for (int i = 0; i < seconds * Rate / 256; ++i) {
      const auto block = Hear(guide, 256.0 / Rate);
      heard.insert(heard.end(), block.begin(), block.end());
      Hear(*song, 256.0 / Rate);
    }
    return heard;
  };
  const auto loudness = [](std::span<const float> samples) {
    double sum = 0;
    for (const float sample : samples) sum += sample * sample;
    return std::sqrt(sum / static_cast<double>(samples.size()));
  };
  EXPECT_EQ(loudness(hear(1.1, 0.2)), 0) << "sings although the song is paused";
  song->Play();
  EXPECT_EQ(loudness(hear(0.1, 0.5)), 0);
  const auto first = hear(1.1, 0.5);
  EXPECT_NEAR(loudness(first), 0.1, 0.04);
  EXPECT_NEAR(CentsBeside(first, 0, 440), 0, 5);
  song->SetKey(-4);
  song->SetTempo(5);
  // Note 72 in key -4 is 68, a semitone below the 440 Hz of note 69. The tempo must not change
  // that.
  EXPECT_NEAR(CentsBeside(hear(2.1, 0.5), 0, 440 * std::exp2(-1 / 12.0)), 0, 5);
  // Sings past the end of the first note at 1.8, so that the next line finds the guide in the rest
  // before 2.0.
  hear(1.7, 0.2);
  EXPECT_LT(loudness(hear(1.9, 0.05)), 0.01) << "does not rest between the notes";
}

}  // namespace
}  // namespace Zorvan
