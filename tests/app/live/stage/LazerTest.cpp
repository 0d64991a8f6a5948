/*
 * Tries the stage's laser beams, alone, in groups and passed on by a crystal. Scenes are written
 * as short texts and instantiated, then time is stepped or a wall put in the way, and the beams'
 * colour, length and direction are read. One laser description is shared by all the tests: its rig
 * is what turns and its light is what stretches.
 */
#include "app/live/stage/CrystalLazerGroup.h"
#include "app/live/stage/StageFeature.h"
#include "engine/assets/AssetLoader.h"
#include "engine/physics/BoxCollider.h"
#include "engine/scene/Thing.h"
#include "tests/support/AppTest.h"

namespace Zorvan {
namespace {

class LazerTest : public AppTest {
 protected:
  LazerTest() {
    AddStageFeature();
    AssetLoader::Current().AddFile(
        "laser.thing",
        "LazerUnit meshRenderer=light lazerSurfaceTrans=light lazerRig=rig autoRotateSpeed=8\n"
        "object rig\n  object light\n    MeshRenderer shape=beam shader=Beam\n");
  }

  static SceneObject* Make(const std::string& lines) {
    return Thing::FromFile(lines, "test")->Instantiate();
  }
  // Three beams that shine along z, from x = 0, 1 and 2.
  static LazerGroupController* Group(const std::string& values) {
    // The given values join the component's own line. The curve runs from 0,0 to 1,1, so it
    // returns its input and expected numbers can be read straight off.
    return Make("LazerGroupController lazerUnitPref=@laser lazerAnchors=a;b;c " + values +
                "\n  curve keys=0,0;1,1\nobject a\nobject b at=1,0,0\nobject c at=2,0,0\n")
        ->Get<LazerGroupController>();
  }
  static SceneObject* Wall(float z) {
    SceneObject* wall = SceneObject::Create("wall");
    // The box is 1 deep and placed by its centre, so half is added to put its near face at z: 12
    // gives a centre of 12.5 and a face at 12. At 9 wide it stands before all three beams.
    wall->SetPosition({0, 0, z + 0.5f});
    wall->Add<BoxCollider>()->Size = {9, 9, 1};
    return wall;
  }
  static SceneObject* LightOf(const LazerUnit& beam) {
    return beam.Owner()->FindDescendant("light");
  }
};

TEST_F(LazerTest, BeamsFollowTheCurveOneAfterTheOther) {
  auto* show = SceneObject::Create("show")->Add<TimelinePlayer>();
  show->PlaysOnStart = false;
  LazerGroupController* group = Group("animSpeed=1 alphaAnim=1 bandAnim=1 bandTarget=0.5");
  for (ElementBase* element : group->Elements()) {
    // Linked to the player, the group takes its time from the show. The player stands still, so
    // the moment stays as it is set.
    if (element->Name() == "playableDir") element->Link(*show->Owner());
  }
  // At 0.125 rounds a second, 7.6 seconds make 0.95 of a round. Each next beam is 0.1 further on:
  // 1.05 and 1.15 wrap to 0.05 and 0.15. The band follows at half of that, its target being 0.5.
  show->SetTime(0.95 / 0.125);
  Frames(2);
  const float expected[] = {0.95f, 0.05f, 0.15f};
  for (int i = 0; i < 3; ++i) {
    EXPECT_NEAR(group->Lazers()[i]->Col.A, expected[i], 0.001f) << i;
    EXPECT_NEAR(group->Lazers()[i]->BandSize(), expected[i] / 2, 0.001f) << i;
  }
}

TEST_F(LazerTest, WithoutACurveTheBeamsStayAsTheyAre) {
  // The group has a single curve, at index 0, so index 1 selects none. No curve means no change,
  // not a fall to zero.
  LazerGroupController* group = Group("animCurveIndex=1 alphaAnim=1");
  group->Lazers()[0]->Col = Color(0.5f, 0, 0, 0.25f);
  Step(0.5);
  EXPECT_EQ(group->Lazers()[0]->Col, Color(0.5f, 0, 0, 0.25f));
  EXPECT_EQ(group->SelectCurve(), nullptr);
}

TEST_F(LazerTest, ABeamEndsAtTheFirstSurface) {
  LazerGroupController* group = Group("");
  std::vector<bool> told;
  group->IsRaycastHitAny().Subscribe(group, [&](bool isHit) { told.push_back(isHit); });
  Step(0.2);
  EXPECT_FLOAT_EQ(LightOf(*group->Lazers()[0])->LocalScale().X, 30);
  SceneObject* wall = Wall(12);
  Step(0.2);
  // With nothing in the way the scale is 30. A wall at 12 gives 24, twice the distance.
  EXPECT_NEAR(LightOf(*group->Lazers()[0])->LocalScale().X, 24, 0.01f);
  Destroy(wall);
  Step(0.2);
  // The subscriber first hears false, then one value for each change.
  EXPECT_EQ(told, (std::vector<bool>{false, true, false}));
}

TEST_F(LazerTest, ABeamSwingsAroundItsAxes) {
  LazerGroupController* group = Group("localRotateY=pingPong,45 localRotateX=onece,20");
  float least = 0, most = 0;
  // Sixty steps of 0.05 make three seconds, enough to reach both ends of the swing.
  for (int i = 0; i < 60; ++i) {
    Step(0.05);
    const SceneObject* rig = group->Lazers()[0]->Owner()->FindDescendant("rig");
    const Vector3 ahead = rig->Forward();
    // The yaw comes from X and Z alone, which leaves out the height that the tilt about x adds.
    // 57.2958 turns radians into degrees.
    const float yaw = std::atan2(ahead.X, ahead.Z) * 57.2958f;
    least = std::min(least, yaw), most = std::max(most, yaw);
  }
  EXPECT_NEAR(least, -45, 3);
  EXPECT_NEAR(most, 45, 3);
}

TEST_F(LazerTest, ACrystalPassesTheLightOn) {
  const std::string group = "  LazerGroupController lazerUnitPref=@laser lazerAnchors=";
  // Two groups share one crystal: a hit on the entering beam lets the leaving one shine. That one
  // is turned half round, away from the wall, so the wall stops just the first. The single key of
  // each curve holds it at 1.
  SceneObject* crystal = Make(
      "CrystalLazerGroup crystal=stone crystalRenderer=stone enterLazer=enter releaseLazer=release "
      "hsvShift=0,0,0 releaseHsvShift=0.5,0,0 appearance=0.8 movePower=0,1,0 animSpeed=8\n"
      "object stone\n  MeshRenderer shape=cube\n"
      "object enter\n" +
      group +
      "in\n    curve keys=0,1\n  object in\n"
      "object release\n" +
      group + "out\n    curve keys=0,1\n  object out turn=180,0,0\n");
  const auto* release = crystal->FindChild("release")->Get<LazerGroupController>();
  const auto hue = [&] {
    return crystal->FindChild("stone")->Get<Renderer>()->SharedMaterial()->GetVector("_HsvShift").X;
  };
  Step(0.2);
  EXPECT_EQ(release->DefaultColor().A, 0);
  SceneObject* wall = Wall(5);
  Step(0.3);
  // After 0.3 seconds the light must be on its way, neither still dark nor already at its full
  // 0.8.
  EXPECT_GT(release->DefaultColor().A, 0.1f);
  EXPECT_LT(release->DefaultColor().A, 0.79f);
  Step(0.5);
  EXPECT_NEAR(release->DefaultColor().A, 0.8f, 0.001f);
  EXPECT_NEAR(hue(), 0.5f, 0.001f);
  EXPECT_GT(crystal->FindChild("stone")->Position().Y, 0.5f);
  // Taking the wall away must undo it all: the leaving beam fades out and the stone's hue returns
  // to 0.
  Destroy(wall);
  Step(0.8);
  EXPECT_NEAR(release->DefaultColor().A, 0, 0.001f);
  EXPECT_NEAR(hue(), 0, 0.001f);
}

}  // namespace
}  // namespace Zorvan
