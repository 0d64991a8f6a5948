/*
 * Moves a model with a ponytail and checks that the hair trails, settles and keeps out of
 * colliders. Run shifts the model along z before each frame it advances, and Tip reads the last
 * joint relative to the model, so what is left is the swing alone.
 */
#include "engine/animation/SpringBone.h"
#include "engine/animation/SpringBoneColliderGroup.h"
#include "engine/scene/Thing.h"
#include "tests/support/AppTest.h"

namespace Zorvan {
namespace {

constexpr const char* Ponytail = R"(
object head at=0,1,0
  SpringBoneColliderGroup colliders=0,0,0,0.01
  object tail
    object middle at=0,-0.15,0
      object tip at=0,-0.15,0
SpringBone stiffnessForce=0.7 dragForce=0.4 hitRadius=0.02 rootBones=tail colliderGroups=head
)";

class SpringBoneTest : public AppTest {
 protected:
  Vector3 Tip() { return Model->FindDescendant("tip")->Position() - Model->Position(); }
  void Run(float speed, double seconds, double frame = FrameTime) {
    for (double time = 0; time < seconds; time += frame) {
      Model->SetPosition(Model->Position() + Vector3{0, 0, static_cast<float>(speed * frame)});
      GetApp().Time().Advance(frame);
      GetApp().RunFrame();
    }
  }

  SceneObject* Model = Thing::FromFile(Ponytail, "Ponytail.thing")->Instantiate();
};

TEST_F(SpringBoneTest, HairTrailsAlikeAtEveryFrameRateAndComesToRest) {
  Run(3, 2);
  const Vector3 trailing = Tip();
  EXPECT_LT(trailing.Z, -0.05f);
  EXPECT_LT(trailing.Y, 0.85f);
  for (const double frame : {1 / 30.0, 1 / 144.0}) {
    Run(3, 2, frame);
    EXPECT_NEAR(Tip().Z, trailing.Z, 0.04f) << frame;
  }
  // At rest the two joints hang 0.15 each below the head at 1, which gives 0.7.
  Run(0, 3);
  EXPECT_LT(Vector3::Distance(Tip(), {0, 0.7f, 0}), 0.002f);
}

TEST_F(SpringBoneTest, NeitherAWarpNorTheCentreSwingsIt) {
  Run(0, 0.1);
  Model->SetPosition({40, 0, 0});
  Frames(1);
  EXPECT_NEAR(Tip().X, 0, 1e-3f);

  // With the model as centre, its own motion no longer counts as motion of the hair.
  Model->Get<SpringBone>()->Center = Model;
  Run(3, 1);
  EXPECT_NEAR(Tip().Z, 0, 1e-3f);
}

TEST_F(SpringBoneTest, ItStaysOutOfColliders) {
  // The sphere ends up round (0, 0.7, 0.03), over the resting tip. Its 0.1 and the hit radius of
  // 0.02 keep the tip 0.12 away.
  Model->GetInChildren<SpringBoneColliderGroup>()->Colliders = {{{0, -0.3f, 0.03f}, 0.1f}};
  Run(0, 1);
  EXPECT_GT(Vector3::Distance(Tip(), {0, 0.7f, 0.03f}), 0.11f);
}

}  // namespace
}  // namespace Zorvan
