/*
 * Measures what visitors in a karaoke room hear, in LUFS and in peak level, while somebody talks,
 * sings, has no microphone or plays a recording. A visitor's microphone gets a made-up signal, the
 * song or recording is put on by a reservation, and a listener on a visitor's audio output gathers
 * the samples that come out. The tests step time forward and then compare the gathered sound with
 * the talk, with a fixed level or with the archive's target. Where a change of signal would
 * disturb the measure, the gathered samples are thrown away shortly after it.
 */
#include <algorithm>
#include <cmath>

#include "app/karaoke/booth/ArchiveLoudness.h"
#include "app/karaoke/roomview/KaraokeRoomMainView.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterKaraokeSongController.h"
#include "city/speech/SpeechService.h"
#include "engine/audio/AudioClip.h"
#include "engine/audio/AudioCodec.h"
#include "engine/audio/AudioMixer.h"
#include "engine/audio/MicrophoneDevice.h"
#include "engine/audio/Resampler.h"
#include "engine/singing/Singer.h"
#include "tests/app/realtime/MeetingTest.h"
#include "tour/SingingSteps.h"

namespace Zorvan {
namespace {

constexpr std::int32_t RoomForAll = 20201, SongToSing = 4;

// What somebody's loudspeaker plays.
class Loudspeaker {
 public:
  // The sink holds its own share of the buffer, since nothing here takes it off the output again:
  // it may still be called after this object is gone.
  explicit Loudspeaker(Visitor& owner) {
    owner.In([&] {
      Platform::Current().Audio().Output().Add([played = _played](std::span<const float> block) {
        played->insert(played->end(), block.begin(), block.end());
      });
    });
  }

  void Forget() { _played->clear(); }
  // In LUFS.
  float Loudness() const { return ArchiveLoudness::Measure(*_played); }
  // Also between two samples.
  float Peak() const {
    // The curve through the samples can rise above all of them, so the sound is first brought to
    // four times its rate. Looking at the given samples alone would miss a peak that lies between
    // two of them.
    Resampler finer(AudioMixer::Rate, 4 * AudioMixer::Rate, AudioMixer::Channels);
    float peak = 0;
    for (const float sample : finer.Convert(*_played)) peak = std::max(peak, std::abs(sample));
    return peak;
  }

 private:
  const std::shared_ptr<std::vector<float>> _played = std::make_shared<std::vector<float>>();
};

class SongLoudnessTest : public MeetingTest {
 protected:
  SongLoudnessTest()
      : MeetingTest([](AllMasterdata& master) {
          for (MasterAreaAsset& asset : master.MasterAreaAssets.Edit())
            if (asset.GroupId == 202) asset.AssetId = "area/test.scene";
        }) {}

  // From so many seconds after its beginning.
  static void Voice(Visitor& person, std::shared_ptr<const AudioClip> voice, float nearness,
                    double from = 0) {
    // The signal copies the pointer to the clip and so keeps it alive after this method returns.
    // The time asked for becomes a sample index: with from = 10 and a rate of 48,000, half a
    // second in reads sample 504,000. The sample starts at 0, so a read that writes nothing gives
    // silence.
    person.In([&] {
      Platform::Current().Microphone().SetSignal([=](double seconds) {
        float sample = 0;
        voice->Read({&sample, 1}, static_cast<int>((from + seconds) * voice->Rate()));
        return nearness * sample;
      });
    });
  }
};

TEST_F(SongLoudnessTest, ASongIsAtLeastAsLoudAsTalkAndNothingClips) {
  // To the microphone: very close, and as usual.
  constexpr float nearness[] = {1, 0.4f};
  Visitor& mio = Arrive({}, RoomForAll);
  Visitor& riku = Arrive({.Name = "リク"}, RoomForAll);
  WaitToSee(riku, mio);
  riku.StandAt({0, 0, -1.5f});
  mio.Tap("LiveMicrophone/button");
  mio.Tap("VolumeAdjustmentDialog(Clone)/okButton");
  Loudspeaker hers(mio), his(riku);

  const std::shared_ptr<const AudioClip> words = DecodeAudio(
      *Town().Speech().ToSpeech("みんな、きょうは きてくれて ありがとう。これから うたを うたいます。"
                                "さいごまで きいてね。",
                                {"woman"}),
      "words");
  std::vector<float> talk;
  for (const float near : nearness) {
    Voice(mio, words, near);
    // One second lets the new nearness come through before the buffer is emptied, so that the
    // seven measured seconds hold only this level.
    mio.Step(1);
    his.Forget();
    mio.Step(7);
    talk.push_back(his.Loudness());
  }

  mio.Await([&] {
    return SongRoomOf(mio).Reservations().ReserveAsync(SignedIn::Character().ID, SongToSing, {}, "");
  });
  const Karaoke& machine = MachineOf(mio, "Karaoke");
  mio.Until([&] { return machine.DrawTime() > 10'000; }, "the first verse", 60);
  const SongSheet sheet = SheetOf(
      *mio.In([] { return MasterDataManager::Current().KaraokeSong->GetRecordById(SongToSing); }));
  const auto singing = std::make_shared<const AudioClip>(
      "singing", Sing(NotesOf(sheet), SingingVoice::High), 1, SingerRate);
  for (std::size_t i = 0; i < std::size(nearness); ++i) {
    // Draw time is in milliseconds, so 12,500 starts the singing 12.5 seconds in. It is read anew
    // in each pass because the song has moved on by 21 seconds since the last one.
    Voice(mio, singing, nearness[i], machine.DrawTime() / 1000.0);
    mio.Step(1);
    his.Forget();
    hers.Forget();
    mio.Step(20);
    // The same index means the same nearness, so close singing is held against close talk and
    // usual against usual.
    EXPECT_GE(his.Loudness(), talk[i]);
    EXPECT_LT(his.Peak(), 1);
    EXPECT_LT(hers.Peak(), 1) << "what the singer hears";
  }
}

TEST_F(SongLoudnessTest, TheOthersHearTheMusicOfASingerWithoutAMicrophone) {
  Visitor& mio = Arrive({}, RoomForAll);
  Visitor& riku = Arrive({.Name = "リク"}, RoomForAll);
  WaitToSee(riku, mio);
  // Unplugged before the reservation, so the song starts without a microphone.
  mio.In([] { Platform::Current().Microphone().IsPluggedIn = false; });
  mio.Await([&] {
    return SongRoomOf(mio).Reservations().ReserveAsync(SignedIn::Character().ID, SongToSing, {}, "");
  });
  const Karaoke& machine = MachineOf(mio, "Karaoke");
  mio.Until([&] { return machine.DrawTime() > 10'000; }, "the first verse", 60);
  Loudspeaker his(riku);
  mio.Step(5);
  EXPECT_GT(his.Loudness(), -25);
}

TEST_F(SongLoudnessTest, ARecordingSoundsAsItWasRecorded) {
  Visitor& mio = Arrive({}, RoomForAll);
  // The last argument names the recording to play; the tests with a live singer leave it empty.
  mio.Await([&] {
    return SongRoomOf(mio).Reservations().ReserveAsync("song-house-1", SongToSing, {},
                                                       "song-house-recording-4");
  });
  mio.Until([&] { return SongRoomOf(mio).ArchiveModel().CurrentTimeMs() > 10'000; }, "the song", 60);
  Loudspeaker hers(mio);
  mio.Step(20);
  // Either way counts: more than 2 LUFS too loud fails as well as too quiet.
  EXPECT_NEAR(hers.Loudness(), ArchiveLoudness::Target, 2);
  EXPECT_LT(hers.Peak(), 1);
}

}  // namespace
}  // namespace Zorvan
