/*
 * Plays the room editor through its own screen, with taps, drags and raw touches, and checks what
 * comes of it in the open scene, in the room at home and in the stored tables. A test usually
 * opens the editor from home, works with the visitor and the editor steps that the fixture holds,
 * saves, leaves, and then looks at home again. The helpers that tap editor buttons need the editor
 * to be open. Derived fixtures hand changed master data or a performer's profile down to the same
 * base, so that it is in force before the visitor signs in.
 */
#include <filesystem>

#include "app/core/PlayerDataManager.h"
#include "app/economy/shop/preview/ShopItemPreview.h"
#include "app/events/roulette/InteractableRoulette.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterInteriorController.h"
#include "app/masterdata/controllers/MasterItemController.h"
#include "app/npc/people/NPCController.h"
#include "app/npc/people/NPCHeadFukidashi.h"
#include "app/realtime/RealtimeTexts.h"
#include "app/room/RoomTexts.h"
#include "app/room/build/RoomBuilder.h"
#include "app/room/editor/MyRoomCustomizeScene.h"
#include "app/room/editor/camera/MyRoomCustomizeCameraController.h"
#include "app/room/editor/lists/MasterItemScrollItemDataContext.h"
#include "app/room/editor/lists/RoomCustomizeScrollItemController.h"
#include "app/room/editor/lists/StreamItemScrollViewController.h"
#include "app/room/editor/placement/OrnamentPlacementArea.h"
#include "app/room/editor/ui/ShopItemRoomPreviewController.h"
#include "app/room/shell/RoomLightingController.h"
#include "app/room/shell/RoomSpawnPoint.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/dialogs/DialogManager.h"
#include "app/user/UserData.h"
#include "engine/assets/AssetLoader.h"
#include "engine/assets/Template.h"
#include "engine/core/Tasks.h"
#include "engine/input/Input.h"
#include "engine/platform/InProject.h"
#include "engine/platform/Platform.h"
#include "engine/realtime/protocol/TicketRecords.h"
#include "engine/render/Camera.h"
#include "engine/render/Environment.h"
#include "engine/render/RenderSettings.h"
#include "engine/render/RenderTexture.h"
#include "engine/render/Renderer.h"
#include "engine/store/FileStore.h"
#include "engine/ui/Canvas.h"
#include "engine/window/Screen.h"
#include "tests/app/room/RoomTest.h"
#include "tests/support/Near.h"
#include "tests/support/Soon.h"
#include "tour/EditorSteps.h"
#include "tour/ScreenRest.h"

namespace Zorvan {

namespace {

using Tab = EditorSteps::Tab;

// Item ids by which placed pieces are looked up. Tiles in the lists go by picture name instead, so
// a test often uses both, such as Armchair and "armchair".
constexpr std::int32_t Table = 6001, Curtain = 6007, Poster = 6010, Sofa = 6013, Desk = 6014,
                       Bookshelf = 6015, TeaSet = 6023, Armchair = 6028, NightCurtain = 6033,
                       Goldfish = 6034;
// Of the first room.
constexpr int Furnished = 33;

class RoomEditorTest : public RoomTest {
 protected:
  // The base is built first, so the edit of the master data has been handed over by the time
  // AtHome brings the visitor in.
  explicit RoomEditorTest(const MasterEdit& edit = nullptr, const VisitorProfile& profile = {})
      : RoomTest(edit), Mio(AtHome(profile)) {}

  // Waits twice: arriving in the scene does not yet mean that the editor takes input.
  void Open(RoomType type = RoomType::CharacterRoom) {
    MainSystem::Instance()->SceneTransition->GoTo<MyRoomCustomizeScene>(
        std::make_shared<MyRoomCustomizeScene::SceneParams>(type));
    Mio.WaitForArrival();
    Editor.WaitUntilReady();
  }
  // Answers no dialog on the way out, so a test has to save first or leave the room unchanged.
  // Otherwise the question about unsaved changes would stand in the way.
  void Leave() {
    Mio.Tap("backBtn");
    Mio.WaitForArrival();
    SettleAtHome(Mio);
  }
  // The text is awaited before the tap because dialogs that follow each other share button names.
  // Without it the second of two answers could hit the first dialog again.
  void Answer(const std::string& text, const char* button = "okButton") {
    Mio.WaitForText(text);
    Editor.Tap(button);
  }
  // Returns after the confirmation has been answered, so the save is through when the next step
  // runs.
  void Overwrite() {
    Mio.Tap("saveBtn");
    Mio.Tap("overwriteButton");
    Answer(Texts::LayoutSavedText());
  }
  void SaveAsNew(const std::string& name) {
    Mio.Tap("saveBtn");
    Mio.Tap("newSaveButton");
    Mio.WaitFor("inputFieldFileName");
    // The field is still empty here, and a layout without a name must not be accepted.
    EXPECT_FALSE(Mio.CanPress("decideButton"));
    Mio.Type("inputFieldFileName", name);
    Mio.Tap("decideButton");
    Answer(Texts::LayoutSavedText());
  }
  void Empty() {
    Mio.Tap("resetBtn");
    Answer(Texts::ConfirmationAndResetText());
  }
  void LoadNewest() {
    Editor.Tap("loadBtn");
    // The newest layout stands at the end of the list. The button is looked up inside that row
    // because the other rows have one of the same name.
    Mio.Press(Mio.Find("scrollController/Content")->Children().back()->FindChild("selectButton"));
    Mio.Tap("decideButton");
    Answer(Texts::ConfirmLoadText());
    // Waits for rest rather than for a result, so the same helper serves loads that succeed and
    // loads that end in an error dialog.
    AwaitRest(Mio);
  }
  // Reads the number on the tile, which is what is left to place and not what is owned: with two
  // tables owned and one in the room it shows 1. The tile has to be in the list that is open.
  int AmountOf(const std::string& picture) {
    return std::stoi(Editor.Tile(picture)->FindDescendant("amountText")->Get<Text>()->GetText());
  }
  CustomizeRoomController& Room() { return Editor.Room(); }
  // Of the bundle with all that belongs to rooms.
  // The city keeps earlier ones for apps that are still running.
  void BreakOffDownloadOfRooms() {
    for (const auto& file : std::filesystem::directory_iterator(InBundles("/Default/Android"))) {
      const std::string name = file.path().filename();
      // Several versions may lie in the folder, and the test does not know which one the app will
      // ask for, so each match gets its own broken connection.
      if (name.starts_with("Room_"))
        Town().Script().Once("/assets/builds/Default/Android/" + name, CityScript::NoConnection());
    }
  }

  Visitor& Mio;
  // Declared after Mio, since members are initialised in the order of declaration and this one
  // takes the visitor.
  EditorSteps Editor{Mio};
};

TEST_F(RoomEditorTest, TheFirstRoomHasNothingInTheWayAndEveryPieceOfTheCityCanBeBuilt) {
  Open();
  ASSERT_EQ(Room().CountInterior(), Furnished);
  for (const auto& interior : Room().CustomizeInteriors()) {
    // Collisions are worked out afresh, so that the answer does not rest on a state left from
    // building the room.
    interior->ResetCollider();
    EXPECT_FALSE(interior->IsColliding()) << interior->Name();
    // Checks both directions: an ornament must stand on something, and a piece that is no ornament
    // must have no parent.
    EXPECT_EQ(interior->ParentInterior() != nullptr, interior->IsOrnament()) << interior->Name();
  }
  for (const MasterInterior* row : MasterDataManager::Current().Interior->Data()) {
    const auto built = Mio.Await([&] {
      return Room().RoomBuilder().CreateInteriorObjectAsync(Room().Root(),
                                                            {row->ItemId, "", {}, {}});
    });
    EXPECT_NE(built->Get<Collider>(), nullptr) << built->Name();
    // A surface for ornaments has to exist exactly where the master data sets a stacking limit.
    // One without a limit fails just as a limit without a surface does.
    EXPECT_EQ(built->GetInChildren<OrnamentPlacementArea>() != nullptr,
              row->StackOnTopLimit.has_value())
        << built->Name();
  }
}

// The camera is turned before anything is added, so a mix-up of view and room directions would
// show in the saved place and rotation.
TEST_F(RoomEditorTest, WhatIsAddedMovedAndTurnedInATurnedRoomIsSoAtHome) {
  Open();
  Editor.Tap("cameraRotateBtn");
  Editor.Add("armchair");
  const auto chair = Editor.Placed(Armchair);
  EXPECT_FALSE(chair->IsColliding());
  // The door is taken in coordinates of the room, as Hold expects them. The point half a unit in
  // front of it is where furniture has to be refused.
  const Vector3 door =
      Room().Root()->InverseTransformPoint(Room().Root()->FindDescendant("door")->Position());
  Editor.Hold(*chair, door + Vector3{0, 0.45f, -0.5f});
  Mio.Step(0.2);
  EXPECT_EQ(Mio.TextOf("hintText"), Texts::RoomEditorDoorHintText());
  Editor.LetGo();
  // The height of 0.45 belongs to the point under the finger. The chair itself stays on the floor,
  // which is why a Y of 0 is expected further down.
  Editor.Drag(*chair, {-0.5f, 0.45f, 2});
  Editor.Tap("rotateButton");
  Editor.Tap("decideButton");
  const Vector3 place = Editor.PlaceOf(*chair);
  EXPECT_TRUE(IsNear(place, {-0.5f, 0, 2}, 0.2f));
  // One armchair is owned and it now stands in the room, so nothing is left and the next tap on
  // the tile brings the dialog.
  EXPECT_EQ(AmountOf("armchair"), 0);
  Editor.TapTile("armchair");
  Answer(Texts::ShowOutOfAmountDialogTitleText());
  Editor.OpenTab(Tab::Walls);
  Editor.TapTile("wall_night");
  Overwrite();
  Leave();

  const CharacterRoomDetail& home = *RoomOf(Mio).RoomDetail;
  // 33 pieces plus the chair make 34, and the chair comes last because it was added last.
  ASSERT_EQ(home.InteriorItems.size(), Furnished + 1u);
  EXPECT_TRUE(IsNear(home.InteriorItems.back().Position, place));
  // One tap on the rotate button is a quarter turn, which takes the forward direction from +Z to
  // +X.
  EXPECT_TRUE(IsNear(home.InteriorItems.back().Rotation.Rotate({0, 0, 1}), {1, 0, 0}));
  EXPECT_EQ(home.WallDetail.WallStyle->Id, 6203);
  EXPECT_NE(Camera::Main(), nullptr);
}

TEST_F(RoomEditorTest, ADropIntoOtherFurnitureIsTakenBack) {
  Open();
  Editor.Add("armchair");
  const auto chair = Editor.Placed(Armchair);
  // The place of the room itself is noted too, because a drag that missed the chair would pan the
  // room instead.
  const Vector3 before = Editor.PlaceOf(*chair), root = Room().Root()->Position();
  Editor.Hold(*chair, {2.4f, 0.45f, 0.4f});
  EXPECT_TRUE(chair->IsColliding());
  EXPECT_FALSE(Mio.CanPress("decideButton"));
  Editor.LetGo();
  EXPECT_TRUE(IsNear(Editor.PlaceOf(*chair), before));
  EXPECT_TRUE(IsNear(Room().Root()->Position(), root));
  // Back in its old place the chair overlaps nothing, so it can be confirmed again.
  EXPECT_TRUE(Mio.CanPress("decideButton"));
  Mio.Step(5);
  EXPECT_EQ(Mio.TextOf("hintText"), Texts::RoomEditorOverlapHintText()) << "time to read why";
  // A tap beside everything ends the explanation and brings the usual hint back.
  Mio.TapAt({10, 10});
  EXPECT_EQ(Mio.TextOf("hintText"), Texts::RoomEditorDragHintText());

  Editor.Hold(*chair, {2.4f, 0.45f, 0.4f});
  // Resetting the input takes the touch away without an end event. The chair is over the sofa at
  // that moment and must return as if it had been dropped there.
  Input::Current().Reset();
  Mio.Frames(5);
  EXPECT_TRUE(IsNear(Editor.PlaceOf(*chair), before)) << "the window was lost meanwhile";

  // Presses without waiting for the button to come to rest, so the drag starts while the
  // confirmation is still in motion.
  Mio.Press("decideButton");
  Editor.Drag(*chair, {2.4f, 0.45f, 0.4f});
  EXPECT_TRUE(IsNear(Editor.PlaceOf(*chair), before)) << "taken up again while the button bounced";
}

TEST_F(RoomEditorTest, AQuickDropIsJudgedWhereItEnds) {
  // Here Sofa is a point in the room and hides the item id of the same name.
  constexpr Vector3 Sofa{2.4f, 0.45f, 0.4f}, Free{-0.5f, 0.45f, 2};
  Open();
  Editor.Add("armchair");
  const auto chair = Editor.Placed(Armchair);
  Editor.Hold(*chair, Sofa);
  // The finger goes up at another point than the last one it was held at. The hold overlapped the
  // sofa and the release does not, so the chair has to stay where it was let go.
  Editor.LetGo(Free);
  const Vector3 place = Editor.PlaceOf(*chair);
  EXPECT_TRUE(IsNear(place, Free.WithY(0), 0.3f));
  // This hold is on free floor but away from the last valid place. After the release over the sofa
  // the chair must be back at that place, not at the point it merely passed.
  Editor.Hold(*chair, Free + Vector3{-0.5f, 0, -0.3f});
  Editor.LetGo(Sofa);
  EXPECT_TRUE(IsNear(Editor.PlaceOf(*chair), place));
}

TEST_F(RoomEditorTest, FurnitureIsTakenFromAFarWallByItsTopAndThrownToOne) {
  // Sends one single move between touch and release, as a fast finger does. Code that relied on
  // many small steps would leave the piece behind. Points are given in the room and projected to
  // the screen anew for each event.
  const auto flick = [&](Vector3 from, Vector3 to) {
    const auto seen = [&](Vector3 place) {
      const Vector3 point = Room().CameraController()->MainCamera()->WorldToScreenPoint(
          Room().Root()->TransformPoint(place));
      return Vector2{point.X, point.Y};
    };
    Input::Current().FeedTouch(0, TouchPhase::Began, seen(from));
    Mio.Frames(2);
    Input::Current().FeedTouch(0, TouchPhase::Moved, seen(to));
    Mio.Frames(2);
    Input::Current().FeedTouch(0, TouchPhase::Ended, seen(to));
    Mio.Frames(5);
  };
  Open();
  const auto shelf = Editor.Placed(Bookshelf);
  const Vector3 atWall = Editor.PlaceOf(*shelf);
  Editor.Select(*shelf);
  // Grips the shelf at a height of 1.38, where the wall lies right behind the finger. The shelf
  // has to follow with its foot on the floor, hence the expected Y of 0.
  flick(atWall.WithY(1.38f), {-1.2f, 1.38f, 1.5f});
  EXPECT_TRUE(IsNear(Editor.PlaceOf(*shelf), {-1.2f, 0, 1.5f}, 0.4f));

  Empty();
  Editor.Add("armchair");
  const auto chair = Editor.Placed(Armchair);
  // The target is a point high on the side wall at X 3. The chair can't reach 3 because of its own
  // depth, so the test asks for more than 2.3.
  flick(Editor.PlaceOf(*chair).WithY(0.4f), {3, 2.3f, 1.5f});
  EXPECT_GT(Editor.PlaceOf(*chair).X, 2.3f);
}

TEST_F(RoomEditorTest, OrnamentsRideOnTheirTableAndStepDownWhenItGoes) {
  Open();
  const auto table = Editor.Placed(Table), tea = Editor.Placed(TeaSet);
  Editor.Select(*tea);
  Editor.Drag(*tea, {-0.6f, 0, -0.8f});
  // Down on the floor the tea set belongs to no other piece, and the link to the table has to be
  // gone as well as the height.
  EXPECT_EQ(tea->ParentInterior(), nullptr);
  EXPECT_TRUE(IsNear(Editor.PlaceOf(*tea), {-0.6f, 0, -0.8f}, 0.25f));
  // 0.36 is the height of the table top, and the set must come to rest on it within a millimetre.
  Editor.Drag(*tea, Editor.PlaceOf(*table).WithY(0.36f));
  ASSERT_EQ(tea->ParentInterior(), table.Get());
  EXPECT_NEAR(Editor.PlaceOf(*tea).Y, 0.36f, 0.001f);
  Editor.Tap("decideButton");

  // The tea set is a child of the table at this point. It has to be released before the table
  // goes, or it would be destroyed along with it.
  Room().RemoveItem(table);
  Mio.Frames(5);
  ASSERT_TRUE(tea);
  EXPECT_NEAR(Editor.PlaceOf(*tea).Y, 0, 0.001f);
  EXPECT_EQ(AmountOf("table"), 1);
}

TEST_F(RoomEditorTest, APosterGoesRoundTheCornerAndNewCurtainsTakeThePlaceOfTheOld) {
  Open();
  const auto poster = Editor.Placed(Poster);
  Editor.Select(*poster);
  // A picture takes its direction from the wall, so there is nothing to rotate by hand.
  EXPECT_FALSE(Mio.CanPress("rotateButton"));
  Editor.Drag(*poster, {2.3f, 1.15f, -3});
  // Since the spot round the corner is taken, the poster stays on its old wall at X 3.
  EXPECT_NEAR(Editor.PlaceOf(*poster).X, 3, 0.001f) << "the clock hangs there";
  Editor.Tap("decideButton");
  Room().RemoveItem(Editor.Placed(6032));
  Editor.Select(*poster);
  Editor.Drag(*poster, {-2.3f, 1.8f, -3});
  EXPECT_NEAR(Editor.PlaceOf(*poster).Z, -3, 0.001f);
  // On the wall at Z -3 the poster has to look along +Z, into the room. Keeping the direction of
  // the first wall would leave it standing edge on.
  EXPECT_TRUE(IsNear(poster->Owner()->Forward(), {0, 0, 1}));
  Editor.Tap("decideButton");

  const Vector3 window = Editor.PlaceOf(*Editor.Placed(Curtain));
  Editor.Add("curtain_night");
  // The window holds one pair of curtains, so adding the new one removes the old one without a
  // question.
  EXPECT_FALSE(Editor.Placed(Curtain));
  Editor.Drag(*Editor.Placed(NightCurtain), {3, 1, 1});
  // Curtains belong to the window: even a drag across the room leaves them where the old ones
  // hung.
  EXPECT_TRUE(IsNear(Editor.PlaceOf(*Editor.Placed(NightCurtain)), window));
  EXPECT_TRUE(Mio.CanPress("decideButton"));
}

TEST_F(RoomEditorTest, APictureFromAWallOutOfViewGoesToTheWallUnderTheFinger) {
  Open();
  Empty();
  Editor.Add("poster");
  const auto poster = Editor.Placed(Poster);
  const Vector3 before = Editor.PlaceOf(*poster);
  Editor.Tap("cameraRotateBtn");
  Editor.Tap("cameraRotateBtn");
  // Two turns of the camera bring the opposite side into view. Negating X and Z gives the point
  // across the room, for example (3, 1.5, 1) becomes (-3, 1.5, -1).
  Editor.Drag(*poster, {-before.X, 1.5f, -before.Z});
  EXPECT_TRUE(IsNear(Editor.PlaceOf(*poster), {-before.X, 1.5f, -before.Z}, 0.2f));
  Editor.Tap("cameraRotateBtn");
  Editor.Drag(*poster, before);
  EXPECT_TRUE(IsNear(Editor.PlaceOf(*poster), before, 0.2f)) << "the floor lay behind it";
}

TEST_F(RoomEditorTest, ALampThatComesInBehindTheHangingPlantShowsByItsFrame) {
  Open();
  Room().RemoveItem(Editor.Placed(6005));
  Room().RemoveItem(Editor.Placed(6035));  // whose plant now stands in the middle
  Editor.Tap("cameraRotateBtn");
  Editor.Add("lamp");
  const auto picture = Room().CameraController()->MainCamera()->Target->ReadBack();
  // Counts pixels with little red and much green and blue: (40, 200, 220) counts, (200, 200, 200)
  // does not. More than 500 are asked for, so a few stray pixels of that colour are not enough.
  const auto isOfFrame = [](Color32 pixel) {
    return pixel.R < 60 && pixel.G > 180 && pixel.B > 180;
  };
  EXPECT_GT(std::ranges::count_if(picture->Pixels(), isOfFrame), 500);
}

TEST_F(RoomEditorTest, ATurnAloneIsAChangeAndTheBackKeyAsksEachTime) {
  Open();
  Editor.Select(*Editor.Placed(6026));
  Editor.Tap("rotateButton");
  // The first press only puts the piece down and takes its buttons away. It must not ask about
  // leaving yet, and the turn must survive it.
  Mio.PressBack();
  Mio.WaitUntilGone("rotateButton");
  // After cancelling, the editor stays open and the next press has to ask again. The second round
  // accepts and leaves.
  for (const char* button : {"cancelButton", "okButton"}) {
    Mio.PressBack();
    Mio.WaitForText(Texts::ConfirmationAndReturnText());
    EXPECT_EQ(Mio.TextOf("cancelButton"), Texts::CancelText());
    Editor.Tap(button);
  }
  SettleAtHome(Mio);
  // Leaving without a save must send nothing to the server.
  EXPECT_EQ(Asked("/myroom/updateObject"), 0u);
}

TEST_F(RoomEditorTest, WhoPlaysWithAWideScreenHasItAgainAtHome) {
  Mio.Await([] { return GlobalUIManager::Current().ScreenRotate(); });
  Open();
  EXPECT_FALSE(Screen::Current().IsLandscape());
  // Shared with the handler by value, because the subscription can outlive this function.
  const auto isWideWhenSeen = std::make_shared<bool>();
  Mio.In([&] {
    // Looks at the screen at the very moment the scene change is finished. A screen that turned
    // wide some time later would pass a plain check at the end.
    MainSystem::Instance()->SceneTransition->OnSceneChangeFinished.Subscribe(
        &GlobalUIManager::Current(),
        [isWideWhenSeen] { *isWideWhenSeen = Screen::Current().IsLandscape(); });
  });
  Leave();
  EXPECT_SOON(Mio, *isWideWhenSeen);
}

TEST_F(RoomEditorTest, TheBackKeyWaitsForASave) {
  Open();
  // Makes the room differ from what is saved. Without a change the back key would have nothing to
  // ask, and the check for an open dialog would prove nothing.
  Empty();
  Town().Script().Once("/myroom/updateObject", CityScript::Late(3));
  Mio.Tap("saveBtn");
  Mio.Tap("overwriteButton");
  // The answer takes 3 seconds. The key comes after 1.5 and the check after 2.5, so both fall
  // within the save.
  Mio.Step(1.5);
  Mio.PressBack();
  Mio.Step(1);
  EXPECT_FALSE(MainSystem::Instance()->Dialog->HasOpenedDialog());
  Answer(Texts::LayoutSavedText());
  // Now that the save is through there is nothing unsaved, and the same key leads home without a
  // question.
  Mio.PressBack();
  SettleAtHome(Mio);
}

TEST_F(RoomEditorTest, TheWheelZoomsWithinLimitsAndADragPansTheRoom) {
  Open();
  // What lies below the mouse stays there.
  const auto sofa = [&] {
    const auto place = Editor.Placed(Sofa)->Owner()->Position();
    return Room().CameraController()->MainCamera()->WorldToScreenPoint(place);
  };
  const Vector3 seen = sofa();
  Input::Current().FeedPointer({seen.X, seen.Y});
  Input::Current().FeedScroll({0, 3});
  Mio.Frames(3);
  // The sofa lies under the pointer, so zooming towards the pointer may move it on the screen by
  // no more than 60 pixels.
  EXPECT_NEAR(sofa().X, seen.X, 60);
  EXPECT_NEAR(sofa().Y, seen.Y, 60);

  Input::Current().FeedPointer({540, 1200});
  // Thirty notches at once go far beyond either end, so the field of view must stop at exactly 30
  // degrees when zooming in and at 80 when zooming out.
  for (const auto [notches, degrees] : {std::pair(30.f, 30.f), std::pair(-30.f, 80.f)}) {
    Input::Current().FeedScroll({0, notches});
    Mio.Frames(3);
    EXPECT_EQ(Room().CameraController()->MainCamera()->FieldOfView, degrees);
  }
  const Vector3 before = Room().Root()->Position();
  Mio.Drag("roomViewArea", {200, 0});
  // Runs with the field still at 80 degrees from the loop above. There 200 pixels of drag move the
  // room by about 2 units, and another field would give another distance.
  EXPECT_NEAR(Vector3::Distance(Room().Root()->Position(), before), 2, 0.3f);
  // Panning and zooming change the view and not the layout, so there is nothing to save.
  EXPECT_FALSE(Room().IsDirty());
}

TEST_F(RoomEditorTest, TwoFingersZoomAlsoOverTheItemInTheHandAndOneKeepsIt) {
  Open();
  const auto sofa = Editor.Placed(Sofa);
  Editor.Select(*sofa);
  const Camera& camera = *Room().CameraController()->MainCamera();
  // Moves the given fingers apart from the middle of the sofa, finger 0 to the left and the other
  // to the right. With both, the gap grows from 20 to 260 pixels, as each goes from 10 to 130.
  const auto stroke = [&](std::initializer_list<int> fingers) {
    const Vector3 seen = camera.WorldToScreenPoint(BoundsOf(sofa->Colliders()).Center);
    for (int step = 0; step <= 12; ++step) {
      const TouchPhase phase = step == 0    ? TouchPhase::Began
                               : step == 12 ? TouchPhase::Ended
                                            : TouchPhase::Moved;
      for (const int finger : fingers) {
        const float way = 10 + step * 10.f;
        Input::Current().FeedTouch(finger, phase, {seen.X + (finger == 0 ? -way : way), seen.Y});
      }
      Mio.Step();
    }
    Mio.Frames(5);
  };
  const float field = camera.FieldOfView;
  stroke({0, 1});
  // Spreading the fingers zooms in, which means a smaller field of view. The sofa is selected and
  // lies under both fingers, yet must not move.
  EXPECT_LT(camera.FieldOfView, field);
  EXPECT_FALSE(Room().IsDirty());

  Editor.Hold(*sofa, Editor.PlaceOf(*sofa) + Vector3(0.5f, 0, 0));
  const Vector3 held = Editor.PlaceOf(*sofa);
  // The sofa is still held from the line above while a second finger touches down and strokes
  // alone. The piece must not jump to that finger.
  stroke({1});
  EXPECT_LT(Vector3::Distance(Editor.PlaceOf(*sofa), held), 0.01f);
  Editor.LetGo();
}

TEST_F(RoomEditorTest, ALayoutIsSavedLoadedUsedAndDeleted) {
  Open();
  Empty();
  EXPECT_EQ(AmountOf("sofa"), 1);
  Editor.Add("desk");
  Editor.Tap("decideButton");
  SaveAsNew("0123456789ab");
  // Twelve characters were typed and the name is cut to the first ten.
  EXPECT_EQ(Number("SELECT count(*) FROM rooms WHERE name = '0123456789'"), 1);
  Leave();
  // Saving under a new name stores a layout and leaves the room in use as it was, with its 33
  // pieces.
  EXPECT_EQ(RoomOf(Mio).Interiors.size(), Furnished + 0u);

  // Beside the one in the room.
  Out.Give(Mio, Table);
  Open();
  const auto& rows = Mio.Find("lists")->GetInChildren<RoomCustomizeScrollViewController>()->Rows();
  EXPECT_EQ(static_cast<const MasterItemScrollItemDataContext&>(*rows.front()).Master->Id, Table)
      << "what has just been bought comes first";
  // Two tables are owned and one stands in the room, so 1 is left. Pieces with nothing left come
  // at the end of the list.
  EXPECT_EQ(rows.front()->AvailableAmount.Value(), 1);
  EXPECT_EQ(rows.back()->AvailableAmount.Value(), 0);
  EXPECT_EQ(AmountOf("sofa"), 0);
  LoadNewest();
  EXPECT_EQ(Room().CountInterior(), 1);
  // Amounts follow the layout that is loaded: it has no sofa, so the sofa is free again.
  EXPECT_EQ(AmountOf("sofa"), 1);
  Editor.Select(*Editor.Placed(Desk));
  Editor.Tap("decideButton");
  Mio.Tap("saveBtn");
  // Makes the loaded layout the room in use, which is what the visitor sees after leaving.
  Mio.Tap("saveActiveButton");
  Answer(Texts::LayoutSavedText());

  Editor.Tap("loadBtn");
  Mio.Tap("scrollController/deleteButton");
  Answer(Texts::ConfirmDeletion());
  Answer(Texts::LayoutDeletedText());
  EXPECT_EQ(Mio.Find("scrollController/deleteButton"), nullptr);
  Editor.Tap("cancelButton");
  Leave();
  // Deleting the layout does not touch the room in use, which keeps the desk that was saved into
  // it.
  EXPECT_EQ(RoomOf(Mio).Interiors.size(), 1u);
}

TEST_F(RoomEditorTest, ALongListOfLayoutsShowsThatItGoesOn) {
  Open();
  // Saves directly rather than through the dialogs, since the length of the list is what matters
  // here.
  for (const char* name : {"1", "2", "3", "4"})
    Mio.Await([&] { return WithoutCancel(Room().SaveAsNewLayoutAsync(name)); });
  Editor.Tap("loadBtn");
  const auto edges = [&](const SceneObject* object) {
    return object->Get<RectTransform>()->WorldCorners();
  };
  const SceneObject* last = Mio.Find("scrollController/Content")->Children().back();
  const Vector3 top = edges(last)[2], end = edges(Mio.Find("scrollController"))[0];
  // The share of the last row that lies above the lower edge of the list. A row 100 high whose top
  // is 40 above that edge gives 0.4, enough to show that the list goes on.
  EXPECT_GT((top.Y - end.Y) / (top.Y - edges(last)[0].Y), 0.3f);
}

TEST_F(RoomEditorTest, OverwritingMeansTheLayoutThatWasSavedLast) {
  Open();
  SaveAsNew("draft");
  Empty();
  Overwrite();
  Leave();
  // The draft was saved last, so it was the draft that became empty. The room in use still has its
  // 33 pieces.
  EXPECT_EQ(RoomOf(Mio).Interiors.size(), Furnished + 0u);

  Open();
  LoadNewest();
  EXPECT_EQ(Room().CountInterior(), 0);
  Mio.Tap("saveBtn");
  Mio.Tap("saveActiveButton");
  Answer(Texts::LayoutSavedText());
  Editor.Add("desk");
  Editor.Tap("decideButton");
  // The last save went to the room in use, so overwriting now means that one and no longer the
  // draft, and home ends up with the single desk.
  Overwrite();
  Leave();
  EXPECT_EQ(RoomOf(Mio).Interiors.size(), 1u);
}

TEST_F(RoomEditorTest, ADeletedLayoutIsNotOverwrittenButCanStillBeUsed) {
  Open();
  Empty();
  SaveAsNew("draft");
  Editor.Tap("loadBtn");
  Mio.Tap("scrollController/deleteButton");
  Answer(Texts::ConfirmDeletion());
  Answer(Texts::LayoutDeletedText());
  Editor.Tap("cancelButton");
  EXPECT_TRUE(Room().IsDirty()) << "it is saved nowhere any more";
  Mio.Tap("saveBtn");
  // Waits for a button that can be pressed, so that the overwrite button is not judged while the
  // dialog is still coming in.
  Mio.WaitUntilReady("saveActiveButton");
  EXPECT_FALSE(Mio.CanPress("overwriteButton"));
  Mio.Tap("saveActiveButton");
  Answer(Texts::LayoutSavedText());
  EXPECT_FALSE(Room().IsDirty());
  Leave();
  EXPECT_TRUE(RoomOf(Mio).Interiors.empty());
}

TEST_F(RoomEditorTest, AFailedLoadCostsNoFurniture) {
  Open();
  // Kept as a task and not awaited at once: the load ends only after its error dialog has been
  // answered, and the test has to do that itself.
  const Task<> load = Room().LoadRoomAsync("no such room");
  Mio.Tap("okButton");
  Mio.Until([&] { return !load.IsPending(); }, "the failure");
  EXPECT_EQ(Room().CountInterior(), Furnished);

  Mio.Await([&] { return Room().FormatAsync(); });
  // After a failed load the emptied room must not replace what is stored. The save has to report
  // failure and send no request at all.
  EXPECT_FALSE(Mio.Await([&] { return WithoutCancel(Room().SaveAsActiveAsync()); }));
  EXPECT_EQ(Asked("/myroom/updateObject"), 0u);
}

TEST_F(RoomEditorTest, ALayoutThatFailsHalfwayGivesTheEditedRoomBack) {
  Open();
  SaveAsNew("broken");
  // Added after the save, so the edited room with 34 pieces can be told from the stored layout
  // with 33.
  Editor.Add("armchair");
  Editor.Tap("decideButton");
  const Vector3 place = Editor.PlaceOf(*Editor.Placed(Armchair));

  // The phone has tidied up, and the first download breaks off.
  AssetLoader::Current().Bundles().Clear();
  BreakOffDownloadOfRooms();
  LoadNewest();
  Answer(Texts::LayoutBrokenText());
  Mio.Failures.clear();  // it is reported too
  // Searches the scenes and not just the editor's own list, so pieces left over from the
  // half-built layout would be counted too.
  EXPECT_EQ(App::Current().Scenes().FindAll<InteriorController>().size(), Furnished + 1u);
  EXPECT_EQ(App::Current().Scenes().FindAll<RoomSpawnPoint>().size(), 1u);
  EXPECT_TRUE(IsNear(Editor.PlaceOf(*Editor.Placed(Armchair)), place));
  EXPECT_TRUE(Room().IsDirty());
  Editor.Select(*Editor.Placed(Armchair));
}

TEST_F(RoomEditorTest, TheLastOfTwoStylesHoldsWhicheverComesFirst) {
  Open();
  const auto walls = [&] {
    std::vector<Renderer::MaterialList> shown;
    for (const auto& mesh : Room().Wall().Renderers)
      shown.push_back(mesh->Get<Renderer>()->SharedMaterials());
    return shown;
  };
  Mio.Await([&] { return Room().SetWallStyleAsync(6202); });
  const auto forest = walls();
  // Changes away from the noted style, so that the last comparison can't succeed merely because
  // nothing happened.
  Mio.Await([&] { return Room().SetWallStyleAsync(6201); });
  // Started without waiting and overtaken by the next request. Its result may come in later and
  // must then be dropped.
  const Task<> slow = Room().SetWallStyleAsync(6203);
  Mio.Await([&] { return Room().SetWallStyleAsync(6202); });
  // The comparison has to wait for the overtaken request as well, or a late overwrite of the walls
  // would go unnoticed.
  Mio.Until([&] { return !slow.IsPending(); }, "the other style");
  EXPECT_EQ(walls(), forest);
}

TEST_F(RoomEditorTest, AtTheLightLimitOnlyLampsAreRefused) {
  Open();
  // The refusal names this number, so the text expected below has to change along with it.
  RenderSettings::Current().LightsPerObject = 3;
  Editor.OpenTab(Tab::Ceiling);
  Editor.TapTile("paper_lantern");
  Answer("照明は最大3個まで");
  Editor.OpenTab(Tab::Items);
  Editor.Add("goldfish_bowl");
  // The bowl is placed at the same limit at which the lantern was refused, so the limit must not
  // block other items.
  EXPECT_TRUE(Editor.Placed(Goldfish));
}

class LostRoomTest : public RoomEditorTest {
 protected:
  // A kind of room whose files are gone.
  LostRoomTest()
      : RoomEditorTest([](AllMasterdata& master) {
          auto& kinds = master.MasterRoomCategories.Edit();
          kinds.push_back(kinds[0]);
          // A copy of the first kind in everything but the id, so the layout passes as a known
          // kind of room and fails only when its files are fetched.
          kinds.back().Id = 99;
        }) {}
};

TEST_F(LostRoomTest, ALayoutIsShownWithoutTheFilesThatAreGone) {
  Open();
  SaveAsNew("broken");
  Sql("UPDATE rooms SET room_data = 99 WHERE name = 'broken'");
  Editor.Add("armchair");
  Editor.Tap("decideButton");

  LoadNewest();
  Editor.WaitUntilReady();
  // Takes the list out and counts it in one step. One report is expected, and the emptied list
  // keeps it from counting against the test later.
  EXPECT_EQ(std::exchange(Mio.Failures, {}).size(), 1u);
  // 33 and not 34: the stored layout is shown without the chair that was added afterwards. A
  // missing kind of room does not send the editor back to the edited state.
  EXPECT_EQ(Room().CountInterior(), Furnished);
  // There still has to be one shell to stand in, although the files for this kind are gone.
  EXPECT_EQ(App::Current().Scenes().FindAll<RoomSpawnPoint>().size(), 1u);
  Editor.Select(*Editor.Placed(Table));
}

class LostPieceTest : public RoomEditorTest {
 protected:
  // A poster whose file can't be read.
  LostPieceTest()
      : RoomEditorTest([](AllMasterdata& master) {
          for (MasterInterior& row : master.MasterInteriors.Edit()) {
            if (row.ItemId == Poster) row.FileName = "interior/unreadable";
          }
        }) {}
};

TEST_F(LostPieceTest, WhatCantBeShownNowKeepsItsPlaceInTheNextSave) {
  Open();
  // One piece less is shown, while the save below must still write all 33. Saving just what is
  // visible would lose the poster for good.
  ASSERT_EQ(Room().CountInterior(), Furnished - 1);
  Overwrite();
  EXPECT_EQ(Number("SELECT count(*) FROM room_objects"), Furnished);
  Mio.Failures.clear();
}

TEST_F(RoomEditorTest, WhatAnotherPhoneHasGivenAwayGoesAndTheRestIsSaved) {
  Open();
  // Takes the poster away behind the editor's back, so the first save names an item that its owner
  // no longer has.
  Sql("DELETE FROM items WHERE item_id = '" + Editor.Placed(Poster)->ItemId() + "'");
  Mio.Tap("saveBtn");
  Mio.Tap("overwriteButton");
  Mio.Tap("okButton");
  Mio.Step(1);
  EXPECT_FALSE(Editor.Placed(Poster));
  // The first attempt removed the poster from the room, and this one has to go through with the
  // remaining 32.
  Overwrite();
  EXPECT_EQ(Number("SELECT count(*) FROM room_objects"), Furnished - 1);
}

class FullRoomEditorTest : public RoomEditorTest {
 protected:
  FullRoomEditorTest()
      : RoomEditorTest([](AllMasterdata& master) {
          // Leaves room for exactly one more piece: the first gift fits and the second does not.
          master.MasterRoomCategories.Edit()[0].NormalInteriorCapacity = Furnished + 1;
        }) {}
};

TEST_F(FullRoomEditorTest, TheGiftDialogKeepsToTheCapacity) {
  // Two gifts of the same item, so that one is left to choose when the room is full. One sender's
  // name contains markup.
  for (const std::string sender : {"Aoi", "<b>Ren"}) {
    const auto gift = FromJson<GiftedItemInfo>(
        R"({"messageInfo": {"text": "hi", "fontSize": 9, "direction": "VERTICAL", "align": "LEFT", "verticalAlign": "TOP"}, "fromUserName": ")" +
        sender + "\"}");
    Out.Give(Mio, 7013, {.Gift = &gift});
  }
  Open();
  Editor.TapTile("celebration_flowers");
  Editor.Tap("selectButton");
  EXPECT_EQ(Room().CountInterior(), Furnished + 1);
  Editor.Tap("selectButton");
  Answer(Texts::ShowExceedMaxInteriorDialogTitleText());
  EXPECT_EQ(Room().CountInterior(), Furnished + 1);
  // Removes the gift within the dialog. The count goes back to 33, and with no gift left in the
  // room the delete button has to vanish too.
  Editor.Tap("scrollController/deleteButton");
  EXPECT_EQ(Room().CountInterior(), Furnished);
  EXPECT_EQ(Mio.Find("scrollController/deleteButton"), nullptr);
}

TEST_F(RoomEditorTest, ALateSaveOfTheLightAtHomeIsNoneOfTheEditors) {
  // The answer comes after 8 seconds, when the editor has long been open. The 10 seconds waited
  // below cover its arrival.
  Town().Script().Once("/myroom/setStyle", CityScript::Late(8));
  Mio.Tap("lightButton/button");
  Open();
  Mio.Step(10);
  EXPECT_FALSE(Mio.IsTextShown(Texts::LayoutSavedText()));
}

TEST_F(RoomEditorTest, WhoseLastPlaceLetsNobodyInAnyMoreGoesHome) {
  Mio.GoTo(TestPlace);
  Open();
  // The back button leads to the last place visited, which needs a ticket. With that refused, the
  // visitor must not be stuck and ends up at home.
  Town().Script().Always(RelayTicketPath, CityScript::Status(403));
  Mio.Tap("backBtn");
  Answer(Texts::AuthenticationFailedText());
  Mio.Until([&] { return Mio.SceneName() == "MyRoom"; }, "home");
}

class PerformerEditorTest : public RoomEditorTest {
 protected:
  explicit PerformerEditorTest(const MasterEdit& edit = nullptr)
      : RoomEditorTest(edit, {.IsPerformer = true}) {}
};

TEST_F(PerformerEditorTest, AFixtureIsPlacedOnceAndSavedWithTheRoomsName) {
  // Written before the editor opens. The doubled 77 has to be reduced to one and the ids 1, 2 and
  // 3 added behind it.
  Platform::Current().Data().Write("Data/StreamItemData.json", "[77,77]");
  Open(RoomType::LiverCustomRoom);
  for (const auto& interior : Room().CustomizeInteriors())
    EXPECT_FALSE(interior->IsColliding()) << interior->Name();
  EXPECT_EQ(Editor.Tile("curtain"), nullptr);
  EXPECT_EQ(Platform::Current().Data().Read("Data/StreamItemData.json"), "[77,1,2,3]");
  // Counted here because this room need not have the 33 pieces of the other one.
  const int before = Room().CountInterior();
  Editor.OpenTab(Tab::Fixtures);
  EXPECT_NE(Mio.Find("streamItemList/badge"), nullptr);
  Editor.Add("wall_display");
  Editor.Tap("decideButton");
  // A fixture can stand in the room once, so a second tap brings the same dialog as furniture that
  // has run out.
  Editor.TapTile("wall_display");
  Answer(Texts::ShowOutOfAmountDialogTitleText());

  Editor.Tap("saveBtn");
  // This kind of room has a single layout: nothing can be saved as new, and overwriting asks for
  // the room's name instead.
  EXPECT_EQ(Mio.Find("newSaveButton"), nullptr);
  Mio.Tap("overwriteButton");
  Mio.WaitFor("inputFieldFileName");
  Mio.Type("inputFieldFileName", "Live");
  Mio.Tap("decideButton");
  Answer(Texts::LayoutSavedText());
  Leave();

  Open(RoomType::LiverCustomRoom);
  EXPECT_EQ(Room().RoomName(), "Live");
  EXPECT_EQ(Room().CountInterior(), before + 1);
  Empty();
  EXPECT_EQ(Room().CountInterior(), 0);
}

TEST_F(PerformerEditorTest, WhereTheFansArriveFurnitureIsRefusedInWordsThatFit) {
  Open(RoomType::LiverCustomRoom);
  const auto chair = Editor.Placed(Armchair);
  Editor.Select(*chair);
  // This point is at X -1, where fans arrive. The place is free of furniture, so the hint must
  // speak of keeping it free and not of an overlap.
  Editor.Hold(*chair, {-1, 0.45f, 1.2f});
  Mio.Step(0.2);
  EXPECT_EQ(Mio.TextOf("hintText"), Texts::RoomEditorKeptFreeHintText());
  Editor.LetGo();
}

TEST_F(PerformerEditorTest, FlowersThatArePutUpLeaveTheViewOfArrivingFansFree) {
  constexpr float ArrivalsX = -1;
  Open(RoomType::LiverCustomRoom);
  const auto flowers = Room().PositionCalculator.TryCalcPosition(
      RoomPlacementType::Floor, {0.75f, 1.6f, 0.5f}, {0, -0.8f, 0},
      Room().CameraController()->MainCamera()->Owner()->Forward());
  const Vector3 place = Room().Root()->InverseTransformPoint(flowers->Position);
  // Measures sideways only: with arrivals at X -1, the flowers have to stand beyond -0.2 or below
  // -1.8.
  EXPECT_GT(std::abs(place.X - ArrivalsX), 0.8f);
}

TEST_F(PerformerEditorTest, ARouletteShowsItsThemeOnlyWhenItHangs) {
  Open(RoomType::LiverCustomRoom);
  Editor.OpenTab(Tab::Fixtures);
  Editor.Add("roulette");
  const Ref<SceneObject> theme =
      First<InteractableRoulette>(Mio)->Owner()->FindDescendant("judgedTalkTheme");
  // While the piece is still in the hand the theme stays hidden, and confirming its place switches
  // it on.
  EXPECT_FALSE(theme->IsActive());
  Editor.Tap("decideButton");
  EXPECT_TRUE(theme->IsActive());
}

TEST_F(PerformerEditorTest, AnNpcIsSilentInTheHandAndThereAgainNextTime) {
  Open(RoomType::LiverCustomRoom);
  Editor.OpenTab(Tab::Fixtures);
  Editor.Add("jin");
  const Ref<NPCHeadFukidashi> balloon = First<NPCController>(Mio)->HeadFukidashi;
  ASSERT_TRUE(balloon);
  EXPECT_FALSE(balloon->Owner()->IsActive());
  Editor.Tap("decideButton");
  EXPECT_TRUE(balloon->Owner()->IsActive());

  // Saves without the dialogs, so that leaving asks nothing and the NPC is there when the room is
  // opened again.
  Mio.Await([&] { return Room().SaveAsync(); });
  Leave();
  Open(RoomType::LiverCustomRoom);
  EXPECT_NE(First<NPCController>(Mio), nullptr);
}

TEST_F(PerformerEditorTest, TheShopPreviewsSeveralItemsAndGivesTheLightBack) {
  const Mood before = Environment::CurrentMood();
  const Ref<RoomLightingController> lights = First<RoomLightingController>(Mio);
  SceneObject* shop = Canvas::Create("Shop", 100)->Owner();
  auto* image = CreateUi("image", shop)->Add<RenderImage>();
  image->Rect()->Stretch();
  const Ref<ShopItemRoomPreviewController> preview =
      Template::Instantiate<ShopItemRoomPreviewController>(shop);
  // Keeps the order the preview needs: the room has to be built before the camera is aimed at it,
  // and it is shown after that.
  const auto show = [&](std::int32_t item, Constants::ItemType type) {
    Mio.Await([&] { return preview->InitAsync(item, type, image); });
    preview->InitCamera();
    preview->SetVisible(true);
    AwaitRest(Mio);
  };

  show(6204, Constants::ItemType::Wall);
  EXPECT_EQ(preview->Editor()->WallStyleId(), 6204);
  // For a wall the room is shown bare, so the count must be 0 even though the home behind it is
  // furnished.
  EXPECT_EQ(preview->Editor()->CountInterior(), 0);
  show(6011, Constants::ItemType::Interior);
  EXPECT_FALSE(lights->IsActive());
  Mio.Tap("roomTypeChangeButton");
  Mio.Step(3);
  EXPECT_EQ(preview->Editor()->RoomType(), RoomType::LiverCustomRoom);
  // Made while the preview is open. It must not end up among the preview's own objects, or it
  // would disappear with them below.
  const Ref<SceneObject> newcomer = SceneObject::Create("newcomer");
  const auto* piano = preview->Editor()->Root()->GetInChildren<InteriorController>();
  const Vector3 seen = preview->Editor()->CameraController()->MainCamera()->WorldToViewportPoint(
      piano->Owner()->Position());
  // (0.5, 0.5) is the middle of the picture, so the item has to be roughly centred after the
  // change of room type as well.
  EXPECT_TRUE(IsNear({seen.X, seen.Y, 0}, {0.5f, 0.5f, 0}, 0.25f));

  // The preview is cleared before its owner is destroyed, and the lights and the mood of the home
  // must be back after that.
  Mio.Await([&] { return preview->FormatAsync(); });
  Destroy(shop);
  Mio.Frames(2);
  EXPECT_TRUE(newcomer);
  EXPECT_TRUE(lights->IsActive());
  EXPECT_EQ(Environment::CurrentMood().Sky, before.Sky);
  EXPECT_EQ(Environment::CurrentMood().AmbientMode, before.AmbientMode);
  EXPECT_EQ(RoomOf(Mio).Interiors.size(), Furnished + 0u);
}

TEST_F(PerformerEditorTest, TheLampsAtHomeDoNotShineOnAPreviewedWall) {
  ShopItemPreview::Open({.ItemId = 6204});
  Mio.Tap("roomPreviewToggle");
  Mio.WaitUntilReady("cameraRotateBtn");
  const auto brightness = [&] {
    AwaitRest(Mio);
    const Camera* camera =
        First<ShopItemRoomPreviewController>(Mio)->Editor()->CameraController()->MainCamera();
    const auto picture = camera->Target->ReadBack();
    double sum = 0;
    // Adds up the three channels over the whole picture, so light from home would raise the sum
    // wherever it fell.
    for (const Color32 pixel : picture->Pixels()) sum += pixel.R + pixel.G + pixel.B;
    return sum;
  };
  const double lampsOn = brightness();
  for (const auto& interior : RoomOf(Mio).Interiors) interior->Owner()->SetActive(false);
  // Compared as a ratio, because the sum itself grows with the size of the picture. Switching off
  // the home's furniture may change it by one part in ten thousand at most.
  EXPECT_NEAR(brightness() / lampsOn, 1, 1e-4);
}

TEST_F(PerformerEditorTest, APreviewThatIsClosedWhileItsRoomComesLeavesNothing) {
  // Nine delays from 6 to 30 frames, so that closing falls into different stages of the loading.
  for (int frames = 6; frames <= 30; frames += 3) {
    ShopItemPreview::Open({.ItemId = 6011});
    Mio.Tap("roomPreviewToggle");
    Mio.Frames(frames);
    Mio.PressBack();
    Mio.Step(2);
    // Under its cover it can't be closed.
    if (Mio.Find("roomPreviewToggle")) Mio.PressBack();
    AwaitRest(Mio);
    // One lighting controller belongs to the home. A second one would be the remains of a preview
    // whose room arrived after it was closed.
    EXPECT_EQ(Mio.GetApp().Scenes().FindAll<RoomLightingController>(true).size(), 1u) << frames;
  }
}

TEST_F(PerformerEditorTest, WhoIsLedAwayFromAPreviewFindsTheNextPlaceInItsOwnLight) {
  // Dims the home first, so that its own light differs from the full intensity of 1 expected at
  // the next place.
  RoomOf(Mio).SetLightIntensity(LightIntensityLevel::Min);
  ShopItemPreview::Open({.ItemId = 6204});
  Mio.Tap("roomPreviewToggle");
  Mio.WaitUntilReady("cameraRotateBtn");
  // Goes away with the preview still open, so its cleanup and the arrival overlap. Neither the
  // preview's light nor the dimmed one from home may be put over the new place.
  Mio.GoTo(TestPlace);
  Mio.Step(1);
  EXPECT_EQ(Environment::CurrentMood().AmbientIntensity, 1);
}

}  // namespace

}  // namespace Zorvan
