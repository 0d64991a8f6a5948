/*
 * Lives in a player's own room with the whole app running and checks its furniture, camera, light,
 * clocks, gifts, cat and door. A test brings a visitor home, acts through taps or the room's
 * controllers, and looks at the scene or, where something must have been saved, at the city's
 * tables. To see how a room opens under other conditions, it first changes files, rows or scripted
 * answers and then calls GoHome. The room is looked up through RoomOf again after that, and the
 * helper lambdas do so at each call.
 */
#include "app/api/facade/NetworkClientInventory.h"
#include "app/api/facade/NetworkClientMyroom.h"
#include "app/api/facade/NetworkClientPresent.h"
#include "app/api/ops/item/ItemDetails.h"
#include "app/api/ops/myroom/MyroomVisitRecords.h"
#include "app/avatar/camera/CharacterCameraManager.h"
#include "app/avatar/camera/ThirdViewCameraController.h"
#include "app/avatar/character/CharacterBase.h"
#include "app/masterdata/ServerDateTime.h"
#include "app/masterdata/tables/RoomTables.h"
#include "app/room/build/CharacterRoomBuilder.h"
#include "app/room/furniture/InteriorClockAnalog.h"
#include "app/room/myroom/DeliveryCatController.h"
#include "app/room/shell/RoomLightingController.h"
#include "app/social/invite/InvitePrefs.h"
#include "app/ui/dialogs/DialogManager.h"
#include "app/user/UserSettings.h"
#include "engine/assets/AssetLoader.h"
#include "engine/camera/OrbitBody.h"
#include "engine/camera/VirtualCamera.h"
#include "engine/graphics/Sprite.h"
#include "engine/graphics/Texture.h"
#include "engine/input/Input.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/render/Camera.h"
#include "engine/render/Environment.h"
#include "engine/render/Light.h"
#include "engine/render/PlanarMirror.h"
#include "engine/render/SpriteRenderer.h"
#include "engine/render/WorldText.h"
#include "engine/scene/Thing.h"
#include "tests/app/room/RoomTest.h"
#include "tour/MenuSteps.h"
#include "tour/ScreenRest.h"

namespace Zorvan {

namespace {

constexpr std::int32_t CeilingLight = 6008;

class MyRoomSceneTest : public RoomTest {
 protected:
  // Builds an item under the room's root and waits until it stands there. It is not entered among
  // the room's Interiors; a test that needs it there has to add it.
  static SceneObject& Place(Visitor& user, std::int32_t item) {
    const auto builder = std::make_shared<CharacterRoomBuilder>();
    return *user.Await([&] {
                  return builder->CreateInteriorObjectAsync(RoomOf(user).Root,
                                                            {item, "copy", {}, {}});
                })
                ->Owner();
  }
};

TEST_F(MyRoomSceneTest, ANewUserReadsTheTipsAndStandsInAFurnishedRoom) {
  Visitor& mio = Out.SignIn({.ReadsTips = true});
  MainSystem::Instance()->SceneTransition->GoTo("MyRoom");
  mio.WaitForArrival();
  mio.WaitForText("あなたの部屋");
  SettleAtHome(mio);

  const CharacterRoomController& room = RoomOf(mio);
  ASSERT_EQ(room.Interiors.size(), room.RoomDetail->InteriorItems.size());
  // The saved items, the children of the root and the interiors have the same order, so the
  // counter runs along with the items.
  for (int i = 0; const InteriorItemData& item : room.RoomDetail->InteriorItems) {
    const SceneObject* object = room.Root->Children()[i++];
    EXPECT_EQ(object->Get<InteriorController>()->ItemId, item.ItemId);
    EXPECT_EQ(object->LocalPosition(), item.Position);
  }
  EXPECT_LT(Vector3::Distance(mio.Position(), room.GetCharacterSpawnPoint().Position), 0.1f);
  mio.Tap(MenuButton);
  mio.WaitFor("SideMenuSettingButton");
  // Who is at home already is offered no way home.
  EXPECT_EQ(mio.Find("SideMenuMyRoomButton"), nullptr);
}

TEST_F(MyRoomSceneTest, WhoOpensTheRoomForTheFirstTimeReadsHowItCloses) {
  Visitor& mio = AtHome({.ReadsTips = true});
  mio.Tap("inviteButton");
  mio.WaitForText("おひらき");
  EXPECT_FALSE(mio.Find("inviteShareButton"));
  CloseTips(mio);
  // The tips come only once: after closing, the second opening leads straight to the share button.
  for (const char* control : {"closeButton", "inviteButton", "inviteShareButton"}) mio.Tap(control);
}

TEST_F(MyRoomSceneTest, NobodyIsKeptOutByWhatHasBeenRetired) {
  Visitor& mio = AtHome();
  const std::size_t before = RoomOf(mio).Interiors.size();
  // Two items are lost in two ways: the first keeps its row but its file names a model that does
  // not exist, and the last points to an item that the master data does not have.
  const InteriorController& first = *RoomOf(mio).Interiors.front();
  const InteriorController& last = *RoomOf(mio).Interiors.back();
  ASSERT_NE(first.MasterItemId, last.MasterItemId);
  AssetLoader& files = AssetLoader::Current();
  files.AddFile(files.Resolve<Thing>(first.MasterInterior->FileName).value(), "root model=Nothing");
  Sql("UPDATE items SET master_item_id = 999999 WHERE item_id = '" + last.ItemId + "'");
  Sql("UPDATE rooms SET wall_style = 999999, floor_style = 999999, room_data = 999999");
  // Nor are the first ones there any more, to which the app falls back.
  Sql("DELETE FROM items WHERE master_item_id IN (6101, 6201)");
  // The rows were changed behind the app's back, so it has to fetch its inventory again before the
  // deletion can count.
  mio.Await([] { return NetworkClientInventory::Current().RequestUpdateCharacterInventories(); });
  // With a friend's invitation pending, this answer never comes. The room must open without
  // waiting for it.
  Town().Script().Always("/contact/request", CityScript::Late(INFINITY));
  Prefs::FriendInviteCharacterId.Set("somebody");

  GoHome(mio);
  EXPECT_EQ(RoomOf(mio).Interiors.size(), before - 2);
  EXPECT_TRUE(RoomOf(mio).RoomDetail->WallDetail.WallStyle);
  // Reads the failures and empties the list in one go, so that those expected here do not remain.
  EXPECT_EQ(std::exchange(mio.Failures, {}).size(), 4u);
  // The room can still be saved, and keeps what it had until its owner chooses another.
  mio.Await([&] { return Rooms().SaveRoomAsync(RoomOf(mio).RoomDetail, RequestLevel::Block); });
  // Each column still has its 999999, which makes 2,999,997 together. Had the save written the
  // fallback styles instead, the sum would differ.
  EXPECT_EQ(Number("SELECT wall_style + floor_style + room_data FROM rooms"), 3 * 999999);
}

class RetiredFirstRoomTest : public RoomTest {
 protected:
  // The poster that hangs in every first room.
  RetiredFirstRoomTest()
      : RoomTest([](AllMasterdata& master) {
          // Done on the master data itself, so a new user's room asks for an item that has no row
          // from the start.
          std::erase_if(master.MasterInteriors.Edit(),
                        [](const MasterInterior& row) { return row.ItemId == 6010; });
        }) {}
};

TEST_F(RetiredFirstRoomTest, ANewUserLivesThereWithTheRest) {
  EXPECT_FALSE(RoomOf(AtHome()).Interiors.empty());
}

TEST_F(MyRoomSceneTest, ARoomWhoseFloorWallsAndCatAreLostIsStillHome) {
  Visitor& mio = AtHome();
  AssetLoader& files = AssetLoader::Current();
  const CharacterRoomDetail& room = *RoomOf(mio).RoomDetail;
  for (const String& address :
       {room.FloorDetail.Floor->AssetAddress, room.WallDetail.Wall->AssetAddress,
        String("Models/Rooms/RoomCommon/DeliveryCat")}) {
    files.AddFile(files.Resolve<Thing>(address).value(), "root model=Nothing");
  }
  // The cat is needed only when there is something to deliver, so a parcel is left for it.
  LeaveParcels(Town(), mio, 1);

  GoHome(mio);
  EXPECT_TRUE(RoomOf(mio).BaseObject().empty());
  // One failure each for the floor, the walls and the cat.
  EXPECT_EQ(std::exchange(mio.Failures, {}).size(), 3u);
  mio.Step(5);
  // After five seconds a free fall would have led far below -1, so something still carries the
  // player although the floor's model is gone.
  EXPECT_GT(mio.Position().Y, -1);
  mio.Tap(MenuButton);
  mio.WaitFor("SideMenuSettingButton");
}

TEST_F(MyRoomSceneTest, TheCameraStaysOutOfTheFurniture) {
  Visitor& mio = AtHome();
  const SceneObject& eye = *MainSystem::Instance()->CharacterCameraManager->MainCamera()->Owner();
  // By the bookshelf, by the plant, and where a shelf hangs on the wall between sofa and bed.
  for (const Vector3 place :
       {Vector3(-1.4f, 0, -1.6f), {-1.4f, 0, -0.4f}, {1.6f, 0, -0.4f}, {2, 0, -0.8f}}) {
    // Twelve headings at four places make 48 views. ADD_FAILURE does not stop the loop, so one run
    // names all the bad ones.
    for (float heading = 0; heading < 360; heading += 30) {
      mio.StandAt(place, heading);
      // A small ball around the camera: whatever solid it touches, the camera is inside of or
      // right up against. Triggers are left out, since they cannot be seen.
      for (const Collider* each :
           Physics::OverlapSphere(eye.Position(), 0.05f, Layers::AllMask, QueryTriggers::Ignore))
        ADD_FAILURE() << "inside " << each->Owner()->Name() << " at " << place.X << ", " << heading;
    }
  }
}

TEST_F(MyRoomSceneTest, TheCameraDoesNotJumpWhenFurnitureComesBehindIt) {
  Visitor& mio = AtHome();
  auto* view = First<ThirdViewCameraController>(mio);
  // The distance between the camera and what it looks at. It shrinks when something comes between
  // them, and a jump shows as a large change from one frame to the next.
  const auto way = [&] {
    const CameraState& shown = view->FreeLook->State();
    return Vector3::Distance(shown.Position, view->FreeLook->LookAt->Position());
  };
  for (const Vector3 place : {Vector3(-1.6f, 0, 1.2f), {2, 0, -0.8f}}) {
    mio.StandAt(place);
    float before = way(), longest = 0;
    for (int frame = 0; frame < 180; ++frame) {
      // 180 frames of 2 add up to 360, so the camera passes all the furniture around the place.
      view->Get<OrbitBody>()->Turn(2, 0);
      mio.Step();
      longest = std::max(longest, std::abs(way() - before));
      before = way();
    }
    // The limit is for a single frame; over the whole turn the distance may change by more.
    EXPECT_LT(longest, 0.6f) << "at " << place.X;
  }
}

TEST_F(MyRoomSceneTest, TheLightHasThreeLevelsAndStaysAsItWasLeft) {
  Visitor& mio = AtHome();
  const auto lamp = [&] {
    return First<RoomLightingController>(mio)->GetInChildren<Light>()->Intensity;
  };
  // Read and not written down as a number, so the test holds for whatever brightness the room has.
  // It has to be above 0 to differ from the dark levels.
  const float full = lamp();
  ASSERT_GT(full, 0);
  const auto isCeilingLit = [&] {
    const auto& all = RoomOf(mio).Interiors;
    const auto light = std::ranges::find(all, CeilingLight, &InteriorController::MasterItemId);
    return (*light)->GetInChildren<Light>(true)->IsEnabled();
  };
  EXPECT_TRUE(isCeilingLit());
  // By another phone of hers.
  Sql("DELETE FROM room_objects");
  // Lamp and surroundings after each tap. The room starts at full light, so five taps go once
  // around and two steps further: lamp off, then dim, then full, off and dim again. The test
  // leaves the room at the darkest level.
  const std::pair<float, float> levels[] = {{0, 1}, {0, 0.5f}, {full, 1}, {0, 1}, {0, 0.5f}};
  for (const auto& level : levels) {
    mio.Tap("lightButton/button");
    mio.Step(0.5);
    EXPECT_EQ(std::pair(lamp(), Environment::CurrentMood().AmbientIntensity), level);
    EXPECT_EQ(isCeilingLit(), lamp() > 0);
  }
  // The rows were deleted before the taps. Had the light button saved the whole room, they would
  // be back.
  EXPECT_EQ(Number("SELECT count(*) FROM room_objects"), 0) << "her other phone's changes";

  GoHome(mio);
  EXPECT_EQ(Environment::CurrentMood().AmbientIntensity, 0.5f);
  EXPECT_EQ(mio.TextOf("lightButton/captionText"), "くらい");
}

TEST_F(MyRoomSceneTest, NightFallsAtSixAndKeepsTheLightLevel) {
  Visitor& mio = AtHome();
  RoomOf(mio).SetLightIntensity(LightIntensityLevel::Min);
  // One minute before six. The call below settles the day first, so that the night can only come
  // from time passing.
  Out.SetTime(DateTime(2026, 4, 1, 17, 59, 0, 0, DateTime::Kind::Local));
  RoomOf(mio).UpdateSkybox();
  EXPECT_FALSE(Environment::CurrentMood().IsNight);
  // Five minutes, which leads past six. Nobody asks for a new sky this time; the room has to
  // notice by itself.
  mio.GetApp().Time().Advance(300);
  mio.Until([] { return Environment::CurrentMood().IsNight; }, "the night", 300);
  // Half is the lowest level set above. The change to the night's mood must not put it back to
  // full.
  EXPECT_EQ(Environment::CurrentMood().AmbientIntensity, 0.5f);
}

TEST_F(MyRoomSceneTest, ClocksTellTheServersTimeAndMirrorsMirrorOnlyAtHome) {
  Visitor& mio = AtHome();
  const SceneObject& digital = Place(mio, 6020);
  SceneObject& analog = Place(mio, 6019);
  Out.SetTime(DateTime(2026, 4, 2, 9, 30, 14, 0, DateTime::Kind::Local));
  // From 14 seconds this leads to about 15, and a neighbour on either side is allowed for.
  mio.Step(1.1);
  const auto digits = digital.AllInChildren<WorldText>();
  EXPECT_EQ(digits.front()->GetText(), "09");
  const int second = std::stoi(digits.back()->GetText());
  EXPECT_NEAR(second, 15, 1);
  // Nine and a half hours at 30 degrees make 285, and 30 minutes at 6 degrees make 180. The narrow
  // limit also shows that the minute hand does not creep: 15 seconds would add 1.5 degrees.
  EXPECT_NEAR(analog.FindDescendant("hour")->LocalEulerAngles().Z, 285, 0.1);
  EXPECT_NEAR(analog.FindDescendant("minute")->LocalEulerAngles().Z, 180, 0.1);
  // 15 seconds at 6 degrees make 90; the limit allows one second more or less.
  EXPECT_NEAR(analog.FindDescendant("second")->LocalEulerAngles().Z, 90, 6.1);

  EXPECT_NE(Place(mio, 6006).GetInChildren<PlanarMirror>(), nullptr);
  mio.GoTo(TestPlace);
  const auto builder = std::make_shared<CharacterRoomBuilder>();
  // The same item from the same kind of builder, so it is the place that decides about the mirror.
  const auto abroad = mio.Await([&] {
    return builder->CreateInteriorObjectAsync(SceneObject::Create("stall"), {6006, "copy", {}, {}});
  });
  EXPECT_EQ(abroad->GetInChildren<PlanarMirror>(), nullptr);
}

TEST_F(MyRoomSceneTest, AFrameShowsThePhotoOfItsGift) {
  Visitor& mio = AtHome();
  Town().Script().Always("/pictures/photo.png",
                         CityScript::Status(200, Texture(8, 8, {255, 0, 0}).EncodePng()));
  const GiftedItemInfo gift{.PhotoUrl = "http://city.test/pictures/photo.png"};
  const auto builder = std::make_shared<CharacterRoomBuilder>();
  const auto frame = mio.Await([&] {
    return builder->CreateInteriorObjectAsync(RoomOf(mio).Root, {7012, "copy", {}, {}, gift});
  });
  const SpriteRenderer& picture = *frame->GetInChildren<SpriteRenderer>();
  // The frame is finished before its photo has been loaded, so the sprite may still be null at
  // first.
  mio.Until([&] { return picture.GetSprite() != nullptr; }, "the photo");
  const Texture& photo = *picture.GetSprite()->Texture();
  // PNG keeps colours exactly, so the pixel can be compared without a margin.
  EXPECT_EQ(photo.GetPixel(photo.Width() / 2, photo.Height() / 2), (Color32{255, 0, 0}));
}

TEST_F(MyRoomSceneTest, RugsLieUponEachOtherBelowAllShadows) {
  Visitor& mio = AtHome();
  CharacterRoomController& room = RoomOf(mio);
  // Place builds only the object, so the rugs are entered by hand; otherwise the ordering below
  // would not know them.
  for (int i = 0; i < 2; ++i) room.Interiors.push_back(Place(mio, 6027).Get<InteriorController>());
  room.UpdaterRoomItemRenderOrder();
  float below = 0;
  for (const auto& interior : room.Interiors) {
    if (interior->MasterInterior->PartsType != 4) continue;
    const Bounds rug = interior->GetInChildren<Renderer>()->WorldBounds();
    // Each rug has to begin where the one before it ends, or above. The first is measured against
    // the floor at 0.
    EXPECT_GE(rug.Min().Y, below) << interior->Name();
    below = rug.Max().Y;
  }
  // However many rugs there are, the top of the last one stays under this height.
  EXPECT_LT(below, 0.017f);
}

TEST_F(MyRoomSceneTest, APresentLeavesTheRoomAndTheNextSave) {
  Visitor& mio = AtHome();
  const std::size_t before = RoomOf(mio).Interiors.size();
  const auto find = [&](std::int32_t item) {
    return *std::ranges::find(RoomOf(mio).Interiors, item, &InteriorController::MasterItemId);
  };
  // Held as Refs and not as plain pointers, because a Ref can still be asked after its object has
  // been destroyed.
  const Ref<InteriorController> given = find(6003), rabbit = find(6025);
  ASSERT_GT(rabbit->Owner()->Position().Y, 0.4f);
  // The ids are copied now, since the object they come from does not outlive the request.
  const ItemDetails item{given->ItemId, given->MasterItemId};
  Town().Script().Once("/present/send", CityScript::Status(200, R"({"responseCode":"0"})"));
  mio.Await([&] { return NetworkClientPresent::Current().RequestPresentSend("riku", item); });
  EXPECT_FALSE(given);
  // What stood on the present must not hang in the air: it comes down from above 0.4 to the floor.
  EXPECT_EQ(rabbit->Owner()->Position().Y, 0) << "it sat on the bed";

  // The saved room must not bring the present back: one row fewer than there was furniture.
  mio.Await([&] { return Rooms().SaveRoomAsync(RoomOf(mio).RoomDetail, RequestLevel::Block); });
  EXPECT_EQ(Number("SELECT count(*) FROM room_objects"), static_cast<std::int64_t>(before) - 1);
}

TEST_F(MyRoomSceneTest, ARoomThatWasLeftOpenIsClosedQuietlyAsSoonAsThatWorks) {
  Visitor& mio = AtHome();
  EXPECT_EQ(Asked("/myroom/setVisibility"), 0u);
  // Opened by a direct request and not through the room's buttons, so the room is left open in the
  // city when its owner comes home again.
  mio.Await([] {
    return NetworkClientMyroom::Current().RequestMyRoomPublicSetVisibility(
        Rooms().ActiveRoomId, EnumMyroomVisibility::SECURED, "secret");
  });
  // The first attempt to close gets an error, and the row is still there after that visit. The
  // next visit tries again and succeeds.
  Town().Script().Once("/myroom/setVisibility", CityScript::Status(500));
  GoHome(mio);
  EXPECT_EQ(Number("SELECT count(*) FROM open_rooms"), 1);
  GoHome(mio);
  EXPECT_EQ(Number("SELECT count(*) FROM open_rooms"), 0);
  EXPECT_FALSE(UserSettings::Current().IsMyRoomPublishing.Value());
}

TEST_F(MyRoomSceneTest, TheCatHandsOverItsParcelsThroughTheOpenWindow) {
  Visitor& mio = AtHome();
  const auto cat = [&] { return First<DeliveryCatController>(mio)->Owner(); };
  const auto shown = [&] {
    // Counts the visible renderers, one for the cat and one for each parcel, so three parcels give
    // 4 and an empty window gives 0.
    return std::ranges::count_if(cat()->AllInChildren<Renderer>(), &Renderer::IsEnabled);
  };
  const auto tapCat = [&] {
    mio.TapInWorld(cat()->Position() + Vector3(0, 0.4f, 0));
    AwaitRest(mio);
    // The number of all requests so far, not of those from this tap. It stays 0 until the one
    // delivery and is 1 from then on.
    return Asked("/present/notification/received");
  };
  EXPECT_EQ(shown(), 0);

  LeaveParcels(Town(), mio, 3);
  GoHome(mio);
  StandAtTheWindow(mio);
  EXPECT_EQ(shown(), 1 + 3);
  EXPECT_NEAR(cat()->Children().back()->Position().Y, 0.5f, 0.001f);
  EXPECT_EQ(tapCat(), 0u);

  const SceneObject& pane = *RoomOf(mio).Root->FindDescendant("pane");
  const Vector3 shut = pane.Position();
  OpenTheWindow(mio);
  mio.Step(2);
  EXPECT_GT(Vector3::Distance(pane.Position(), shut), 0.5f);
  // The window is open now, but the player stands too far off, so the tap must not deliver.
  mio.StandAt({-0.9f, 0, -1}, 172);
  mio.Step(1);
  EXPECT_EQ(tapCat(), 0u);
  StandAtTheWindow(mio);
  mio.Tap("CameraButton/button");
  mio.WaitFor("captureButton");
  EXPECT_EQ(tapCat(), 0u) << "it is to be photographed";
  mio.PressBack();
  mio.WaitUntilReady("CameraButton/button");
  EXPECT_EQ(tapCat(), 1u);
  mio.Tap("cancelButton");
  // The parcels go first and the cat stays a little longer: one renderer after 2.8 seconds, none
  // after two more.
  mio.Step(2.8);
  EXPECT_EQ(shown(), 1);
  mio.Step(2);
  EXPECT_EQ(shown(), 0);

  // What has been handed over is not brought again on the next visit.
  GoHome(mio);
  mio.Step(2);
  EXPECT_EQ(shown(), 0);

  LeaveParcels(Town(), mio, 1);
  GoHome(mio);
  StandAtTheWindow(mio);
  OpenTheWindow(mio);
  // Down, up and down again within a moment: the key does the same as the tap, and a quick second
  // press must not spoil the delivery.
  for (const bool isDown : {true, false, true}) {
    mio.In([&] { Input::Current().FeedKey(Key::E, isDown); });
    mio.Step(0.05);
  }
  mio.WaitForText("NFTアイテムが届きました");
}

TEST_F(MyRoomSceneTest, TheDoorLeadsToTheCityAndTheMenuBack) {
  Visitor& mio = AtHome();
  const Vector3 start = mio.Position();
  // Who declines the download may stay and wave, and is asked again when they come again.
  WalkToTheDoor(mio);
  mio.Tap("cancelButton");
  AwaitRest(mio);
  mio.In([&] { mio.Player()->EmoteExecute(1); });
  mio.Step(8);
  // Eight seconds at the door without the question coming back, even after an emote.
  EXPECT_FALSE(mio.Find("okButton"));
  // Only going away and coming back asks again, so the way leads to the starting point first.
  mio.WalkTo(start);
  WalkToTheDoor(mio);
  mio.Tap("okButton");
  mio.WaitForArrival();
  EXPECT_EQ(mio.SceneName(), "City");

  OpenMenu(mio, "SideMenuMyRoomButton");
  mio.WaitForArrival();
  EXPECT_EQ(mio.SceneName(), "MyRoom");
}

}  // namespace

}  // namespace Zorvan
