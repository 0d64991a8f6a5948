/*
 * Sends a synthetic voice from one peer to another and measures how loud it comes out of the
 * hearer's loudspeaker, then tests echo canceller, jitter buffer and level control on their own.
 * Between peers the signal goes from a microphone or another source through the recorder to the
 * speaker on the hearer's copy of the talker's puppet, and a tap on the mixer collects what is
 * played. The canceller is handed what the loudspeaker plays before the microphone's block, which
 * it cleans in place. Loudness is mostly compared as a root mean square, as single samples don't
 * survive the way unchanged.
 */
#include <gmock/gmock.h>

#include <limits>
#include <numbers>

#include "engine/audio/AudioEmitter.h"
#include "engine/audio/AudioListener.h"
#include "engine/audio/AudioMixer.h"
#include "engine/audio/MicrophoneDevice.h"
#include "engine/device/Device.h"
#include "engine/voice/AudioPushSource.h"
#include "engine/voice/EchoCanceller.h"
#include "engine/voice/IVoiceCreatedListener.h"
#include "engine/voice/JitterBuffer.h"
#include "engine/voice/OutgoingVoice.h"
#include "engine/voice/RemoteVoiceEntry.h"
#include "engine/voice/SessionVoiceClient.h"
#include "engine/voice/VoiceLevel.h"
#include "engine/voice/VoiceMicAmplifier.h"
#include "engine/voice/VoiceRecorder.h"
#include "tests/engine/realtime/Puppet.h"
#include "tests/support/RelayFixture.h"

namespace Zorvan {

namespace {

// An "ah": the overtones of a pitch that wavers a little.
float Vowel(double seconds) {
  // The second term sways the pitch: its slope is at most 3 * 20 = 60 radians a second, or about
  // 9.5 Hz to either side of 180.
  const double phase = 2 * std::numbers::pi * 180 * seconds + 3 * std::sin(20 * seconds);
  double sample = 0;
  for (int overtone = 1; overtone <= 6; ++overtone) sample += std::sin(overtone * phase) / overtone;
  return static_cast<float>(0.15 * sample);
}
// The root mean square of Vowel: the squares of 1, 1/2 to 1/6 add up to about 1.49, half of that
// is 0.75, its root 0.86, and times 0.15 this is 0.13.
constexpr float VowelLevel = 0.13f;

// Root mean square of the samples picked. In interleaved stereo a stride of 2 picks one channel,
// with first 0 for left and 1 for right. Multiplying by the stride makes up for the samples
// skipped: of 960 only 480 are summed, and energy * 2 / 960 is their mean. The span must not be
// empty, or 0 / 0 gives NaN.
float LevelOf(std::span<const float> samples, std::size_t first = 0, std::size_t stride = 1) {
  double energy = 0;
  for (std::size_t i = first; i < samples.size(); i += stride) energy += samples[i] * samples[i];
  return static_cast<float>(std::sqrt(energy * stride / samples.size()));
}

class VoiceTest : public RelayFixture {
 protected:
  void Equip() override {
    Puppet::Register();
    ReplicatedTemplates::Register(
        "Member", [] { return SceneObject::Create("body")->Add<ReplicatedObject>()->Owner(); });
  }
  // The talker joins, records and spawns its puppet before the hearer is added, so the hearer
  // meets a voice that is already running. Mouth is the speaker on the hearer's copy of that
  // puppet.
  void SetUp() override {
    Talker = &AddPeer(Mio);
    Talker->NewRunner()->Get<SessionVoiceClient>()->AuthValues = Talker->Credentials("VOICE");
    Talker->Join();
    Microphone = &Platform::Current().Microphone();
    Microphone->SetSignal(Vowel);
    Recorder = ClientOf(Talker).PrimaryRecorder();
    Recorder->SetRecordingEnabled(true);
    Recorder->SetTransmitEnabled(true);
    Own = Talker->Spawn<Puppet>("puppet");
    Hearer = &AddMember(Riku);
    // Nobody listens unseen.
    const Ref<ReplicatedObject> body = Hearer->Spawn<ReplicatedObject>("Member");
    Hearer->In([&] { Hearer->Runner->SetPlayerObject(body.Get()); });
    Mouth = Hearer->CopyOf(Own)->Get<VoiceSpeaker>();
    Platform::Current().Audio().Output().Add([this](std::span<const float> block) {
      Heard.insert(Heard.end(), block.begin(), block.end());
    });
  }

  static SessionVoiceClient& ClientOf(Peer* peer) {
    return *peer->Runner->Get<SessionVoiceClient>();
  }
  // What comes out of the hearer's loudspeaker once a change has got there.
  float Listen(double seconds = 0.5) {
    Step(0.6);
    // Drops what was played during the wait, so the level covers only the time after the change.
    // Heard keeps its samples after the return, and callers use them to compare the channels.
    Heard.clear();
    Step(seconds);
    return LevelOf(Heard);
  }

  Peer *Talker, *Hearer;
  MicrophoneDevice* Microphone;
  Ref<VoiceRecorder> Recorder;
  Ref<Puppet> Own;
  Ref<VoiceSpeaker> Mouth;
  std::vector<float> Heard;
};

TEST_F(VoiceTest, ALateJoinerHearsAVoiceAsItsSwitchesSay) {
  EXPECT_NEAR(Listen(), VowelLevel, 0.03);
  ASSERT_TRUE(Mouth->IsLinked());
  EXPECT_EQ(Mouth->RemoteVoice()->UserData, Own->Id());
  int frames = 0;
  Mouth->RemoteVoice()->FrameDecoded.Subscribe(Mouth, [&] { ++frames; });
  Step(1);
  // A frame of voice lasts 20 ms, so a second brings 50.
  EXPECT_NEAR(frames, 50, 1);

  Recorder->Get<VoiceMicAmplifier>()->AmplificationFactor = 2;
  EXPECT_NEAR(Listen(), 2 * VowelLevel, 0.06);
  Recorder->SetTransmitEnabled(false);
  EXPECT_EQ(Listen(), 0);
  Recorder->SetTransmitEnabled(true);
  Recorder->SetInterestGroup(4);
  EXPECT_EQ(Listen(), 0);
  ClientOf(Hearer).ListenToGroup(4, true);
  // Louder than the plain vowel because the amplifier still doubles it; the same goes for the
  // check after the speaker is switched on again.
  EXPECT_GT(Listen(), VowelLevel);
  Mouth->SetActive(false);
  EXPECT_EQ(Listen(), 0);
  Mouth->SetActive(true);
  EXPECT_GT(Listen(), VowelLevel);
  Talker->In([] { Platform::Current().Device().Life.Leave(); });
  EXPECT_EQ(Listen(), 0) << "nothing is recorded in the background";
  Talker->In([] { Platform::Current().Device().Life.Return(); });
  // The silences above were intended, so none of them may count as loss.
  EXPECT_EQ(ClientOf(Hearer).FramesLost(), 0);

  bool hadItAtRemoval = false;
  // Handlers of Removed run while the speaker is still linked to the voice, so they can find out
  // whose it was. The link is gone only afterwards.
  Mouth->RemoteVoice()->Removed.Subscribe(Mouth, [&] { hadItAtRemoval = Mouth->IsLinked(); });
  Recorder->SetRecordingEnabled(false);
  EXPECT_EQ(Listen(), 0);
  EXPECT_TRUE(hadItAtRemoval);
  EXPECT_FALSE(Mouth->IsLinked() || Microphone->IsListenedTo());
}

TEST_F(VoiceTest, AVoiceComesFromWhereItsSpeakerStands) {
  SceneObject* ears = SceneObject::Create("ears")->Add<AudioListener>()->Owner();
  Mouth->Owner()->SetPosition({2, 0, 0});
  Listen();
  EXPECT_GT(LevelOf(Heard, 1, 2), 2 * LevelOf(Heard, 0, 2));
  // Facing the other way swaps the sides: what was at the right ear is now at the left.
  ears->SetRotation(Quaternion::FromEuler({0, 180, 0}));
  const float near = Listen();
  EXPECT_GT(LevelOf(Heard, 0, 2), 2 * LevelOf(Heard, 1, 2));
  Mouth->Owner()->SetPosition({0, 0, 11});
  EXPECT_NEAR(Listen(), near / 2, 0.01);
  Mouth->Owner()->SetPosition({0, 0, 21});
  EXPECT_EQ(Listen(), 0);
  // Without spatial blend the place doesn't count, so at a distance where nothing was heard the
  // near level is back.
  Mouth->Source().SetSpatialBlend(0);
  EXPECT_NEAR(Listen(), near, 0.01);
}

TEST_F(VoiceTest, InBadWeatherSpeechHasNoGaps) {
  Talker->Weather() = Hearer->Weather() = BadWeather;
  Step(2);
  Listen(20);
  // One fiftieth of a second in both channels, as long as one frame of voice. A single lost frame
  // that was left silent would therefore show up in the quietest window, while the level of the
  // whole 20 s would hide it.
  constexpr std::size_t window = 2 * AudioMixer::Rate / 50;
  float quietest = 1;
  for (std::size_t start = 0; start + window <= Heard.size(); start += window) {
    quietest = std::min(quietest, LevelOf(std::span(Heard).subspan(start, window)));
  }
  EXPECT_GT(quietest, VowelLevel / 10);
  EXPECT_NEAR(LevelOf(Heard), VowelLevel, 0.03);
  // A frame has to survive both ways: 1 - 0.95 * 0.95 is 9.75 %.
  EXPECT_NEAR(ClientOf(Hearer).FramesLostPercent(), 10, 4) << "5 % on either way";
}

TEST_F(VoiceTest, NobodySpeaksThroughAnothersMouth) {
  // The true talker is silent, so whatever is heard could only come from the forger, who sends the
  // puppet's id as user data, by which speakers find their voice.
  Recorder->SetRecordingEnabled(false);
  Peer& forger = AddMember(Sora);
  Platform::Current().Microphone().SetSignal(Vowel);
  VoiceRecorder& recorder = *ClientOf(&forger).PrimaryRecorder();
  recorder.SetUserData(Own->Id());
  recorder.SetRecordingEnabled(true);
  recorder.SetTransmitEnabled(true);
  EXPECT_EQ(Listen(), 0);
  // The voice does exist, so the silence is not just a recorder that never started.
  EXPECT_TRUE(recorder.Voice());
}

struct Band : AudioPushSource<std::int16_t> {
  int SamplingRate() const override { return 44'100; }
  int Channels() const override { return 2; }
  void SetCallback(BlockCallback callback) override { Callback = std::move(callback); }
  // A sixtieth of a second, on the left only.
  void Play() {
    std::vector<std::int16_t> block(2 * 735);
    // Only even places are filled, which leaves the right channel at 0. The vowel stays below 0.15
    // * 2.45 = 0.37, so the product fits into 16 bits.
    for (std::size_t i = 0; i < block.size(); i += 2) block[i] = 32767 * Vowel(Frames++ / 44'100.0);
    if (Callback) Callback(block);
  }

  BlockCallback Callback;
  int Frames = 0;
};

struct Halver : Component, IVoiceCreatedListener {
  struct Processor : IVoiceProcessor<std::int16_t> {
    std::span<std::int16_t> Process(std::span<std::int16_t> frame) override {
      // The processor comes after the resampling: it sees 20 ms of stereo at the recorder's
      // 24'000, which is 960 samples, and not the band's 44'100.
      EXPECT_EQ(frame.size(), 2 * 24'000u / 50);
      for (std::int16_t& sample : frame) sample /= 2;
      return frame;
    }
  };
  void OnVoiceCreated(const std::shared_ptr<OutgoingVoiceBase>& voice,
                      const std::shared_ptr<AudioSourceDescription>&) override {
    // Only voices of 16-bit samples can take this processor; for others the cast gives null and
    // they pass unchanged.
    if (auto* shorts = dynamic_cast<OutgoingVoiceShort*>(voice.get())) {
      shorts->AddPostProcessor(std::make_shared<Processor>());
    }
  }
};

TEST_F(VoiceTest, AnotherSourceTakesTheMicrophonesPlaceAndPassesTheProcessors) {
  const auto band = std::make_shared<Band>();
  Talker->GetApp().OnPhase(FramePhase::LateFrame, [band] { band->Play(); });
  // Has to be there before the new source is set, as it learns of a voice only when that is
  // created.
  Talker->In([&] { Recorder->Owner()->Add<Halver>(); });
  Recorder->SetSamplingRate(24'000);
  Recorder->SetBitRate(64'000);
  Recorder->SetInputSource(band);
  Listen();
  EXPECT_NEAR(LevelOf(Heard, 0, 2), VowelLevel / 2, 0.015);
  EXPECT_LT(LevelOf(Heard, 1, 2), 0.015);
  EXPECT_FALSE(Microphone->IsListenedTo());
  Recorder->SetInputSource(nullptr);
  // The microphone comes back at its full level and not at half, so Halver has no part in its
  // voice.
  EXPECT_NEAR(Listen(), VowelLevel, 0.03);
}

TEST(EchoCancellerTest, TheLoudspeakerFadesFromTheMicrophoneAndTheUserStays) {
  constexpr std::size_t frames = EchoCanceller::BlockFrames, delay = 3000;
  EchoCanceller canceller;
  std::mt19937 random(1);
  std::vector<float> played(delay), block(frames), stereo(2 * frames);
  const auto run = [&](int blocks, bool speaks) {
    for (; blocks > 0; --blocks) {
      for (std::size_t i = 0; i < frames; ++i) {
        // Each sample keeps 0.8 of the one before, so neighbours are alike, which is harder to
        // learn from than plain noise.
        played.push_back(0.8f * played.back() +
                         std::uniform_real_distribution(-0.1f, 0.1f)(random));
        stereo[2 * i] = stereo[2 * i + 1] = played.back();
        block[i] =
            0.5f * played[played.size() - delay] + (speaks ? Vowel(played.size() / 48e3) : 0);
      }
      canceller.OnPlayed(stereo);
      canceller.Clean(block);
    }
    return LevelOf(block);
  };
  const float echo = run(400, false);
  // The echo came in at half the played level, and less than an eighth of that may be left. Only
  // the last block is measured, when the canceller has had 400 blocks to adapt.
  EXPECT_LT(echo, 0.5f * LevelOf(played) / 8);
  EXPECT_GT(run(20, true), VowelLevel / 3);
}

TEST(EchoCancellerTest, ALateEchoOfALoudspeakerThatTakesMuchAtOnceFadesToo) {
  constexpr std::size_t frames = EchoCanceller::BlockFrames, atOnce = 9, delay = 12'000;
  EchoCanceller canceller;
  std::mt19937 random(1);
  std::vector<float> played(delay), block(frames), stereo(2 * frames);
  for (std::size_t i = 0; i < 1200; ++i) {
    // Every ninth round hands over nine blocks and the rounds between none, so on average the
    // loudspeaker gets as much as the microphone brings, but far ahead of it.
    for (std::size_t next = 0; i % atOnce == 0 && next < atOnce; ++next) {
      for (std::size_t s = 0; s < frames; ++s) {
        played.push_back(std::uniform_real_distribution(-0.2f, 0.2f)(random));
        stereo[2 * s] = stereo[2 * s + 1] = played.back();
      }
      canceller.OnPlayed(stereo);
    }
    // Played begins with 12'000 zeros, so the echo comes a quarter of a second after an even
    // playback. The index runs with the microphone and not with the end of played, which jumps by
    // nine blocks.
    for (std::size_t s = 0; s < frames; ++s) block[s] = 0.5f * played[i * frames + s];
    canceller.Clean(block);
  }
  EXPECT_LT(LevelOf(block), 0.03f * LevelOf(played));
}

// Syllables with pauses between the sentences.
float Talk(double seconds, double pitch, double syllables) {
  // The mouth is open while the sine is positive, so 3.7 gives 1.85 syllables a second. Speech
  // fills 2.3 s of each 3 s. The pitch scales the vowel's time: 1.3 makes 234 Hz and 0.8 makes 144
  // Hz, so two talkers differ in both.
  const double mouth = std::sin(std::numbers::pi * syllables * seconds);
  return std::fmod(seconds, 3) < 2.3 && mouth > 0 ? 1.5 * mouth * Vowel(pitch * seconds) : 0;
}

TEST(EchoCancellerTest, WhoTalksAtTheSameTimeAsTheOtherStaysAsLoud) {
  constexpr std::size_t frames = EchoCanceller::BlockFrames, delay = 3000;
  EchoCanceller canceller;
  std::vector<float> played(delay), block(frames), stereo(2 * frames), said, left;
  for (int i = 0; i < 2000; ++i) {
    // For the first half only the other one talks, which gives the canceller time to learn the
    // echo. Loss is then measured where both talk.
    const bool speaks = i >= 1000;
    for (std::size_t s = 0; s < frames; ++s) {
      const double now = played.size() / 48e3;
      played.push_back(Talk(now, 1.3, 3.7));
      stereo[2 * s] = stereo[2 * s + 1] = played.back();
      if (speaks) said.push_back(Talk(now, 0.8, 2.9));
      block[s] = 0.1f * played[played.size() - delay] + (speaks ? said.back() : 0);
    }
    canceller.OnPlayed(stereo);
    canceller.Clean(block);
    if (speaks) left.insert(left.end(), block.begin(), block.end());
  }
  EXPECT_GT(LevelOf(left), 0.8f * LevelOf(said));
}

TEST(EchoCancellerTest, AQuietUserWithHeadphonesIsHeardWhileOthersTalk) {
  constexpr std::size_t frames = EchoCanceller::BlockFrames;
  EchoCanceller canceller;
  std::mt19937 random(1);
  std::normal_distribution<float> hiss(0, 0.0003f);
  std::vector<float> block(frames), stereo(2 * frames), said, left;
  for (int i = 0; i < 1200; ++i) {
    for (std::size_t s = 0; s < frames; ++s) {
      const double now = (i * frames + s) / 48e3;
      stereo[2 * s] = stereo[2 * s + 1] = Talk(now, 1.3, 3.7) + 20 * hiss(random);
      said.push_back(i < 100 ? 0 : 0.1f * Talk(now, 0.8, 2.9));
      // No echo at all gets into the microphone, so whatever the canceller takes away is the
      // user's own voice.
      block[s] = said.back() + hiss(random);
    }
    // One bad sample of a driver doesn't matter either.
    if (i == 50) block[0] = stereo[0] = std::numeric_limits<float>::quiet_NaN();
    canceller.OnPlayed(stereo);
    canceller.Clean(block);
    left.insert(left.end(), block.begin(), block.end());
  }
  // Each second is checked alone, so one that is swallowed can't hide behind the others. Second 0
  // is left out, as the user is silent at first. The 1200 blocks must cover twelve seconds, which
  // takes at least 480 frames a block. A NaN that stayed in the canceller would fail here, since
  // comparisons with it are false.
  for (std::size_t second = 1; second < 12; ++second) {
    const auto in = [&](const std::vector<float>& sound) {
      return LevelOf(std::span(sound).subspan(second * 48'000, 48'000));
    };
    EXPECT_GT(in(left), 0.45f * in(said)) << second;
  }
}

TEST(EchoCancellerTest, AHelloIsHeardThoughTheOthersTalkAlready) {
  constexpr std::size_t frames = EchoCanceller::BlockFrames;
  EchoCanceller canceller;
  std::mt19937 random(1);
  std::normal_distribution<float> hiss(0, 0.0003f);
  std::vector<float> block(frames), stereo(2 * frames), said, left;
  for (int i = 0; i < 130; ++i) {
    for (std::size_t s = 0; s < frames; ++s) {
      const double now = (i * frames + s) / 48e3;
      stereo[2 * s] = stereo[2 * s + 1] = Talk(now, 1.3, 3.7) + 20 * hiss(random);
      // The user starts after only 50 blocks and the test ends 80 later, so the canceller can't
      // take long to find out that there is no echo.
      said.push_back(i < 50 ? 0 : 0.1f * Talk(now, 0.8, 2.9));
      block[s] = said.back() + hiss(random);
    }
    canceller.OnPlayed(stereo);
    canceller.Clean(block);
    left.insert(left.end(), block.begin(), block.end());
  }
  EXPECT_GT(LevelOf(left), 0.8f * LevelOf(said));
}

TEST(EchoCancellerTest, NobodyHearsTheirOwnFirstWordsBack) {
  constexpr std::size_t frames = EchoCanceller::BlockFrames, delay = 6000;
  EchoCanceller canceller;
  std::mt19937 random(1);
  std::normal_distribution<float> hiss(0, 0.0003f);
  std::vector<float> played(delay), block(frames), stereo(2 * frames), echo, left;
  // Only the first 100 blocks count, learning included, so the echo has to be held down before its
  // path is known.
  for (int i = 0; i < 100; ++i) {
    for (std::size_t s = 0; s < frames; ++s) {
      played.push_back(Talk(played.size() / 48e3, 1.3, 3.7));
      stereo[2 * s] = stereo[2 * s + 1] = played.back();
      echo.push_back(0.2f * played[played.size() - delay]);
      block[s] = echo.back() + hiss(random);
    }
    canceller.OnPlayed(stereo);
    canceller.Clean(block);
    left.insert(left.end(), block.begin(), block.end());
  }
  EXPECT_LT(LevelOf(left), 0.2f * LevelOf(echo));
}

TEST(EchoCancellerTest, WhoPullsOutTheirHeadphonesSendsNoEchoForLong) {
  constexpr std::size_t frames = EchoCanceller::BlockFrames, delay = 6000;
  EchoCanceller canceller;
  std::mt19937 random(1);
  std::normal_distribution<float> hiss(0, 0.0003f);
  std::vector<float> played(delay), block(frames), stereo(2 * frames), echo, left;
  for (int i = 0; i < 1500; ++i) {
    for (std::size_t s = 0; s < frames; ++s) {
      played.push_back(Talk(played.size() / 48e3, 1.3, 3.7));
      stereo[2 * s] = stereo[2 * s + 1] = played.back();
      block[s] = (i < 500 ? 0 : 0.2f * played[played.size() - delay]) + hiss(random);
    }
    // Copied before Clean, which overwrites the block. The echo starts at block 500, so the
    // canceller has 700 blocks to notice that its picture of a room without echo no longer holds.
    if (i >= 1200) echo.insert(echo.end(), block.begin(), block.end());
    canceller.OnPlayed(stereo);
    canceller.Clean(block);
    if (i >= 1200) left.insert(left.end(), block.begin(), block.end());
  }
  EXPECT_LT(LevelOf(left), 0.1f * LevelOf(echo));
}

TEST(EchoCancellerTest, OfASongTheSingerStaysAsTheySang) {
  constexpr std::size_t frames = EchoCanceller::BlockFrames, delay = 6000;
  // 0 stands for headphones, where nothing needs removing, and 0.4 for a loudspeaker that the
  // microphone hears.
  for (const float loudspeaker : {0.f, 0.4f}) {
    EchoCanceller canceller(EchoCanceller::Use::Song);
    std::mt19937 random(1);
    std::uniform_real_distribution<float> drums(-0.1f, 0.1f);
    std::vector<float> played(delay), block(frames), stereo(2 * frames), sung, changed;
    for (int i = 0; i < 1000; ++i) {
      const bool sings = i >= 300;
      for (std::size_t s = 0; s < frames; ++s) {
        const double now = played.size() / 48e3;
        played.push_back(Talk(now, 1.5, 2) + drums(random));
        stereo[2 * s] = stereo[2 * s + 1] = played.back();
        if (sings) sung.push_back(Vowel(now));
        block[s] = loudspeaker * played[played.size() - delay] + (sings ? sung.back() : 0) +
                   drums(random) / 300;
      }
      canceller.OnPlayed(stereo);
      canceller.Clean(block);
      for (std::size_t s = 0; sings && s < frames; ++s) {
        // The difference is taken sample by sample, so left-over music counts as much as lost or
        // delayed singing. This relies on Clean giving back the same block without a shift.
        changed.push_back(block[s] - sung[sung.size() - frames + s]);
      }
    }
    EXPECT_LT(LevelOf(changed), 0.2f * LevelOf(sung)) << loudspeaker;
  }
}

TEST(EchoCancellerTest, AFanFadesAndANoteThatSomebodyHoldsStays) {
  EchoCanceller canceller;
  std::mt19937 random(1);
  std::normal_distribution<float> fan(0, 0.004f);
  std::vector<float> block(EchoCanceller::BlockFrames);
  int frame = 0;
  const auto hear = [&](int blocks, bool sings) {
    for (; blocks > 0; --blocks) {
      // Nothing is played here, so what fades is steady noise and not echo. The last run checks
      // that the long note hasn't been learned as background or spoiled what was learned of the
      // fan.
      for (float& sample : block) sample = fan(random) + (sings ? Vowel(frame++ / 48e3) : 0);
      canceller.Clean(block);
    }
    return LevelOf(block);
  };
  EXPECT_LT(hear(300, false), 0.002f);
  EXPECT_GT(hear(600, true), 0.7f * VowelLevel);
  EXPECT_LT(hear(300, false), 0.002f);
}

TEST(JitterBufferTest, TheDelayOfARoughSpellGoesAgain) {
  JitterBuffer buffer;
  int sent = 0, lag = 0;
  const auto turn = [&](int arrivals) {
    // Any number of frames may arrive in a turn, but one is taken out. Lag is how far the frame
    // played is behind the newest one, and it keeps its value in turns that give no frame.
    for (; arrivals > 0; --arrivals, ++sent) buffer.Put(sent, std::to_string(sent));
    const JitterBuffer::Turn next = buffer.Next();
    if (next.What == JitterBuffer::Turn::Kind::Frame) lag = sent - 1 - std::stoi(next.Sound);
  };
  // Five turns without arrivals are made up for by six at once, so eleven frames came in eleven
  // turns. The newest is 10 and 5 is played, which makes the lag 5. Getting back to 1 later must
  // not count as loss.
  for (const int arrivals : {1, 1, 1, 1, 0, 0, 0, 0, 0, 6, 1}) turn(arrivals);
  EXPECT_EQ(lag, 5);
  for (int i = 0; i < 500; ++i) turn(1);
  EXPECT_EQ(lag, 1);
  EXPECT_EQ(buffer.FramesLost(), 0);
}

TEST(VoiceLevelTest, BringsAShoutingAndAWhisperingMicrophoneTogether) {
  const auto heard = [](float loudness) {
    VoiceLevel level;
    std::vector<float> frame(960);
    for (int i = 0; i < 400; ++i) {
      for (std::size_t s = 0; s < frame.size(); ++s) {
        frame[s] = loudness * Vowel((i * frame.size() + s) / 48000.0);
      }
      level.Run(frame);
    }
    return LevelOf(frame);
  };
  // Measured in the last of 400 frames, when the gain has settled. Levels of 0.65 and 0.026 go in
  // and come out as 0.22 and 0.05, so a ratio of 25 shrinks to about 4. The plain vowel at 0.13
  // passes as it is.
  EXPECT_NEAR(heard(5), 0.22, 0.03);
  EXPECT_NEAR(heard(0.2f), 0.05, 0.01);
  EXPECT_NEAR(heard(1), VowelLevel, 0.01);
  EXPECT_NEAR(heard(0.01f), 0.01f * VowelLevel, 0.001f) << "background stays where it is";
}

}  // namespace

}  // namespace Zorvan
