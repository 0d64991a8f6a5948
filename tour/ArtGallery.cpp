/*
 * Takes a visitor from the riverside into the art gallery and photographs its works. Standing
 * before a painting brings up a close view, while a thing under glass has to be tapped and
 * confirmed; both views are left by the same exit button. In between, a game master comes as a
 * second visitor and picks what the board shows, and the first visitor then looks at it.
 */
#include "app/avatar/character/CharacterBase.h"
#include "app/ui/widgets/DisplayScrollItem.h"
#include "engine/core/SceneManager.h"
#include "tour/Cast.h"
#include "tour/Chapters.h"
#include "tour/MenuSteps.h"
#include "tour/ScreenRest.h"
#include "tour/Tour.h"

namespace Zorvan {

namespace {

constexpr std::int32_t BeforeTheGallery = 10204;

// Leaves the view open so that the caller can zoom in or take more pictures; StepBack closes it
// before the visitor moves on.
void LookAt(Tour& tour, Visitor& visitor, Vector3 place, float heading, const char* picture) {
  visitor.StandAt(place, heading);
  tour.WaitFor("exitPOVButton");
  tour.Show(picture);
}

void StepBack(Visitor& visitor) {
  visitor.Tap("exitPOVButton");
  AwaitRest(visitor);
}

void LookUnderGlass(Tour& tour, Visitor& visitor, Vector3 place, Vector3 thing,
                    const char* picture) {
  visitor.StandAt(place, 0);
  visitor.TapInWorld(thing);
  tour.WaitFor("okButton");
  visitor.Tap("okButton");
  tour.WaitFor("exitPOVButton");
  tour.Show(picture);
  // Unlike LookAt, this closes the view itself.
  StepBack(visitor);
}

// The board beside the exit shows it to everybody.
void PutUpTheProgramme(Tour& tour) {
  Visitor& master = tour.Out().Arrive(10501, {.Name = "運営", .IsGameMaster = true});
  master.StandAt({-6.6f, 0, -11}, 160);
  for (const char* control :
       {MenuButton, "SideMenuSettingButton/button", "environmentButton", "displayButton"}) {
    master.Tap(control);
  }
  tour.Show("a-moderator-chooses-for-the-board", master);
  // Takes the second item of the list; at() throws if there are fewer than two.
  master.Tap(master.GetApp().Scenes().FindAll<DisplayScrollItem>().at(1)->Owner());
  master.Tap("okButton");
}

}  // namespace

void ArtGallery(Tour& tour) {
  Visitor& mio = tour.Arrive(BeforeTheGallery, Mio, 18);
  mio.StandAt({-7.4f, 0, 109}, 270);
  tour.Show("the-gallery-by-the-river");
  // The walk is watched for okButton, the question at the door, which is then answered to get in.
  tour.App().WalkTo(mio.Player()->Owner(), {-11.4f, 0, 109}, 0.3f,
                    [&] { return mio.Find("okButton") != nullptr; });
  tour.Tap("okButton");
  mio.WaitForArrival();
  tour.Show("the-hall");

  LookAt(tour, mio, {-6.6f, 0, -8.6f}, 270, "an-evening-on-the-plaza");
  for (int i = 0; i < 3; ++i) mio.Pinch(2.5f);
  tour.Show("from-close-by");
  StepBack(mio);
  LookAt(tour, mio, {6.8f, 0, 4}, 90, "carp-on-gold");
  StepBack(mio);
  LookUnderGlass(tour, mio, {-2.8f, 0, -6.6f}, {-2.8f, 1.1f, -4.6f}, "the-sky-over-the-city");
  PutUpTheProgramme(tour);
  mio.StandAt({-4.4f, 0, -9.5f}, 180);
  tour.Show("the-board-shows-the-same-to-everybody");

  Turn(mio);
  LookAt(tour, mio, {0, 0, 11.6f}, 0, "the-night-over-the-hill-turned");
}

}  // namespace Zorvan
