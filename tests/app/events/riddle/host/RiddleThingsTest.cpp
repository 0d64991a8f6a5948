/*
 * Builds the things of a riddle room from short text descriptions and checks what a visitor's
 * camera and screen make of them. A description is registered as an asset file and then
 * instantiated through the remote asset manager, so its components come to life by the same path
 * as downloaded ones. After that the tests step the visitor's time, pinch or play a film, and read
 * the main camera or the screen object.
 */
#include "app/assets/RemoteAssetManager.h"
#include "app/avatar/camera/CharacterCameraManager.h"
#include "app/core/MainSystem.h"
#include "app/events/riddle/host/LookAtObjectCameraController.h"
#include "app/events/riddle/host/RiddleDisplayController.h"
#include "app/events/riddle/host/RiddleRoomItemPovCameraSetting.h"
#include "app/media/gallery/CameraLookAtObject.h"
#include "engine/assets/AssetLoader.h"
#include "engine/math/Math.h"
#include "engine/render/Camera.h"
#include "tests/support/PlaceTest.h"

namespace Zorvan {

namespace {

// The framing test rests on these numbers: with the clock at z 4, a distance of 8 puts the eye at
// z -4, and the box is 2 wide.
constexpr const char* Clock = R"(root
CameraLookAtObject distanceToCamera=8 povCameraTarget=0,1,-4
RiddleRoomItemPovCameraSetting povMax=30
BoxCollider size=2,1,0.2
)";
constexpr const char* Display = R"(root
RiddleDisplayController videoPlayer=screen audioSource=screen
object screen
  MeshRenderer shape=quad shader=Unlit shadows=off
  AudioEmitter
  VideoPlayer
)";

// Things of a riddle room, in an empty square.
class RiddleThingsTest : public PlaceTest {
 protected:
  SceneObject* Put(const char* thing, Vector3 place) {
    AssetLoader::Current().AddFile("thing.thing", thing);
    const auto load = [&] {
      return MainSystem::Instance()->RemoteAssets->InstantiateAsync("thing.thing",
                                                                    TransformPoint(place, {}));
    };
    return Mio.Await(load).Get();
  }
  static Vector3 Eye() { return Camera::Main()->Owner()->Position(); }

  Visitor& Mio = Arrive();
};

TEST_F(RiddleThingsTest, AThingIsFramedAndComesNearerWithinLimits) {
  SceneObject* clock = Put(Clock, {0, 1, 4});
  auto* camera = LookAtObjectCameraController::Create(clock->Parent());
  MainSystem::Instance()->CharacterCameraManager->RegisterCustomCamera(camera);
  camera->Interactable = true;
  // Without a transition one short step brings the camera to its place, so the eye is not measured
  // halfway.
  camera->SetTransitionDuration(0);
  camera->SetLookAtTarget(clock);
  camera->RequestActivate();
  Mio.Step(.1);
  EXPECT_LT(Vector3::Distance(Eye(), {0, 1, -4}), .01f);
  // Twice its width fills an upright screen from side to side.
  const Camera& main = *Camera::Main();
  // At distance 8 the view is 2 * 8 * tan(half the angle) high; times the aspect this gives its
  // width, which must be 4 for a box 2 wide.
  const float height = 2 * 8 * std::tan(main.FieldOfView / 2 * Math::ToRadians);
  EXPECT_NEAR(height * main.Aspect(), 4, .05f);

  Mio.Pinch(3);
  EXPECT_LT(Vector3::Distance(Eye(), {0, 1, -4}), .01f) << "it rests for a second";
  Mio.Step(1);
  // Sixty pinches go far beyond the limit, so the limit itself is measured: from z -4 towards the
  // clock at 4, three quarters of 8 is 6, which ends at 2.
  for (int i = 0; i < 60; ++i) Mio.Pinch(3);
  EXPECT_NEAR(Eye().Z, 2, .01f) << "three quarters of the way";
  for (int i = 0; i < 60; ++i) Mio.Pinch(.3f);
  EXPECT_NEAR(Eye().Z, -4, .01f);

  clock->Get<RiddleRoomItemPovCameraSetting>()->Show();
  Mio.Step(.1);
  EXPECT_LE(main.FieldOfView, 30.01f);
}

TEST_F(RiddleThingsTest, AScreenShowsOnlyWhileItPlays) {
  auto& display = *Put(Display, {0, 1, 4})->Get<RiddleDisplayController>();
  const SceneObject* screen = display.Owner()->FindDescendant("screen");
  EXPECT_FALSE(screen->IsActive());
  const auto load = [&] {
    return MainSystem::Instance()->RemoteAssets->LoadAssetAsync<VideoClip>("films/riddle_success");
  };
  const auto film = Mio.Await(load);
  int begun = 0;
  // The callback counts its calls, so a film that is announced twice would fail the test as well
  // as one never announced.
  const auto play = [&] { return display.DisplayAsync(film, false, [&] { ++begun; }, {}); };
  Mio.Await(play);
  EXPECT_TRUE(display.IsPlaying() && screen->IsActive());
  EXPECT_EQ(begun, 1);
  Mio.Step(film->Seconds() + 1);
  EXPECT_FALSE(display.IsPlaying() || display.IsPrepared() || screen->IsActive());
}

}  // namespace

}  // namespace Zorvan
