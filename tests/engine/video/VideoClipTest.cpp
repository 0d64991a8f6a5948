/*
 * Makes small films in memory, loads them back as clips and compares sizes, times, pictures and
 * sound with what went in. A picture's grey tells which frame it is, and a burst of tone at each
 * whole second tells whether the sound is in place. The later tests spoil the bytes of a good
 * film: chosen changes must make loading throw a std::runtime_error, while random damage may also
 * load and must then get through decoding and reading.
 */
#include <gtest/gtest.h>

#include <random>

#include "engine/audio/AudioClip.h"
#include "engine/video/VideoClip.h"
#include "engine/video/VideoDecoder.h"
#include "engine/video/WebmFile.h"
#include "tests/engine/video/TestFilm.h"

namespace Zorvan {
namespace {

TEST(VideoClipTest, KnowsSizeLengthAndWhenEachPictureIsDue) {
  const auto film = VideoClip::FromFile(TestFilm::Make(25), "Films/Greys");
  EXPECT_EQ(film->Name(), "Films/Greys");
  EXPECT_EQ(film->Width(), TestFilm::Width);
  EXPECT_EQ(film->Height(), TestFilm::Height);
  EXPECT_EQ(film->FrameCount(), 25);
  EXPECT_NEAR(film->Seconds(), 2.5, 0.01);
  EXPECT_EQ(film->Sound(), nullptr);
  // At ten pictures a second frame 24 is due at 2.4 s. Going from a frame to its time and back
  // must not slip into the frame before.
  for (std::int64_t frame = 0; frame < 25; ++frame) {
    EXPECT_NEAR(film->TimeOf(frame), frame * 0.1, 0.001);
    EXPECT_EQ(film->FrameAt(film->TimeOf(frame)), frame);
  }
  EXPECT_EQ(film->FrameAt(-1), 0);
  EXPECT_EQ(film->FrameAt(100), 24);
  EXPECT_EQ(film->TimeOf(100), film->TimeOf(24));
}

TEST(VideoClipTest, SoundIsInStepWithThePicturesFromWhereverItIsRead) {
  const auto film = VideoClip::FromFile(TestFilm::Make(30, true), "tones");
  ASSERT_TRUE(film->Sound());
  const AudioClip& sound = *film->Sound();
  EXPECT_EQ(sound.Rate(), 48'000);
  EXPECT_NEAR(sound.Seconds(), 3, 0.03);
  // Backwards, so that each time it has to be looked for.
  for (const int second : {2, 1, 0}) {
    std::vector<float> around(2 * 9'600);
    // Starts 2'400 frames before the second, so the tone lies at 2'400 to 7'200 of the 9'600
    // frames read, and the spans below stay at least 200 frames clear of its edges. For second 0
    // the start is negative, and what lies before the film has to read as silence.
    sound.Read(around, second * 48'000 - 2'400);
    const auto loudness = [&](int from, int to) {
      float sum = 0;
      for (int i = 2 * from; i < 2 * to; ++i) sum += std::abs(around[i]);
      return sum / static_cast<float>(2 * (to - from));
    };
    EXPECT_LT(loudness(0, 2'000), 0.02f) << second;
    EXPECT_GT(loudness(2'600, 7'000), 0.2f) << second;
    EXPECT_LT(loudness(7'600, 9'600), 0.02f) << second;
  }
}

TEST(VideoClipTest, FilmsAreJoined) {
  const auto part = VideoClip::FromFile(TestFilm::Make(25), "part");
  VideoWriter writer(TestFilm::Width, TestFilm::Height, TestFilm::Rate);
  const auto show = [&](std::uint8_t grey) {
    writer.AddPicture(Texture(TestFilm::Width, TestFilm::Height, {grey, grey, grey, 255}));
  };
  show(240);
  writer.AddFilm(*part->File());
  show(120);
  const auto film = VideoClip::FromFile(writer.Finish(), "whole");
  EXPECT_EQ(film->FrameCount(), 27);
  EXPECT_NEAR(film->TimeOf(26), 2.6, 0.001);
  VideoDecoder decoder(*film->File());
  for (int frame = 0; frame < 27; ++frame) {
    const WebmFile::Packet& packet = film->File()->Pictures[frame];
    StreamedPicture picture;
    ASSERT_TRUE(decoder.Decode(film->File()->BytesOf(packet)) && decoder.CopyTo(picture));
    // The added film sits one picture in: frame 1 has its first grey, 0, and frame 25 its last,
    // 240.
    const int grey = frame == 0 ? 240 : frame == 26 ? 120 : TestFilm::GreyOf(frame - 1);
    EXPECT_NEAR(picture.Pixels[0].G, grey, 8) << frame;
  }
  EXPECT_THROW(VideoWriter(32, 32, 10).AddFilm(*part->File()), std::invalid_argument);
}

// Where the bytes of a file element begin, behind its length of eight bytes.
std::size_t Find(const std::string& film, std::string_view id) {
  return film.find(id) + id.size() + 8;
}

TEST(VideoClipTest, WhatIsNoWholeFilmFailsToLoad) {
  const std::string film = TestFilm::Make(12, true);
  // The new bytes replace as many old ones, so nothing behind them moves and only that spot is
  // wrong. A shift of -8 steps back over the length, which is then itself overwritten.
  const auto with = [&](std::string_view id, std::string_view bytes, std::size_t shift = 0) {
    std::string changed = film;
    return changed.replace(Find(film, id) + shift, bytes.size(), bytes);
  };
  const std::pair<const char*, std::string> cases[] = {
      {"nothing", ""},
      {"another file", "OggS and so on"},
      {"a film that was cut off", film.substr(0, film.size() * 2 / 3)},
      {"no tracks", film.substr(0, film.find("\x16\x54\xAE\x6B"))},
      {"a size beyond the bounds", with("\xE0\x01", "\xFF\xFF", 10)},
      {"no size", with("\xE0\x01", std::string_view("\0", 1), 10)},
      {"a codec that is no such", with("\x86\x01", "V_XXX")},
      {"an endless header", with("\x63\xA2", "\x01\x0F\xFF\xFF\xFF\xFF\xFF\xFF", -8)},
      {"hours of nothing", with("\x44\x89", "\x7F\xEF\xFF")},
      {"half a sound", with("\x63\xA2", "Nonsense")},
  };
  for (const auto& [what, bytes] : cases) {
    EXPECT_THROW(VideoClip::FromFile(bytes, "hostile"), std::runtime_error) << what;
  }
}

TEST(VideoClipTest, DamageAnywhereIsSurvived) {
  const std::string film = TestFilm::Make(12, true);
  std::mt19937 random(7);
  int loaded = 0;
  for (int round = 0; round < 120; ++round) {
    std::string damaged = film;
    for (int i = 0; i < 1 + round % 6; ++i) damaged[random() % film.size()] = char(random());
    std::shared_ptr<VideoClip> clip;
    try {
      clip = VideoClip::FromFile(std::move(damaged), "damaged");
    } catch (const std::runtime_error&) {
      continue;
    }
    // Counted because a loader that refused each damaged film would pass the test without anything
    // being decoded.
    ++loaded;
    VideoDecoder decoder(*clip->File());
    StreamedPicture picture;
    for (const auto& packet : clip->File()->Pictures) {
      if (decoder.Decode(clip->File()->BytesOf(packet))) decoder.CopyTo(picture);
    }
    if (!clip->Sound()) continue;
    // Twelve pictures last 1.2 s, or 57'600 frames of sound, so 60'000 also reads past the end if
    // the length is undamaged.
    std::vector<float> samples(static_cast<std::size_t>(clip->Sound()->Channels()) * 60'000);
    clip->Sound()->Read(samples);
  }
  // Most damage lies within packets.
  EXPECT_GT(loaded, 40);
}

}  // namespace
}  // namespace Zorvan
