/*
 * Loads the delivered show with its real art and checks that it has no hole in time and nothing
 * missing. The constructor adds the asset folders, instantiates the show and collects its
 * programmes from the timeline's graph. One test then adds up the clips, the other plays each act
 * from its middle, compares it with its music and film and watches whether the performers move.
 */
#include <filesystem>

#include "app/live/stage/MusicalProgramPlayableBehaviour.h"
#include "app/live/stage/PlayableExtension.h"
#include "engine/assets/AssetLoader.h"
#include "engine/audio/AudioClip.h"
#include "engine/core/App.h"
#include "engine/platform/InProject.h"
#include "engine/render/SkinnedMeshRenderer.h"
#include "engine/scene/Thing.h"
#include "engine/video/VideoClip.h"
#include "tests/support/CityAppTest.h"

namespace Zorvan {
namespace {

// The show as it is delivered.
class LanternNightTest : public CityAppTest {
 protected:
  using Songs = std::vector<std::shared_ptr<MusicalProgramPlayableBehaviour>>;

  // The folders have to be known before the show is loaded, since its parts are looked up in them.
  // Entries that aren't directories are passed over.
  LanternNightTest() {
    for (const char* root : {"/assets/remote", "/build/art"}) {
      for (const auto& bundle : std::filesystem::directory_iterator(InProject(root))) {
        if (bundle.is_directory()) AssetLoader::Current().AddFolder(bundle.path());
      }
    }
    Show = AssetLoader::Current()
               .Load<Thing>("show/lantern_night.thing")
               ->Instantiate()
               ->Get<TimelinePlayer>();
    Programmes = PlayableExtension::GetBehaviours<MusicalProgramPlayableBehaviour>(Show->Graph());
  }

  static std::string NameOf(const SceneObject& programme) {
    // Cuts off what instantiating adds: "water_signal(Clone)" becomes "water_signal". A name
    // without a bracket stays whole.
    return programme.Name().substr(0, programme.Name().find('('));
  }

  TimelinePlayer* Show;
  Songs Programmes;
};

TEST_F(LanternNightTest, HalfAnHourWithoutAGap) {
  EXPECT_EQ(Show->Length(), 1800);
  double end = 0;
  for (const TimelineClip& clip : Show->Timeline()->OutputTracks()[0]->Clips) {
    // Each clip must begin where the one before it ended, so both a gap and an overlap fail. The
    // first must begin at 0.
    EXPECT_NEAR(clip.Start, end, 0.001);
    end = clip.End();
  }
  EXPECT_NEAR(end, 1800, 0.001);
}

// Whoever comes at any time sees a stage on which something happens, with its music and film.
TEST_F(LanternNightTest, EverySongHasAllThatBelongsToIt) {
  std::set<std::string> known;
  // The first four programmes are taken to be the four different acts, which the set of names
  // confirms at the end.
  for (std::size_t i = 0; i < 4; ++i) {
    Programmes[i]->Initialize();
    SceneObject* programme = Programmes[i]->MusicalProgramObj();
    const std::string name = NameOf(*programme);
    SCOPED_TRACE(name);
    known.insert(name);
    auto* player = programme->Get<TimelinePlayer>();
    const auto music = AssetLoader::Current().Load<AudioClip>("show/" + name + ".ogg");
    const auto film = AssetLoader::Current().Load<VideoClip>("show/" + name + ".webm");
    // The music of the intermission needn't be as long as its act; that of a song must match it to
    // 0.05 seconds.
    if (name != "intermission") EXPECT_NEAR(music->Seconds(), player->Length(), 0.05);
    EXPECT_NEAR(film->Seconds(), player->Length(), 0.2);

    programme->SetActive(true);
    // Half-way in, a performer should be on the stage and moving.
    player->SetTime(player->Length() / 2);
    player->Play();
    App().Step(0.5);
    std::vector<Vector3> heads;
    const auto look = [&] {
      std::vector<Vector3> places;
      for (SceneObject* node : programme->Descendants()) {
        // Each performer is followed by the left hand. Both looks walk the same hierarchy, so the
        // same index means the same hand.
        if (node->Name() == "hand_attach_L") places.push_back(node->Position());
      }
      return places;
    };
    const std::vector<Vector3> before = look();
    App().Step(0.4);
    const std::vector<Vector3> after = look();
    // With no hand found the loop below would have nothing to compare and would pass.
    ASSERT_FALSE(before.empty());
    for (std::size_t who = 0; who < before.size(); ++who) {
      EXPECT_GT(Vector3::Distance(before[who], after[who]), 0.005f) << who;
    }
    Destroy(programme);
  }
  EXPECT_EQ(known, (std::set<std::string>{"carry_the_lanterns", "intermission", "midnight_rocket",
                                          "water_signal"}));
}

}  // namespace
}  // namespace Zorvan
