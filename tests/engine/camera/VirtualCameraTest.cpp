/*
 * Builds a camera with its brain, a virtual camera and a target, lets frames pass and then looks
 * at where the real camera stands and what it shows. Stages added to the virtual camera work out
 * its pose and lens, and the brain carries the result over to the real camera, blending when
 * another virtual camera takes over. The orbit tests put boxes in the way as walls, posts and
 * railings. They check when the orbit moves closer, turns aside or stays as it is.
 */
#include "engine/camera/CameraBrain.h"
#include "engine/camera/CameraOffsetStage.h"
#include "engine/camera/FollowBody.h"
#include "engine/camera/FollowZoom.h"
#include "engine/camera/FramingBody.h"
#include "engine/camera/LookAtAim.h"
#include "engine/camera/OrbitBody.h"
#include "engine/camera/PovAim.h"
#include "engine/camera/VirtualCamera.h"
#include "engine/core/Layers.h"
#include "engine/physics/BoxCollider.h"
#include "engine/physics/Physics.h"
#include "engine/render/Camera.h"
#include "engine/scene/Thing.h"
#include "tests/support/AppTest.h"
#include "tests/support/Soon.h"

namespace Zorvan {
namespace {

class VirtualCameraTest : public AppTest {
 protected:
  static SceneObject* At(Vector3 position) {
    SceneObject* object = SceneObject::Create("object");
    object->SetPosition(position);
    return object;
  }
  // Points both Follow and LookAt at Target on each call, so a test that wants another one must
  // set it after adding its stages.
  template <class T>
  T* Stage() {
    View->Follow = View->LookAt = Target;
    return View->Owner()->Add<T>();
  }
  void ExpectInPicture(Vector3 point, float x, float y) {
    EXPECT_NEAR(Eye->WorldToViewportPoint(point).X, x, 1e-3f);
    EXPECT_NEAR(Eye->WorldToViewportPoint(point).Y, y, 1e-3f);
  }
  Vector3 EyePosition() { return Eye->Owner()->Position(); }
  // Casts a ray from the eye as far as the target. The target has no collider, so a hit means that
  // something stands between them.
  bool IsHidden() {
    const Vector3 way = Target->Position() - EyePosition();
    return Physics::Raycast({EyePosition(), way.Normalized()}, way.Length()).has_value();
  }

  // The brain below is added to this camera's object, so the order of these fields matters.
  Camera* Eye = At({})->Add<Camera>();
  CameraBrain* Brain = Eye->Owner()->Add<CameraBrain>();
  VirtualCamera* View = At({})->Add<VirtualCamera>();
  SceneObject* Target = At({0, 1, 5});
};

TEST_F(VirtualCameraTest, TheHighestPriorityIsBlendedToAndAnInterruptionDoesNotJump) {
  VirtualCamera* other = At({10, 0, 0})->Add<VirtualCamera>();
  other->Lens.FieldOfView = 40;
  // Makes View win over the other camera, although that one was added later.
  View->SetPriority(1);
  Brain->BlendSeconds = 1;
  Frames(2);
  EXPECT_FALSE(Brain->IsBlending());

  // With equal priorities the one raised last takes over. Half of the one-second blend later the
  // eye is halfway from 0 to 10, and the field of view halfway from 60 to 40.
  other->SetPriority(1);
  Frames(30);
  EXPECT_TRUE(Brain->IsBlending());
  EXPECT_NEAR(EyePosition().X, 5, 0.01f);
  EXPECT_NEAR(Eye->FieldOfView, 50, 0.1f);

  // The new blend must start from the 5 just reached and not from the place of the destroyed
  // camera, which would be a jump to 10.
  Destroy(other->Owner());
  Frames(1);
  EXPECT_NEAR(EyePosition().X, 5, 0.01f);
  Step(1.1);
  EXPECT_EQ(EyePosition().X, 0);
  EXPECT_FALSE(Brain->IsBlending());
}

TEST_F(VirtualCameraTest, ACutCountsAsABlendForOneFrame) {
  Frames(2);
  Brain->BlendSeconds = 0;
  // Same priority but newer, so it takes over; without blend time the eye is there at once.
  At({10, 0, 0})->Add<VirtualCamera>();
  Frames(1);
  EXPECT_TRUE(Brain->IsBlending());
  EXPECT_EQ(EyePosition().X, 10);
  Frames(1);
  EXPECT_FALSE(Brain->IsBlending());
}

TEST_F(VirtualCameraTest, FramingPutsTheTargetAtItsSpotFromAnySide) {
  FramingBody* framing = Stage<FramingBody>();
  framing->ScreenX = 0.7f;
  framing->ScreenY = 0.2f;
  View->Owner()->SetEulerAngles({20, 130, 0});
  Frames(1);
  // ScreenY counts from the top and the viewport from the bottom, so 0.2 becomes 0.8.
  ExpectInPicture(Target->Position(), 0.7f, 0.8f);
  EXPECT_NEAR(Eye->WorldToViewportPoint(Target->Position()).Z, framing->CameraDistance, 1e-3f);
}

TEST_F(VirtualCameraTest, AFollowerKeepsBehindItsTargetAndLooksAtIt) {
  // The aim is added before the body, yet it must look from where the body has put the camera, or
  // the target would miss the centre in this single frame.
  Stage<LookAtAim>();
  Stage<FollowBody>()->Offset = {0, 1, -2};
  Target->SetEulerAngles({0, 90, 0});
  Frames(1);
  // The target faces along X, so two behind it and one above turns (0, 1, 5) into (-2, 2, 5).
  EXPECT_LT(Vector3::Distance(EyePosition(), {-2, 2, 5}), 1e-4f);
  ExpectInPicture(Target->Position(), 0.5f, 0.5f);
}

TEST_F(VirtualCameraTest, ACloseUpAimsInItsParentsSpaceFillsTheWidthAndKeepsItsRawPose) {
  SceneObject* rig = At({});
  rig->SetEulerAngles({0, 60, 0});
  View->Owner()->SetParent(rig);
  Target->SetPosition({10, 0, 0});
  // The rig's 60 degrees and these 30 make 90, a view along X straight at the target.
  Stage<PovAim>()->Horizontal = 30;
  Stage<FollowZoom>()->Width = 2;
  CameraOffsetStage* offset = Stage<CameraOffsetStage>();
  offset->Offset = {0, 0, 2};
  Frames(3);
  // A width of 2 leaves 1 on either side of the target, so a point one unit to the right lies on
  // the picture's edge. This holds from where the offset has put the eye, so the zoom must reckon
  // with it.
  ExpectInPicture({10, 0, -1}, 1, 0.5f);
  EXPECT_NEAR(EyePosition().X, 2, 1e-4f);
  // The offset must not be written back to the object, or it would add up over the three frames to
  // 6 instead of 2.
  EXPECT_EQ(View->Owner()->Position(), Vector3());

  // The eye is now 0.1 from the target, where a width of 2 would need an extremely wide angle; the
  // zoom stops at 60.
  offset->Offset.Z = 9.9f;
  Frames(1);
  EXPECT_EQ(Eye->FieldOfView, 60);
}

TEST_F(VirtualCameraTest, AnOrbitGoesOnFromAForcedPose) {
  OrbitBody* orbit = Stage<OrbitBody>();
  View->LookAt = At({0, 2.15f, 5});
  orbit->Turn(70, 0.3f);
  Frames(1);
  const Vector3 before = EyePosition();
  ExpectInPicture(View->LookAt->Position(), 0.5f, 0.5f);

  orbit->Turn(100, -2);
  Frames(1);
  // Turning down by 2 goes beyond the lowest ring, so the height stays at that ring's.
  EXPECT_NEAR(EyePosition().Y, 1 + orbit->Bottom.Height, 1e-4f);
  // The orbit has to find the angles that belong to the given position, as it works out its own
  // place again in the next frame.
  View->ForcePose(before, {});
  Frames(1);
  EXPECT_LT(Vector3::Distance(EyePosition(), before), 0.01f);
}

TEST_F(VirtualCameraTest, AnOrbitComesBeforeAWallAtOnceAndReturnsGently) {
  OrbitBody* orbit = Stage<OrbitBody>();
  // All bits set, so boxes on every layer count as obstacles.
  orbit->ObstacleMask = -1;
  BoxCollider* wall = At({0, 0, -20})->Add<BoxCollider>();
  wall->Size = {20, 20, 1};
  Frames(1);
  const float free = EyePosition().Z;

  // Also where the target stands closer to the wall than the camera may.
  for (const float face : {4.0f, 4.85f}) {
    // The wall is 1 thick, so its centre lies half a unit behind the face. With the face at 4.85
    // the target has just 0.15 of room.
    wall->Owner()->SetPosition({0, 0, face - 0.5f});
    Frames(1);
    EXPECT_GT(EyePosition().Z, face + 0.09f);
  }
  wall->IsTrigger = true;
  Frames(1);
  // The way back is free at once, but the eye must not leap there within one frame.
  EXPECT_GT(EyePosition().Z, 4);
  Step(2);
  EXPECT_NEAR(EyePosition().Z, free, 0.01f);
}

TEST_F(VirtualCameraTest, AnOrbitLooksOverARailing) {
  OrbitBody* orbit = Stage<OrbitBody>();
  orbit->ObstacleMask = -1;
  BoxCollider* railing = At({0, 0, 4.5f})->Add<BoxCollider>();
  // The top lies at 1.05, barely above the target's 1, so the railing must not pull the camera
  // closer.
  railing->Size = {20, 2.1f, 0.1f};
  Frames(2);
  EXPECT_NEAR(EyePosition().Z, 5 - orbit->Middle.Radius, 1e-3f);
}

TEST_F(VirtualCameraTest, AnOrbitLetsAPostPassButNoWallThatItGrazes) {
  OrbitBody* orbit = Stage<OrbitBody>();
  orbit->ObstacleMask = -1;
  BoxCollider* obstacle = At({})->Add<BoxCollider>();
  obstacle->Size = {0.25f, 20, 0.25f};
  // Moves the post across the view in small steps; in none of these frames may the camera come
  // closer because of it.
  for (float x = -1; x < 1; x += 0.05f) {
    obstacle->Owner()->SetPosition({x, 0, 3});
    Frames(1);
    EXPECT_NEAR(EyePosition().Z, 5 - orbit->Middle.Radius, 1e-3f) << x;
  }

  // The same box becomes a long wall, whose near face lies at x = 0.3. While the orbit turns
  // towards it, the eye must keep about 0.09 away from it in each frame.
  obstacle->Size = {0.1f, 20, 20};
  obstacle->Owner()->SetPosition({0.35f, 0, 0});
  for (int i = 0; i < 90; ++i) {
    orbit->Turn(-1, 0);
    Frames(1);
    EXPECT_LT(EyePosition().X, 0.21f) << i;
  }
}

TEST_F(VirtualCameraTest, AnOrbitLooksPastAPostAtARailing) {
  OrbitBody* orbit = Stage<OrbitBody>();
  // Follows a point far below the one looked at. The railing's top at 0.85 is above the followed
  // point but below the target.
  View->Follow = At({0, -0.15f, 5});
  orbit->ObstacleMask = -1;
  At({-0.4f, 0, 0})->Add<BoxCollider>()->Size = {0.1f, 1.7f, 20};
  At({0.18f, 0, 4.5f})->Add<BoxCollider>()->Size = {0.25f, 20, 0.25f};
  Step(4);
  EXPECT_FALSE(IsHidden());
  EXPECT_GT(Vector3::Distance(EyePosition(), Target->Position()), 3);
}

TEST_F(VirtualCameraTest, AnOrbitPassesAPostThatItCouldLookOverInOneTurn) {
  OrbitBody* orbit = Stage<OrbitBody>();
  View->Follow = At({0, -0.15f, 5});
  orbit->ObstacleMask = -1;
  At({0.02f, 0, 4.4f})->Add<BoxCollider>()->Size = {0.2f, 2.2f, 0.2f};
  Step(3);
  const float turned = orbit->XAxis;
  EXPECT_GT(turned, 0);
  Step(2);
  // An exact comparison, since the orbit must have finished turning and not correct itself again.
  EXPECT_EQ(orbit->XAxis, turned);
}

TEST_F(VirtualCameraTest, AnOrbitLooksPastAPostAtWhoeverStandsBehindIt) {
  OrbitBody* orbit = Stage<OrbitBody>();
  orbit->ObstacleMask = -1;
  BoxCollider* post = At({0.05f, 0, 3})->Add<BoxCollider>();
  post->Size = {0.25f, 20, 0.25f};
  Step(0.4);
  // A post in the way for 0.4 seconds is not reason enough to turn; it has to stay there for
  // longer.
  EXPECT_TRUE(IsHidden());
  EXPECT_SOON(*this, !IsHidden());
  EXPECT_LT(std::abs(orbit->XAxis), 20);

  // Nothing turns the view of somebody on the way.
  const float before = orbit->XAxis;
  for (int i = 0; i < 60; ++i) {
    Target->SetPosition(Target->Position() + Vector3{0, 0, 0.06f});
    // Keeps the post halfway between the eye and the walking target, so the view is blocked
    // throughout and only the walking can explain why nothing turns.
    post->Owner()->SetPosition(Vector3::Lerp(Target->Position(), EyePosition(), 0.5f).WithY(0));
    Frames(1);
  }
  EXPECT_EQ(orbit->XAxis, before);
}

TEST_F(VirtualCameraTest, AnOrbitThatLooksPastAPostKeepsToAForcedPose) {
  OrbitBody* orbit = Stage<OrbitBody>();
  orbit->ObstacleMask = -1;
  At({0.05f, 0, 3})->Add<BoxCollider>()->Size = {0.25f, 20, 0.25f};
  Step(0.8);
  // The orbit has turned by itself, so the forced pose has something to override. The exact
  // comparison two seconds later shows that the turning is not taken up again.
  EXPECT_NE(orbit->XAxis, 0);
  View->ForcePose({0, 2.65f, 8.9f}, {});
  Step(2);
  EXPECT_EQ(orbit->XAxis, 0);
}

TEST_F(VirtualCameraTest, AnOrbitTurnsOnceToWhoeverHasTheirBackToALantern) {
  OrbitBody* orbit = Stage<OrbitBody>();
  orbit->ObstacleMask = -1;
  BoxCollider* lantern = At({0, 0, 4.5f})->Add<BoxCollider>();
  lantern->Size = {0.5f, 20, 0.5f};
  Step(3);
  // The lantern's near face is 0.25 behind the target, so coming before it would mean a close-up;
  // the distance shows that the orbit has turned instead.
  EXPECT_GT(Vector3::Distance(EyePosition(), Target->Position()), 3);

  // Whoever turns back wants to look ahead.
  orbit->Turn(-orbit->XAxis, 0);
  Step(3);
  EXPECT_EQ(orbit->XAxis, 0);

  // So does whoever has stepped back to a wall.
  lantern->Size.X = 20;
  // The small move gives the orbit a new occasion to turn, but a wall 20 wide leaves nothing to
  // look past.
  Target->SetPosition({0.1f, 1, 5});
  Step(3);
  EXPECT_EQ(orbit->XAxis, 0);
}

TEST_F(VirtualCameraTest, AnOrbitComesBeforeAPostThatItCannotLookPast) {
  OrbitBody* orbit = Stage<OrbitBody>();
  orbit->ObstacleMask = -1;
  At({0, 0, 3})->Add<BoxCollider>()->Size = {0.25f, 20, 0.25f};
  for (const float side : {-1.f, 1.f}) {
    // Walls on both sides leave a corridor 1.8 wide, so turning aside would not clear the view and
    // the orbit has to move closer instead.
    At({side, 0, 0})->Add<BoxCollider>()->Size = {0.2f, 20, 20};
  }
  Step(0.4);
  EXPECT_TRUE(IsHidden());
  EXPECT_SOON(*this, !IsHidden());
  EXPECT_EQ(orbit->XAxis, 0);

  // The post is still in the way of somebody who goes on, and the camera does not dive through it.
  Target->SetPosition(Target->Position() + Vector3{0, 0, 0.5f});
  Step(0.4);
  EXPECT_FALSE(IsHidden());
  // The target is now on the near side of the post, so nothing holds the camera from its full
  // distance.
  Target->SetPosition({0, 1, -1});
  Step(4);
  EXPECT_NEAR(EyePosition().Z, -1 - orbit->Middle.Radius, 0.01f);
}

TEST_F(VirtualCameraTest, AThingNamesTheLayersThatItsOrbitStaysBefore) {
  AssetLoader::Current().AddFile("View.thing", "OrbitBody obstacleMask=RoomWall;RoomCeiling\n");
  SceneObject* view = AssetLoader::Current().Load<Thing>("View")->Instantiate();
  // The names separated by a semicolon in the file must give the same bits as this list.
  const int walls = Layers::GetMask({"RoomWall", "RoomCeiling"});
  EXPECT_EQ(view->Get<OrbitBody>()->ObstacleMask, walls);
  // The clone has to copy the mask, not fall back to the default of a new orbit.
  EXPECT_EQ(Clone(*view)->Get<OrbitBody>()->ObstacleMask, walls);
}

}  // namespace
}  // namespace Zorvan
