/*
 * Plays three chapters in which Mio gets about the city: on foot through its doors, by the move
 * menu and by the maps, with pictures taken on the way. A trip begins with a walk or a tap; Travel
 * then agrees to a download if asked and waits for the arrival, and Expect throws if the player
 * data names another area. Most steps begin at the place and on the screen where the one before
 * ended, so they can't be reordered freely. A language that is set stays for the steps after it.
 */
#include "app/avatar/character/CharacterBase.h"
#include "app/core/MainSystem.h"
#include "app/core/PlayerDataManager.h"
#include "app/core/SceneTransitionManager.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterRangeTipController.h"
#include "app/text/UserLanguage.h"
#include "app/world/creatures/CrabAnimationEventReceiver.h"
#include "app/world/creatures/KuidaoreController.h"
#include "engine/core/SceneManager.h"
#include "engine/platform/Platform.h"
#include "engine/store/PreferenceStore.h"
#include "tour/Cast.h"
#include "tour/Chapters.h"
#include "tour/MenuSteps.h"
#include "tour/ThingSteps.h"
#include "tour/Tour.h"

namespace Zorvan {

namespace {

bool IsLoading() {
  return MainSystem::Instance()->SceneTransition->LoadingWindowActive();
}

// Says yes to the download of a place that is new to the phone.
void Travel(Tour& tour, Visitor& visitor) {
  // Either sign may come: a place that is already on the phone loads without a question. Waiting
  // for the button alone would never end then.
  visitor.Until([&] { return IsLoading() || visitor.CanPress("okButton"); }, "the way to begin");
  if (!IsLoading()) tour.Tap("okButton");
  visitor.WaitForArrival();
}

// Until something holds the walker.
void WalkInto(Visitor& visitor, Vector3 place) {
  const Ref<CharacterBase> player = visitor.Player();
  // A gate that catches the walker pauses the character, and that ends the walk. The reference is
  // tested first because the character may be gone by then.
  visitor.WalkTo(player->Owner(), place, 0.3f, [player] { return !player || player->IsPaused(); });
}

// Stops the chapter at the door that went wrong, before later steps run in another area.
void Expect(std::int32_t areaId) {
  if (PlayerDataManager::Current().CurrentAreaId() != areaId)
    throw DriveError("the way did not lead to " + std::to_string(areaId));
}

void GoThrough(Tour& tour, Visitor& visitor, Vector3 door, std::int32_t areaId) {
  WalkInto(visitor, door);
  Travel(tour, visitor);
  Expect(areaId);
}

// The long ways between the doors are left out: with keys alone a lamp post can hold the walker.
void ShowFrom(Tour& tour, Visitor& visitor, Vector3 place, float heading, const char* picture) {
  visitor.StandAt(place, heading);
  tour.Show(picture);
}

void ReadTheTip(Tour& tour, Visitor& mio, const std::string& picture) {
  // Has to happen before the walk into the tip's range, as a tip that counts as read would not
  // open. Doors reads the same tip twice and relies on this.
  Platform::Current().Preferences().DeleteKey("RangeTipRead_ID_1");
  mio.GoTo(10101);
  WalkInto(mio, {0, 0, 6.2f});
  tour.WaitFor("rightArrow");
  tour.Show(picture + "-1");
  // The first page is already shown, so two taps make three pictures: "tip" gives tip-1, tip-2 and
  // tip-3.
  for (const char* page : {"-2", "-3"}) {
    tour.Tap("rightArrow");
    tour.Show(picture + page);
  }
  tour.Tap("closeButton");
}

// It comes after a while, and fades in on its way up the wall.
void AwaitCrab(Visitor& mio) {
  // Looks for the crab anew at each call, since there is none at first. The second wait uses it
  // without a check and so must follow the first.
  const auto crab = [&] { return mio.GetApp().Scenes().FindFirst<CrabAnimationEventReceiver>(); };
  mio.Until([&] { return crab() != nullptr; }, "the crab");
  mio.Await([&] { return crab()->OnFinishedClimbUpObservable.First(nullptr); });
}

void Riverside(Tour& tour, Visitor& mio) {
  ShowFrom(tour, mio, {0, 0, 54.5f}, 0, "river-gate");
  GoThrough(tour, mio, {0, 0, 59}, 102);
  // Looked up only after the arrival, when his area is loaded. The viewpoint is measured from
  // where he stands, so it follows him if he is moved.
  const SceneObject* drummer = mio.GetApp().Scenes().FindFirst<KuidaoreController>()->Owner();
  ShowFrom(tour, mio, drummer->Position() + Vector3{0.9f, 0, 2.6f}, 174, "drummer");
  mio.StandAt({-2, 1, 98}, 244);
  AwaitCrab(mio);
  tour.Show("crab");
  mio.StandAt({8.5f, 0, 109}, 90);
  // Ends at the door's question instead of at a pause, which is what WalkInto waits for.
  mio.WalkTo(mio.Player()->Owner(), {11.2f, 0, 109}, 0.3f, [&] { return mio.Find("okButton"); });
  tour.WaitFor("okButton");
  tour.Show("song-house-door");
  tour.Tap("cancelButton");
  // The question must be gone before the next trip, because Travel would take a leftover okButton
  // for its own.
  mio.WaitUntilGone("okButton");
  mio.StandAt({0, 0, 75}, 180);
  GoThrough(tour, mio, {0, 0, 71.4f}, 101);
}

// The ropeway leads to another world, which is not on the phone yet.
void RefuseThenAcceptTheDownload(Tour& tour, Visitor& mio) {
  const Vector3 before{25, 0, 10}, ropeway{28.6f, 0, 10};
  mio.StandAt(before, 90);
  WalkInto(mio, ropeway);
  tour.WaitFor("cancelButton");
  tour.Show("download-question");
  tour.Tap("cancelButton");
  // The gate still holds the walker when the question has been refused, and the way back can only
  // begin once the pause is over.
  mio.Until([&] { return !mio.Player()->IsPaused(); }, "the gate to let go");
  mio.WalkTo(before);
  // Still the area she started from, which proves that the refusal led nowhere.
  Expect(101);
  tour.Show("download-refused");
  WalkInto(mio, ropeway);
  // Taps without Travel, which would also accept a trip that starts without asking. Here the
  // question has to come a second time.
  tour.Tap("okButton");
  mio.WaitForArrival();
  Expect(110);
  tour.Show("download-accepted");
  GoThrough(tour, mio, {0, 0, -19.6f}, 101);
}

void RoofAndHill(Tour& tour, Visitor& mio) {
  mio.StandAt({6, 0, -23}, 180);
  GoThrough(tour, mio, {6, 0, -26}, 104);
  mio.StandAt({0, 0, -4.5f}, 180);
  WalkInto(mio, {0, 0, -8.2f});
  tour.Show("lift");
  tour.Tap("selectFloorDropdown");
  tour.Show("lift-floors");
  // This path names no floor, so only the Expect below proves that the choice leads to 110.
  tour.Tap("selectFloorOptionScrollRect/Option(Clone)");
  tour.Tap("selectedButton");
  Travel(tour, mio);
  Expect(110);
  ShowFrom(tour, mio, {22.5f, 0.1f, 2}, 90, "trail");
  GoThrough(tour, mio, {27, 0, 2}, 101);
}

void Tower(Tour& tour, Visitor& mio) {
  // Both must be streaming before Mio reads the floor guide, where the steps below look for the
  // mark of a live stream.
  for (const char* name : {"ユナ", "ソラ"}) {
    StreamFromRoom(tour.Out().SignIn({.Name = name, .IsPerformer = true}));
  }
  mio.GoTo(10105);
  mio.WalkTo({0, 0, -22});
  ShowFrom(tour, mio, {0, 0, -22}, 180, "tower-door");
  WalkInto(mio, {0, 0, -25.6f});
  tour.WaitFor("closeButton");
  tour.Show("floor-guide");
  // The mark only shows which entry is live; the tap goes to the entry around it.
  mio.Tap(mio.Find("duringLiveObj")->Parent());
  mio.WaitForArrival();
  ShowFrom(tour, mio, {-2, 0, -4}, 270, "studio-door");
  // Area 0 is expected for the studios and for the floor outside them alike. The check can't tell
  // these apart, only that she is still in none of the numbered areas.
  GoThrough(tour, mio, {-6.3f, 0, -4}, 0);
  GoThrough(tour, mio, {0, 0, -6.3f}, 0);
  ShowFrom(tour, mio, {2, 0, 8}, 90, "open-studio-door");
  GoThrough(tour, mio, {6.3f, 0, 8}, 0);
  tour.Show("open-studio");
  GoThrough(tour, mio, {0, 0, -6.3f}, 0);
  Turn(mio);
  mio.StandAt({0, 0, -7.5f}, 180);
  WalkInto(mio, {0, 0, -10.9f});
  tour.WaitFor("exitButton");
  tour.Show("floor-guide-turned");
  tour.Tap("exitButton");
  Travel(tour, mio);
  Expect(101);
}

void OpenFromSideMenu(Tour& tour, const std::string& entry) {
  tour.Tap(MenuButton);
  tour.Tap(entry + "/button");
  tour.WaitFor("backButton");
}

void Choose(Tour& tour, Visitor& mio, const char* list, int row, std::int32_t areaId) {
  OpenFromSideMenu(tour, "SideMenuMoveButton");
  // Rows count from 0 in the order of the list's children: in cityScrollView, row 0 leads to 101
  // and row 1 to 102. A change in that order shows up in Expect.
  mio.Tap(mio.Find(list)->Children().at(row)->FindChild("button"));
  Travel(tour, mio);
  Expect(areaId);
}

void ShowMoveMenu(Tour& tour, const std::string& picture) {
  OpenFromSideMenu(tour, "SideMenuMoveButton");
  tour.Show(picture);
  tour.Tap("backButton");
  // Two taps are needed, one to leave the page and one to close the menu, so that the next step
  // finds MenuButton again.
  tour.Tap("closeButton");
}

}  // namespace

void Doors(Tour& tour) {
  Visitor& mio = tour.Arrive(10101, Mio);
  ReadTheTip(tour, mio, "tip");
  Riverside(tour, mio);
  mio.StandAt({-25, 0, 10}, 270);
  GoThrough(tour, mio, {-29.2f, 0, 10}, 103);
  GoThrough(tour, mio, {0, 0, -13.4f}, 101);
  RefuseThenAcceptTheDownload(tour, mio);
  RoofAndHill(tour, mio);
  Tower(tour, mio);
  UserLanguage().Set(SystemLanguage::English);
  // Goes to its starting place by itself, so it doesn't matter where the tower left her.
  ReadTheTip(tour, mio, "tip-turned-english");
}

void MoveMenu(Tour& tour) {
  Visitor& mio = tour.Arrive(10101, Mio);
  ShowMoveMenu(tour, "move-menu");
  Choose(tour, mio, "cityScrollView", 1, 102);
  Choose(tour, mio, "cityScrollView", 2, 110);
  Choose(tour, mio, "recommendScrollView", 3, 103);
  Turn(mio);
  UserLanguage().Set(SystemLanguage::English);
  ShowMoveMenu(tour, "move-menu-turned-english");
  Choose(tour, mio, "recommendScrollView", 4, 104);
  Choose(tour, mio, "cityScrollView", 0, 101);
}

void Maps(Tour& tour) {
  Visitor& mio = tour.Arrive(10101, Mio);
  tour.Show("map-button");
  tour.Tap("MiniMapPanel(Clone)/openButton");
  tour.Show("minimap");
  mio.LookTowards({20, 0, 10});
  tour.Show("minimap-turns");
  tour.Tap("enlargeButton");
  tour.WaitFor("zoomInButton");
  tour.Show("full-map");
  tour.Tap("spot6/iconButton");
  tour.Show("spot");
  tour.Tap("guideButton");
  tour.WaitFor("finishNaviButton");
  tour.Show("guided");
  mio.StandAt({19, 0, 10}, 90);
  // Starts 4 short of the goal, from x 19 to 23, and stops as soon as the notice of arrival is up.
  mio.WalkTo(mio.Player()->Owner(), {23, 0, 10}, 0.3f, [&] { return mio.Find("okButton"); });
  tour.WaitFor("okButton");
  tour.Show("arrived");
  tour.Tap("okButton");

  OpenFromSideMenu(tour, "SideMenuFullMapButton");
  mio.Pinch(2);
  mio.Drag("window", {0, 300}, 1);
  tour.Show("full-map-zoomed");
  tour.Tap("zoomOutButton");
  tour.Tap("spot2/iconButton");
  tour.Tap("moveButton");
  // The map's button starts the same kind of trip as a door, so a download may be asked for here
  // too.
  Travel(tour, mio);
  Expect(102);

  UserLanguage().Set(SystemLanguage::English);
  mio.GoTo(11001);
  Turn(mio);
  tour.Tap("MiniMapPanel(Clone)/openButton");
  tour.Show("minimap-turned");
  tour.Tap("enlargeButton");
  tour.WaitFor("zoomInButton");
  tour.Show("full-map-turned-english");
  tour.Tap("spot4/iconButton");
  tour.Show("spot-turned-english");
}

}  // namespace Zorvan
