/*
 * Compares sounds from OpenAudio with the same sounds decoded whole by DecodeAudio, which serve as
 * the truth. Both tests encode a generated song, whose changing pitch makes a read from the wrong
 * second show up. Reads come from several threads, reach over both ends and go around damaged
 * bytes.
 */
#include <gtest/gtest.h>

#include <chrono>
#include <thread>

#include "engine/audio/AudioClip.h"
#include "engine/audio/AudioCodec.h"

namespace Zorvan {
namespace {

// Another pitch in each second.
std::string Song(int seconds) {
  constexpr int Rate = 16'000;
  std::vector<float> samples;
  for (int i = 0; i < seconds * Rate; ++i) {
    samples.push_back(0.5f * std::sin(0.001f * static_cast<float>(100 + i / Rate) * i));
  }
  return EncodeOgg(AudioClip("song", samples, 1, Rate));
}

TEST(LongSoundTest, IsTheSameFromWhereverItIsRead) {
  const std::string ogg = Song(60);
  const auto whole = DecodeAudio(ogg, "song");
  const auto opened = OpenAudio(ogg, "song");
  ASSERT_EQ(opened->Frames(), whole->Frames());
  EXPECT_EQ(opened->Rate(), whole->Rate());
  const auto compare = [&](int from) {
    std::vector<float> expected(9'000), read(9'000);
    whole->Read(expected, from);
    opened->Read(read, from);
    EXPECT_EQ(expected, read) << from;
  };
  // Several at once, since one song may come from several places.
  std::vector<std::thread> listeners;
  for (int first : {0, 5}) {
    listeners.emplace_back([=] {
      // Jumps about by seven seconds with a small shift. The first listener begins at frame -300,
      // so frames before the start must agree as well.
      for (int i = 0; i < 40; ++i) compare((first + i * 7) % 60 * 16'000 + i * 13 - 300);
    });
  }
  for (std::thread& listener : listeners) listener.join();
  // Asks for 9000 frames where 4000 are left, so both must treat the rest alike.
  compare(whole->Frames() - 4'000);
  EXPECT_THROW(opened->Write(std::vector<float>(4)), std::logic_error);
}

TEST(LongSoundTest, DamageInTheMiddleIsSilentAndTheRestPlays) {
  std::string ogg = Song(30);
  const auto whole = DecodeAudio(ogg, "song");
  std::fill_n(ogg.begin() + ogg.size() / 2, 3'000, '\xAA');
  const auto damaged = OpenAudio(ogg, "song");
  ASSERT_EQ(damaged->Frames(), whole->Frames());
  std::vector<float> expected(16'000), read(16'000);
  // Both seconds lie far from the damage, which is near second 15 of 30.
  for (const int second : {3, 26}) {
    whole->Read(expected, second * 16'000);
    damaged->Read(read, second * 16'000);
    EXPECT_EQ(expected, read) << second;
  }
  // A cut-off header, the bare signature and no data at all must fail when opened, not later when
  // read.
  for (const std::string& none : {ogg.substr(0, 40), std::string("OggS"), std::string()}) {
    EXPECT_THROW(OpenAudio(none, "song"), std::runtime_error);
  }
}

}  // namespace
}  // namespace Zorvan
