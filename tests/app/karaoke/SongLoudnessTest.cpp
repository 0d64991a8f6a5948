#include <cmath>
#include <fstream>

#include "app/karaoke/booth/ArchiveLoudness.h"
#include "app/karaoke/roomview/KaraokeRoomMainView.h"
#include "engine/audio/AudioMixer.h"
#include "engine/audio/Resampler.h"
#include "tests/app/realtime/MeetingTest.h"
#include "tour/SingingSteps.h"

namespace Zorvan {
namespace {

constexpr std::int32_t RoomForAll = 20201, SongToSing = 4;

// What somebody's loudspeaker plays.
class Loudspeaker {
 public:
  struct Sound {
    float Loudness = 0;  // in LUFS
    float Peak = 0;      // also between two samples
  };

  explicit Loudspeaker(Visitor& owner) {
    owner.In([&] {
      Platform::Current().Audio().Output().Add([played = _played](std::span<const float> block) {
        played->insert(played->end(), block.begin(), block.end());
      });
    });
  }

  void Forget() { _played->clear(); }
  Sound Heard() const {
    Resampler finer(AudioMixer::Rate, 4 * AudioMixer::Rate, AudioMixer::Channels);
    float peak = 0;
    for (const float sample : finer.Convert(*_played)) peak = std::max(peak, std::abs(sample));
    return {ArchiveLoudness::Measure(*_played), peak};
  }
  void Dump(const char* name) {
    std::ofstream(std::string("/tmp/h7/") + name + ".f32", std::ios::binary)
        .write(reinterpret_cast<const char*>(_played->data()), _played->size() * 4);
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
};

TEST_F(SongLoudnessTest, ASongIsAsLoudAsTalkAndNothingClips) {
  Visitor& mio = Arrive({}, RoomForAll);
  Visitor& riku = Arrive({.Name = "リク"}, RoomForAll);
  WaitToSee(riku, mio);
  riku.StandAt({0, 0, -1.5f});
  mio.Tap("LiveMicrophone/button");
  mio.Tap("VolumeAdjustmentDialog(Clone)/okButton");
  Loudspeaker hers(mio), his(riku);

  mio.Say("みんな、きょうは きてくれて ありがとう。これから すきな うたを うたいます。"
          "さいごまで たのしんでいってね。");
  mio.Step(1);
  his.Forget();
  mio.Step(9);
  const auto talk = his.Heard();
  his.Dump("talk");

  mio.Await([&] {
    return SongRoomOf(mio).Reservations().ReserveAsync(SignedIn::Character().ID, SongToSing, {}, "");
  });
  mio.Until([&] { return MachineOf(mio, "Karaoke").DrawTime() > 0; }, "the song", 30);
  SingAlong(mio, SongToSing, MachineOf(mio, "Karaoke"));
  mio.Until([&] { return MachineOf(mio, "Karaoke").DrawTime() > 40'000; }, "the chorus");
  his.Forget();
  hers.Forget();
  mio.Step(30);
  const auto song = his.Heard(), own = hers.Heard();
  his.Dump("song");
  hers.Dump("own");
  printf("talk %.1f %.3f song %.1f %.3f own %.1f %.3f\n", talk.Loudness, talk.Peak, song.Loudness,
         song.Peak, own.Loudness, own.Peak);
  EXPECT_GE(song.Loudness, talk.Loudness);
  for (const auto& sound : {talk, song, own}) EXPECT_LT(sound.Peak, 1);
}

}  // namespace
}  // namespace Zorvan
