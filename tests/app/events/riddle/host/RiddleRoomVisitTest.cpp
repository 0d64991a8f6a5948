#include "app/masterdata/AllMasterdata.h"
#include "app/media/gallery/CameraLookAtObject.h"
#include "engine/core/SceneManager.h"
#include "engine/input/Input.h"
#include "engine/math/Math.h"
#include "engine/physics/BoxCollider.h"
#include "engine/render/Camera.h"
#include "engine/window/Screen.h"
#include "tests/support/InWorld.h"
#include "tests/support/TestCityOptions.h"
#include "tour/Outing.h"

namespace Zorvan {

namespace {

constexpr std::int32_t Attic = 60101;

void LookClosely(Visitor& visitor, std::string_view name) {
  for (auto* thing : visitor.GetApp().Scenes().FindAll<CameraLookAtObject>()) {
    if (thing->Name() == name) thing->OnColliderEnter.Invoke(thing->Owner());
  }
  visitor.Step(2.5);
}

TEST(RiddleRoomVisitTest, ARoomWhoseFilmIsMissingCanBePlayed) {
  Outing out{DemoContent()->With([](AllMasterdata& master) {
    master.MasterRiddleRoomEvents.Edit()[0].TutorialMovieAssetId = "films/lost.webm";
  })};
  Visitor& mio = out.Arrive(Attic, {.ReadsTips = true});
  mio.WaitFor("rightButton");
  for (const char* button : {"rightButton", "rightButton", "closeButton"}) {
    mio.Tap(button);
    mio.Step(1);
  }
  LookClosely(mio, "clocks");
  const Vector3 before = Camera::Main()->Owner()->Position();
  mio.Pinch(3);
  EXPECT_GT(Vector3::Distance(Camera::Main()->Owner()->Position(), before), .1f);
  mio.Tap("exitPOVButton");
  mio.WaitFor("helpButton");
  EXPECT_EQ(out.End().size(), 1u) << "the film is missed";
}

TEST(RiddleRoomVisitTest, OnlyWhoComesToAThingIsShownItClosely) {
  Outing out{DemoContent()};
  Visitor& mio = out.Arrive(Attic);
  mio.Tap("tutorialSkipButton");
  mio.WaitFor("rightButton");
  for (int page = 0; page < 3; ++page) {
    mio.PressBack();
    mio.Step(1);
  }
  const SceneObject* clocks = InWorld(mio, "clocks");
  const BoxCollider* zone = clocks->AllInChildren<BoxCollider>().at(1);
  const Vector3 before = clocks->TransformPoint(zone->Center).WithY(0);
  mio.Tap("EmoteButton/button");
  mio.WaitFor("emote1/button");
  mio.StandAt(before);
  // It would lie over the thing.
  mio.WaitUntilGone("emote1/button", 3);
  mio.Tap("exitPOVButton");
  mio.Tap("EmoteButton/button");
  mio.Tap("emote1/button");
  mio.Step(8);
  EXPECT_FALSE(mio.Find("exitPOVButton")) << "an emote has ended";

  mio.StandAt({});
  mio.Tap("CameraButton/button");
  mio.WaitFor("captureButton");
  mio.StandAt(before);
  mio.Step(1);
  mio.PressBack();
  mio.Step(1);
  EXPECT_FALSE(mio.Find("exitPOVButton")) << "they took photos";
  EXPECT_EQ(out.End(), std::vector<std::string>());
}

TEST(RiddleRoomVisitTest, TheFilmFitsAWindowOfAnyShape) {
  Outing out{DemoContent()};
  Visitor& mio = out.Arrive(Attic);
  mio.WaitFor("tutorialSkipButton");
  const auto width = [&] {
    mio.Step(1);
    const Camera& eye = *Camera::Main();
    return std::tan(eye.FieldOfView / 2 * Math::ToRadians) * eye.Aspect();
  };
  const float before = width();
  mio.In([] { Screen::Current().Resize(700, 1920); });
  EXPECT_NEAR(width(), before, .01f);
}

TEST(RiddleRoomVisitTest, OneCanLeaveDuringTheFilm) {
  Outing out{DemoContent()};
  Visitor& mio = out.Arrive(Attic);
  mio.WaitFor("tutorialSkipButton");
  const Vector3 place = mio.Position();
  const auto hold = [&](bool isDown) {
    mio.In([=] { Input::Current().FeedKey(Key::W, isDown); });
  };
  hold(true);
  mio.Step(1);
  EXPECT_LT(Vector3::Distance(mio.Position(), place), .1f) << "nobody sees where they walk";
  hold(false);
  mio.GoTo(10101);
  mio.Step(15);
  EXPECT_TRUE(mio.CanPress("GlobalSideMenuControls/button"));
  EXPECT_FALSE(mio.Find("recordButton"));
  EXPECT_EQ(out.End(), std::vector<std::string>());
}

}  // namespace

}  // namespace Zorvan
