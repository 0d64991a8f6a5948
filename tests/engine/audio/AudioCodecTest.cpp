/*
 * Encodes and decodes sounds made by formula or byte by byte, and checks the clip that holds them.
 * WAV is compared with exact values, Ogg with a small mean error, since it loses detail. Samples
 * are floats from -1 to 1, interleaved by channel. Damaged input has to end in a
 * std::runtime_error or a clip of sane length.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/audio/AudioClip.h"
#include "engine/audio/AudioCodec.h"

namespace Zorvan {
namespace {

std::vector<float> Samples(const AudioClip& clip) {
  std::vector<float> samples(static_cast<std::size_t>(clip.Frames()) * clip.Channels());
  clip.Read(samples);
  return samples;
}

// Each channel has a pitch of its own, 440 and 880 Hz for two, so swapped channels would show as
// an error.
std::vector<float> Sine(int frames, int channels, int rate) {
  std::vector<float> samples;
  for (int i = 0; i < frames; ++i) {
    for (int channel = 0; channel < channels; ++channel) {
      samples.push_back(0.5f * std::sin(6.2831853f * 440 * (channel + 1) * i / rate));
    }
  }
  return samples;
}

std::string Bytes(std::initializer_list<int> values) {
  std::string bytes;
  for (int value : values) bytes += static_cast<char>(value);
  return bytes;
}

TEST(AudioCodecTest, WritesWavAsServersReadIt) {
  const std::vector<float> samples{1, -1, 0.5f, -0.25f, 2, std::nanf("")};
  const std::string wav = EncodeWav(samples, 2, 48000);
  // 48 is 36 bytes of header and 12 of samples. 0xBB80 is 48000, and 0x2EE00 is 192000 bytes a
  // second, for 4 bytes a frame.
  EXPECT_EQ(wav.substr(0, 44),
            "RIFF" + Bytes({48, 0, 0, 0}) + "WAVEfmt " +
                Bytes({16, 0, 0, 0, 1, 0, 2, 0, 0x80, 0xBB, 0, 0, 0, 0xEE, 2, 0, 4, 0, 16, 0}) +
                "data" + Bytes({12, 0, 0, 0}));
  std::int16_t values[6];
  std::memcpy(values, wav.data() + 44, sizeof(values));
  // Samples are scaled by 32767 and cut towards zero, so 0.5 gives 16383; 2 is clamped and NaN
  // becomes silence.
  EXPECT_THAT(values, testing::ElementsAre(32767, -32767, 16383, -8191, 32767, 0));
  EXPECT_EQ(EncodeWav({}, 1, 48000).size(), 44u);
}

TEST(AudioCodecTest, ReadsWavOfEveryWidth) {
  // The LIST chunk has three bytes and one to pad it to an even length, and a reader must step
  // over both to find fmt. The RIFF size and the byte rate are 0, so decoding cannot rely on them.
  const auto wav = [](int format, int bits, const std::string& data) {
    const int size = static_cast<int>(data.size());
    return "RIFF" + Bytes({0, 0, 0, 0}) + "WAVELIST" + Bytes({3, 0, 0, 0, 1, 2, 3, 0}) + "fmt " +
           Bytes({16, 0, 0, 0, format, 0, 1, 0, 0x44, 0xAC, 0, 0, 0, 0, 0, 0, 0, 0, bits, 0}) +
           "data" + Bytes({size, 0, 0, 0}) + data;
  };
  // Eight bits are unsigned with 128 as zero, so 192 is 64 / 128 = 0.5; wider integers are signed.
  const std::pair<std::string, std::vector<float>> cases[] = {
      {wav(1, 8, Bytes({128, 0, 192})), {0, -1, 0.5f}},
      {wav(1, 16, Bytes({0, 0, 0, 0x80, 0, 0x40})), {0, -1, 0.5f}},
      {wav(1, 24, Bytes({0, 0, 0, 0, 0, 0x80, 0, 0, 0x40})), {0, -1, 0.5f}},
      {wav(1, 32, Bytes({0, 0, 0, 0x80, 0, 0, 0, 0x40})), {-1, 0.5f}},
      {wav(3, 32, Bytes({0, 0, 0x80, 0xBF, 0, 0, 0, 0x3F})), {-1, 0.5f}},
  };
  for (const auto& [bytes, expected] : cases) {
    const auto clip = DecodeAudio(bytes, "se/x.wav");
    EXPECT_EQ(clip->Rate(), 44100);
    EXPECT_EQ(Samples(*clip), expected);
  }
}

TEST(AudioCodecTest, OggKeepsFormatLengthAndSound) {
  for (const auto& [channels, rate] : {std::pair(1, 48000), {2, 44100}, {1, 16000}}) {
    const auto samples = Sine(rate / 2 + 7, channels, rate);
    const std::string ogg = EncodeOgg(AudioClip("sine", samples, channels, rate));
    const auto clip = DecodeAudio(ogg, "ogg_clip");
    EXPECT_LT(ogg.size(), samples.size());
    // Else apps would fetch the city's music anew after each update.
    EXPECT_EQ(EncodeOgg(AudioClip("sine", samples, channels, rate)), ogg);
    EXPECT_EQ(clip->Name(), "ogg_clip");
    EXPECT_EQ(clip->Rate(), rate);
    EXPECT_EQ(clip->Channels(), channels);
    ASSERT_EQ(clip->Frames(), rate / 2 + 7);
    const auto decoded = Samples(*clip);
    double error = 0;
    for (std::size_t i = 0; i < samples.size(); ++i) error += std::abs(samples[i] - decoded[i]);
    EXPECT_LT(error / samples.size(), 0.02);
  }
  EXPECT_EQ(DecodeAudio(EncodeOgg(AudioClip("none", 0, 2, 48000)), "none")->Frames(), 0);
}

TEST(AudioCodecTest, RefusesDamagedData) {
  const std::string ogg = EncodeOgg(AudioClip("", Sine(48000, 1, 48000), 1, 48000));
  const std::string wav = EncodeWav(std::vector<float>{0}, 1, 48000);
  std::string noChannels = wav;
  // Byte 22 is the low byte of the channel count.
  noChannels[22] = 0;
  for (const auto& bytes : {std::string(), std::string("ID3 something"), ogg.substr(0, 100),
                            wav.substr(0, 20), noChannels}) {
    EXPECT_THROW(DecodeAudio(bytes, "x"), std::runtime_error);
  }
  // Whatever was flipped in a file, reading it ends, with a clip or a failure.
  for (std::size_t at = 0; at < ogg.size(); at += 97) {
    std::string damaged = ogg;
    damaged[at] = static_cast<char>(~damaged[at]);
    try {
      // The clip has 48000 frames; a damaged length must not make it many times longer.
      EXPECT_LE(DecodeAudio(damaged, "x")->Frames(), 100'000);
    } catch (const std::runtime_error&) {
    }
  }
}

TEST(AudioClipTest, CutsOffWhatLiesOutside) {
  AudioClip clip("take", 3, 2, 48000);
  // Starts are counted in frames. Only the first of two frames fits at 2; at -1 the first falls
  // off and 9, 10 land in frame 0; at 5 nothing does. Reading from -1 fills what lies outside with
  // 0.
  clip.Write(std::vector<float>{1, 2, 3, 4, 5, 6}, 2);
  EXPECT_EQ(Samples(clip), (std::vector<float>{0, 0, 0, 0, 1, 2}));
  clip.Write(std::vector<float>{7, 8, 9, 10}, -1);
  clip.Write(std::vector<float>{7, 8}, 5);
  std::vector<float> around(10, 1);
  clip.Read(around, -1);
  EXPECT_EQ(around, (std::vector<float>{0, 0, 9, 10, 0, 0, 1, 2, 0, 0}));
}

}  // namespace
}  // namespace Zorvan
