/*
 * Furnishes a newcomer's room in the editor, saves the layout, opens the app anew and checks that
 * the armchair stands where it was left. Then it shows the editor in English and with the screen
 * turned, and at last a performer's room. Furnish and Save work on the same open editor, so their
 * order matters: what Furnish arranges is what Save stores. After the app is opened again a new
 * EditorSteps takes over from the first.
 */
#include "app/api/facade/NetworkClientItem.h"
#include "app/core/MainSystem.h"
#include "app/core/SceneTransitionManager.h"
#include "app/room/editor/MyRoomCustomizeScene.h"
#include "app/text/UserLanguage.h"
#include "app/user/SignedIn.h"
#include "engine/window/Screen.h"
#include "tour/AtHome.h"
#include "tour/Chapters.h"
#include "tour/EditorSteps.h"
#include "tour/HomeSteps.h"
#include "tour/Tour.h"

namespace Zorvan {

namespace {

using Tab = EditorSteps::Tab;

// All but Cushion are given by GiveFurniture; the cushion is in the room from the start and is
// there to be deleted.
constexpr std::int32_t Armchair = 6028, Goldfish = 6034, Lantern = 6031, Cushion = 6026,
                       Parquet = 6104, Blossom = 6204;

// Everything that newcomers own stands in their room.
void GiveFurniture(Tour& tour) {
  // The owner is made of the IDs of whoever is signed in, so ArriveWithId has to come first.
  const Resident owner(SignedIn::User().ID(), SignedIn::Character().ID);
  for (const std::int32_t item : {Armchair, Goldfish, Lantern, Parquet, Blossom})
    CityOperator(tour.Servers()).Give(owner, item);
  // The things were given on the side of the servers. The app has to ask for its inventory again
  // before the editor can offer them.
  tour.Await(NetworkClientItem::Current().RequestItemInventory());
}

void Furnish(Tour& tour, EditorSteps& editor) {
  editor.Add("armchair");
  tour.Show("a-new-armchair");
  // Hold does not let go, so the picture catches the armchair over a place that is taken. LetGo
  // then sends it back, and the next Drag brings it to a free one.
  editor.Hold(*editor.Placed(Armchair), {2.4, .45, .4});
  tour.Show("no-room-on-the-sofa");
  editor.LetGo();
  tour.Show("back-where-it-was-and-why");
  editor.Drag(*editor.Placed(Armchair), {-1.2, .45, -.9});
  editor.Tap("rotateButton");
  editor.Tap("decideButton");

  editor.Add("goldfish_bowl");
  editor.Drag(*editor.Placed(Goldfish), {2.3, .46, -1.6});
  tour.Show("an-ornament-on-the-bed");
  editor.Tap("decideButton");
  // Deleting needs a selection, and after decideButton the bowl is no longer the one in hand.
  editor.Select(*editor.Placed(Cushion));
  editor.Tap("deleteButton");

  // Add looks for its tile in the open tab, so the tab comes first. The lantern hangs at a height
  // of 2.45, where the armchair stood at .45.
  editor.OpenTab(Tab::Ceiling);
  editor.Add("paper_lantern");
  editor.Drag(*editor.Placed(Lantern), {-.5, 2.45, -1.4});
  editor.Tap("decideButton");
  tour.Show("the-ceiling");

  editor.OpenTab(Tab::Floors);
  // Floors and walls take effect with a tap on the tile: there is nothing to drag or to decide.
  editor.TapTile("floor_parquet");
  editor.OpenTab(Tab::Walls);
  editor.TapTile("wall_blossom");
  tour.Show("other-styles");
  editor.Tap("cameraRotateBtn");
  tour.Show("the-room-turned");
}

// Saves twice, first over the present layout and then as a new one with a name. The message that
// it is saved is awaited both times before it is closed.
void Save(Tour& tour) {
  tour.Tap("saveBtn");
  tour.Show("how-to-save");
  tour.Tap("overwriteButton");
  tour.WaitForText("保存しました");
  tour.Tap("okButton");
  tour.Tap("saveBtn");
  tour.Tap("newSaveButton");
  tour.Type("inputFieldFileName", "さくらの部屋");
  tour.Show("naming-a-layout");
  tour.Tap("decideButton");
  tour.WaitForText("保存しました");
  tour.Tap("okButton");
}

void ShowInEnglish(Tour& tour, EditorSteps& editor) {
  UserLanguage().Set(SystemLanguage::English);
  tour.Show("editor-in-english");
  // The screen stays turned for the rest of the chapter, while the language is set back at the end
  // of this function.
  Screen::Current().Turn(ScreenOrientation::LandscapeLeft);
  tour.Show("editor-turned");
  tour.Tap("loadBtn");
  tour.Tap("selectButton");
  tour.Show("saved-layouts-turned");
  editor.Tap("cancelButton");
  editor.Select(*editor.Placed(Armchair));
  tour.Show("selection-turned");
  UserLanguage().Set(SystemLanguage::Japanese);
}

void VisitAPerformersRoom(Tour& tour) {
  GoHome(tour.SignIn({.IsPerformer = true}));
  // Goes straight to the editor's scene with the performer's kind of room instead of through
  // Enter, so the wait until it is ready has to be written out.
  MainSystem::Instance()->SceneTransition->GoTo<MyRoomCustomizeScene>(
      std::make_shared<MyRoomCustomizeScene::SceneParams>(RoomType::LiverCustomRoom));
  EditorSteps(tour.App()).WaitUntilReady();
  tour.Show("a-performers-room");
}

}  // namespace

void Furnishing(Tour& tour) {
  ArriveWithId(tour, "hana");
  GiveFurniture(tour);
  EditorSteps editor(tour.App());
  editor.Enter();
  tour.Show("the-editor");
  Furnish(tour, editor);
  Save(tour);
  // Taken after saving and before the app is opened anew, as the measure for the check below.
  const Vector3 left = editor.PlaceOf(*editor.Placed(Armchair));

  tour.OpenApp();
  tour.Tap("loginToContinueButton");
  SettleAtHome(tour.App());
  tour.Show("all-is-where-it-was");
  EditorSteps again(tour.App());
  again.Enter();
  // A hundredth leaves room for rounding: a shift of 0.02 throws, one of 0.005 passes.
  if (Vector3::Distance(again.PlaceOf(*again.Placed(Armchair)), left) > 0.01f)
    throw DriveError("the armchair has moved");
  ShowInEnglish(tour, again);
  VisitAPerformersRoom(tour);
}

}  // namespace Zorvan
