/*
 * Plays timelines read from text and checks what they tell their clips, how tracks find their
 * targets, and what they do to lights, materials, activity and poses. Witness clips write each
 * call into one shared log, which Heard returns and empties, so an expectation covers just what
 * happened since the last one. Tests on values skip playing: they set a time, evaluate, and
 * compare the targets with figures worked out from the text.
 */
#include "engine/animation/AnimationClip.h"
#include "engine/model/Glb.h"
#include "engine/render/Light.h"
#include "engine/render/MeshRenderer.h"
#include "tests/engine/timeline/TimelineTest.h"

namespace Zorvan {
namespace {

// Notes what it is told.
class Witness : public PlayableBehaviour {
 public:
  Witness(std::string& log, std::string name) : _log(log), _name(std::move(name)) {}

  void OnGraphStart(const Playable&) override { _log += "start" + _name + ' '; }
  void OnGraphStop(const Playable&) override { _log += "stop" + _name + ' '; }
  void OnBehaviourPlay(const Playable&) override { _log += "play" + _name + ' '; }
  void OnBehaviourPause(const Playable&) override { _log += "pause" + _name + ' '; }

 private:
  std::string& _log;
  std::string _name;
};

// Witnesses keep a reference to this, and it outlives each test, so the fixture clears it first.
std::string TheLog;

struct WitnessClip : PlayableAsset {
  std::shared_ptr<PlayableBehaviour> CreatePlayable(PlayableGraph&, SceneObject&) const override {
    return std::make_shared<Witness>(TheLog, Name);
  }
  std::string Name;
};
class WitnessTrack : public TimelineTrackOf<Light> {};

class TimelinePlayerTest : public TimelineTest {
 protected:
  TimelinePlayerTest() {
    TheLog.clear();
    TimelineKinds::Add<WitnessTrack, WitnessClip>("witness").Field("name", &WitnessClip::Name);
  }
  static std::string Heard() { return std::exchange(TheLog, {}); }

  // A runs from 0 to 1, B from 1 to 2 and C from 0.5 to 2.5, where the whole timeline ends.
  static constexpr char Witnesses[] =
      "witness First\n"
      "  clip at=0 length=1 name=A\n"
      "  clip at=1 length=1 name=B\n"
      "activation Lamp\n"
      "  clip at=0 length=2\n"
      "group More\n"
      "  witness Second\n"
      "    clip at=0.5 length=2 name=C\n";
};

TEST_F(TimelinePlayerTest, TellsItsClipsWhatHappens) {
  TimelinePlayer* player = Player(Witnesses);
  std::string events;
  player->OnPlayed.AddListener([&] { events += "played "; });
  player->OnStopped.AddListener([&] { events += "stopped "; });
  Frames(1);

  // Whoever collects the clips before they begin finds them all, and none has begun.
  player->Play();
  std::vector<std::string> tracks;
  std::size_t clips = 0;
  for (const PlayableGraph::Output& output : player->Graph()->Outputs()) {
    // This leaves out the activation track; Second is found although it lies in a group.
    if (!output.Track->IsScript()) continue;
    tracks.push_back(output.Track->Name);
    clips += output.Source.Inputs().size();
  }
  EXPECT_EQ(tracks, (std::vector<std::string>{"First", "Second"}));
  EXPECT_EQ(clips, 3u);
  player->Pause();
  EXPECT_EQ(Heard(), "");
  // A moment is shown without playing it.
  player->Evaluate();
  EXPECT_EQ(Heard(), "startA startB startC ");

  player->Play();
  // Playing what already plays announces nothing: four calls up to the next check of the events
  // give three times played.
  player->Play();
  Step(0.6);
  EXPECT_EQ(Heard(), "playA playC ");
  player->Pause();
  EXPECT_EQ(Heard(), "pauseA pauseC ");
  Step(1);
  player->Play();
  // The time stood at 0.6 during the pause and goes on to 1.2, so A ends and B begins on the way.
  Step(0.6);
  EXPECT_EQ(Heard(), "playA playC pauseA playB ");
  EXPECT_EQ(events, "played played played ");

  player->SetActive(false);
  EXPECT_EQ(Heard(), "pauseB pauseC ");
  // These five seconds do not count for an inactive player: B and C are still running when it
  // wakes.
  Step(5);
  player->SetActive(true);
  Step();
  EXPECT_EQ(Heard(), "playB playC ");
  // From about 1.2 two more seconds pass the end at 2.5: the clips pause, then stop, and the time
  // returns to 0.
  Step(2);
  EXPECT_EQ(Heard(), "pauseB pauseC stopA stopB stopC ");
  EXPECT_FALSE(player->IsPlaying());
  EXPECT_EQ(player->Time(), 0);
  EXPECT_EQ(events, "played played played stopped ");

  // Who comes after the end finds it at an end.
  player->SetTime(100);
  // Beyond the end the clips start and stop without playing, yet the listeners hear both events.
  player->Play();
  Step();
  EXPECT_EQ(Heard(), "startA startB startC stopA stopB stopC ");
  EXPECT_EQ(events, "played played played stopped played stopped ");
  player->Play();
  Step();
  Heard();
  // Destroying a playing timeline pauses and stops its clips, but OnStopped is not heard.
  Destroy(player->Owner());
  Step();
  EXPECT_EQ(Heard(), "pauseA stopA stopB stopC ");
  EXPECT_EQ(events, "played played played stopped played stopped played ");
}

TEST_F(TimelinePlayerTest, ACopyPlaysByItselfUnlessItIsToldNotTo) {
  AssetLoader::Current().AddFile("Show.timeline",
                                 "activation Lamp target=lamp\n  clip at=0 length=9\n");
  AssetLoader::Current().AddFile("Stage.thing",
                                 "TimelinePlayer timeline=@Show\nobject lamp active=false\n");
  const auto stage = AssetLoader::Current().Load<Thing>("Stage");
  TimelinePlayer* silent = stage->Instantiate()->Get<TimelinePlayer>();
  silent->PlaysOnStart = false;
  // The copy is made from a player told to stay silent and gets its own setting; the lamps show
  // that each player reaches the one in its own copy.
  TimelinePlayer* playing = Clone(*silent->Owner())->Get<TimelinePlayer>();
  playing->PlaysOnStart = true;
  Frames(2);
  EXPECT_FALSE(silent->IsPlaying());
  EXPECT_TRUE(playing->IsPlaying());
  EXPECT_FALSE(silent->Owner()->FindChild("lamp")->IsActive());
  EXPECT_TRUE(playing->Owner()->FindChild("lamp")->IsActive());
}

TEST_F(TimelinePlayerTest, BindsByExactTypeAndByName) {
  TimelinePlayer* player = Player(
      "light A\n  clip at=0 length=1 intensity=3\n"
      "activation Root\n  clip at=5 length=1\n"
      "activation Root\n  clip at=5 length=1\n"
      "light B\n  clip at=0 length=1 range=7\n");
  Light* light = SceneObject::Create("sun")->Add<Light>();
  SceneObject* root = SceneObject::Create("root");
  player->Bind(light);
  // Passing the light as a plain Component as well must leave both light tracks bound to it.
  player->Bind(static_cast<Component*>(light));
  player->Bind("Root", root);
  player->Bind("Nobody", root);
  const auto& outputs = player->Graph()->Outputs();
  EXPECT_EQ(outputs[0].Target, light);
  EXPECT_EQ(outputs[1].Target, root);
  // Two tracks share the name Root, and the first takes the binding.
  EXPECT_EQ(outputs[2].Target, nullptr);
  EXPECT_EQ(outputs[3].Target, light);
}

TEST_F(TimelinePlayerTest, TracksChangeTheirTargetsAndGiveThemBack) {
  SceneObject* stage = SceneObject::Create("stage");
  SceneObject* lamp = SceneObject::Create("lamp", stage);
  Light* light = lamp->Add<Light>();
  light->Range = 4;
  auto* wall = lamp->Add<MeshRenderer>(Mesh::Cube(), Material::Create("Scenery"));
  TimelinePlayer* player = Player(
      "light Lamp target=lamp\n"
      "  clip at=0 length=2 intensity=0,0;2,2 tint=#ff0000,#0000ff\n"
      "  clip at=4 length=2 fadeIn=2 intensity=9\n"
      "material Wall target=lamp\n"
      "  clip at=0 length=2 _Alpha=0,1;2,0 _Color=#00ff00\n"
      "values Spot target=lamp\n"
      "  clip at=2 length=1 Light.spotAngle=0,10;1,30 Light.type=Spot\n"
      "activation Shown target=lamp\n"
      "  clip at=0 length=7\n",
      stage);
  Frames(1);
  const auto show = [&](double seconds) {
    player->SetTime(seconds);
    player->Evaluate();
  };
  show(1);
  // Halfway from 0 to 2 the intensity is 1, and red to blue leaves half of the red; Range, which
  // the clip does not name, stays at 4.
  EXPECT_NEAR(light->Intensity, 1, 1e-4);
  EXPECT_NEAR(light->Tint.R, 0.5, 1e-2);
  EXPECT_EQ(light->Range, 4);
  EXPECT_NEAR(wall->OwnMaterial()->GetFloat("_Alpha"), 0.5, 1e-4);
  EXPECT_EQ(wall->OwnMaterial()->MainColor(), Color::Rgb(0x00ff00));
  show(2.5);
  // No light clip covers 2.5, so the light has its own intensity back, which is 1.
  EXPECT_EQ(light->Intensity, 1);
  EXPECT_EQ(wall->OwnMaterial()->MainColor(), Color::White());
  EXPECT_NEAR(light->SpotAngle, 20, 1e-3);
  EXPECT_EQ(light->Type, LightType::Spot);
  // Half of the light's own and half of the clip's.
  show(5);
  // One second into a fade of two: 0.5 * 1 + 0.5 * 9 = 5.
  EXPECT_NEAR(light->Intensity, 5, 1e-3);
  EXPECT_TRUE(lamp->IsActive());
  player->Stop();
  EXPECT_EQ(light->Intensity, 1);
  show(7.5);
  EXPECT_FALSE(lamp->IsActive());
}

TEST_F(TimelinePlayerTest, MotionsBlendAndHoldTheirLastPose) {
  const auto motion = [](const std::string& name, float height) {
    // Keys at 0 and 2 seconds, with three values for each: the gate moves from height 0 to the
    // given one.
    const AnimationTrack track{.Path = "gate",
                               .Kind = TrackKind::Position,
                               .Times = {0, 2},
                               .Values = {0, 0, 0, 0, height, 0}};
    return ModelAnimation{name, {track}};
  };
  ModelData model;
  model.Nodes = {{.Name = "gate"}};
  model.Animations = {motion("Rise", 8), motion("Sink", -2)};
  AssetLoader::Current().AddFile("Gate.glb", WriteGlb(model));
  SceneObject* stage = SceneObject::Create("stage");
  SceneObject* gate = SceneObject::Create("gate", stage);
  gate->SetLocalPosition({0, 1, 0});
  TimelinePlayer* player = Player(
      "motion Gate target=.\n"
      "  clip at=1 motion=@Gate#Rise\n"
      "  clip at=2 motion=@Gate#Sink\n",
      stage);
  for (const auto& [seconds, height] :
       std::map<double, float>{{0.5, 1}, {1.5, 2}, {2.5, (6 - 0.5f) / 2}, {3.5, -1.5f}, {9, -2}}) {
    // Rise lasts from 1 to 3 and Sink from 2 to 4, so they blend halfway at 2.5: Rise has 6 and
    // Sink -0.5, which gives 2.75. At 0.5 the gate keeps its own 1, and at 9 the last pose of
    // Sink.
    player->SetTime(seconds);
    player->Evaluate();
    EXPECT_NEAR(gate->LocalPosition().Y, height, 1e-3) << seconds;
  }
}

TEST_F(TimelinePlayerTest, RefusesWhatIsNoTimeline) {
  for (const char* lines : {
           "nonsense A\n",
           "activation A\n  clip at=0\n",
           "activation A\n  clip at=-1 length=1\n",
           "activation A\n  clip at=0 length=nan\n",
           "activation A\n  clip at=0 length=1 colour=1\n",
           "activation A colour=1\n",
           "light A\n  clip at=0 length=1 intensity=bright\n",
           "set length=forever\n",
       }) {
    EXPECT_THROW(TimelineAsset::FromFile(lines, "show"), TemplateError) << lines;
  }
  // What only this scene lacks is left out and reported.
  TimelinePlayer* player = Player("activation A target=nobody\n  clip at=0 length=1\n");
  player->Play();
  Frames(2);
  EXPECT_TRUE(player->IsPlaying());
  // The missing target is reported once, although two frames ran.
  ExpectFailures(1);
}

}  // namespace
}  // namespace Zorvan
