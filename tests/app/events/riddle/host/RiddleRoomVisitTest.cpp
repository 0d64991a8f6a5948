#include "app/masterdata/AllMasterdata.h"
#include "app/media/gallery/CameraLookAtObject.h"
#include "engine/core/SceneManager.h"
#include "engine/input/Input.h"
#include "engine/render/Camera.h"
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
