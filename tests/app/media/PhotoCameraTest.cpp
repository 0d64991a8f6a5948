/*
 * Leads a visitor through the photo camera and the album in a running place: taking photos and
 * selfies among walls and friends, walking by keys, sharing, saving, deleting, and picking photos
 * for other views. A test presses controls, lets time step on until the app has settled, and then
 * reads the screen, the album folder or the device behind Platform::Current(). That device can be
 * told how its gallery and permissions answer, which is how refusals are tried. Animations and
 * workers take time, so an expectation that comes before the matching wait would look at a
 * half-finished state.
 */
#include <gtest/gtest.h>

#include "app/avatar/camera/CharacterCameraManager.h"
#include "app/avatar/character/CharacterBase.h"
#include "app/avatar/emote/SequentialEmoteController.h"
#include "app/avatar/motion/MotionController.h"
#include "app/core/MainSystem.h"
#include "app/core/util/ZorvanLayers.h"
#include "app/economy/itembox/ItemBoxView.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterAvatarMotionController.h"
#include "app/media/album/AlbumFolder.h"
#include "app/media/album/AlbumReader.h"
#include "app/media/album/AlbumScrollCell.h"
#include "app/media/photos/CameraView.h"
#include "app/media/photos/OpenEyes.h"
#include "app/ui/global/GlobalUIManager.h"
#include "app/ui/global/nameplates/PlayerNameSwitcher.h"
#include "app/ui/lists/PagedList.h"
#include "app/ui/sound/Se.h"
#include "app/ui/views/ViewManager.h"
#include "engine/camera/FramingBody.h"
#include "engine/core/SceneManager.h"
#include "engine/device/Device.h"
#include "engine/device/DevicePermissions.h"
#include "engine/device/DeviceReports.h"
#include "engine/device/DeviceSharing.h"
#include "engine/graphics/Sprite.h"
#include "engine/graphics/Texture.h"
#include "engine/input/Input.h"
#include "engine/physics/BoxCollider.h"
#include "engine/platform/Platform.h"
#include "engine/render/Camera.h"
#include "engine/render/Material.h"
#include "engine/render/Mesh.h"
#include "engine/render/SkinnedMeshRenderer.h"
#include "engine/store/FileStore.h"
#include "engine/ui/ControlSound.h"
#include "engine/window/Screen.h"
#include "tests/support/PlaceTest.h"
#include "tour/ScreenRest.h"

namespace Zorvan {
namespace {

// Mio is the visitor that Arrive() brings in the constructor, so a test body starts with one
// already in the place. The helpers act through Mio and wait for the result, which lets the tests
// chain them.
class PhotoCameraTest : public PlaceTest {
 protected:
  static constexpr const char* ReadImages = "android.permission.READ_MEDIA_IMAGES";

  PhotoCameraTest() : Mio(Arrive()) {}

  Device& Phone() { return Platform::Current().Device(); }
  FileStore& Files() { return Platform::Current().Data(); }
  std::vector<std::string> Photos() { return AlbumFolder::Current().Photos(); }
  void OpenCamera() {
    Mio.Tap("CameraButton/button");
    Mio.WaitFor("captureButton");
    // The place's own controls have left by then.
    Mio.Step(1);
  }
  // What it does comes after its bounce.
  void Use(const std::string& control) {
    Mio.Tap(control);
    AwaitRest(Mio);
  }
  void Shoot() {
    // The album must have grown and the shutter must be free again. With the first alone, a
    // following tap could meet a button that is still locked.
    const std::size_t before = Photos().size();
    Mio.Tap("captureButton");
    Mio.Until([&] { return Photos().size() > before && Mio.CanPress("captureButton"); }, "a photo");
  }
  // As if they had been taken here.
  void AddPhotos(int count) {
    const Texture picture(16, 24, {200, 80, 40, 255});
    for (int i = 0; i < count; ++i) {
      // The photos go straight into the folder, without the camera or the gallery. They lie a
      // minute apart from 09:00 on, and the album shows the newest first, so of five photos row 0
      // is the one of 09:04.
      AlbumFolder::Current().ExportImage(
          picture, AlbumFolder::NameAt(DateTime(2026, 3, 1, 9).AddMinutes(i)));
    }
  }
  void OpenAlbum() {
    OpenCamera();
    Mio.Tap("prevButton");
    Mio.WaitFor("gridList");
    AwaitRest(Mio);
  }
  std::vector<AlbumScrollDataBase> Rows() {
    return Mio.Find<PagedList<AlbumScrollCell>>("gridList")->Rows();
  }
  void TapPhoto(int row) {
    // The list makes the item of a row in its own time, so there may be none yet to press. It is
    // looked up again after the wait.
    Mio.Until([&] { return Mio.Find<PagedList<AlbumScrollCell>>("gridList")->ItemOf(row); },
              "a row");
    Mio.Press(Mio.Find<PagedList<AlbumScrollCell>>("gridList")->ItemOf(row)->Owner());
    AwaitRest(Mio);
  }

  Visitor& Mio;
};

TEST_F(PhotoCameraTest, TheAlbumTellsHowFarItHasRead) {
  AddPhotos(3);
  AlbumReader& reader = AlbumReader::Current();
  const std::vector<std::string> names = Photos();
  std::vector<int> read;
  for (const std::string& name : names) {
    // All three are asked for before the first one ends, so the total is 3 in each callback while
    // the processed count climbs from 1 to 3. The callbacks write to locals of this test, so it
    // must not return before the reader is done.
    reader.ReadAsync(name, true).OnEnd([&] {
      EXPECT_EQ(reader.Progress().totalCount, 3);
      read.push_back(reader.Progress().processedCount);
    });
  }
  Mio.Until([&] { return !reader.IsProgress(); }, "the photos");
  EXPECT_EQ(read, (std::vector<int>{1, 2, 3}));
  // The counts start again at zero once nothing is left to read.
  EXPECT_EQ(reader.Progress().processedCount, 0);
}

TEST_F(PhotoCameraTest, APhotoIsFinerThanTheScreenAndLiesInTheGalleryAndTheAlbum) {
  GlobalUIManager& ui = GlobalUIManager::Current();
  OpenCamera();
  EXPECT_FALSE(Mio.Find("EmoteButton"));
  std::vector<std::string> sounds;
  ControlSound::Current().Player = [&](const std::string& key, float) { sounds.push_back(key); };
  Shoot();
  // The hook refers to the local vector, so it must be gone before the test ends.
  ControlSound::Current().Player = nullptr;
  EXPECT_EQ(sounds, std::vector<std::string>{Se::Ok});
  EXPECT_TRUE(Camera::Main()) << "the world shows again";
  ASSERT_EQ(Phone().Gallery->Saved.size(), 1u);
  const GalleryPicture& saved = Phone().Gallery->Saved[0];
  EXPECT_EQ(Photos(), (std::vector<std::string>{saved.Name}));
  const auto picture = Texture::Decode(saved.Png);
  const float shape = static_cast<float>(picture->Width()) / static_cast<float>(picture->Height());
  // The longer side is measured, so the bound holds for an upright and for a wide screen.
  EXPECT_GE(std::max(picture->Width(), picture->Height()), 1916);
  EXPECT_NEAR(shape, static_cast<float>(Screen::Current().Width()) / Screen::Current().Height(),
              0.01);
  EXPECT_EQ(
      std::ranges::count(Phone().Analytics->Events, "user_camera_history", &AnalyticsEvent::Name),
      1);

  // Leaving the camera must bring back what it hid: the emote button, the panel and the stick.
  Mio.PressBack();
  Mio.WaitUntilReady("CameraButton/button");
  EXPECT_TRUE(Mio.Find("EmoteButton"));
  EXPECT_TRUE(ui.IsElPanelActive());
  EXPECT_TRUE(Mio.Find("MoveStick(Clone)") || Mio.Find("moveStick"));
}

TEST_F(PhotoCameraTest, APhotoIsInTheAlbumAlsoRightAfterTheShutter) {
  OpenCamera();
  // As with a phone that takes its time to store it.
  Mio.WaitsForWorkers = false;
  // The album opens while the photo may still be on its way to storage, so the photo has to join a
  // list that is already showing.
  Mio.Tap("captureButton");
  Mio.Tap("prevButton");
  Mio.WaitFor("gridList");
  Mio.WaitsForWorkers = true;
  Mio.Until([&] { return Rows().size() == 1; }, "the photo");
}

TEST_F(PhotoCameraTest, APhotoWaitsUntilNobodyBlinks) {
  // The largest weight of the Blink shape on any mesh of the avatar. A mesh without that shape has
  // the index -1 and is passed over.
  const auto lids = [this] {
    float shut = 0;
    for (const auto* mesh : Mio.Player()->Owner()->AllInChildren<SkinnedMeshRenderer>()) {
      const int blink = mesh->GetMesh() ? mesh->GetMesh()->BlendShapeIndex("Blink") : -1;
      if (blink >= 0) shut = std::max(shut, mesh->GetBlendShapeWeight(blink));
    }
    return shut;
  };
  // Waits for a blink first; with open eyes the wait under test would have nothing to do.
  Mio.Until([&] { return lids() > 50; }, "a blink");
  Mio.Await([] { return WaitForOpenEyesAsync({}); });
  EXPECT_LT(lids(), 20);

  // With an empty mask the camera draws no layer, so the avatar is not in the picture and its shut
  // eyes must not hold up the photo.
  Camera::Main()->CullingMask = 0;
  Mio.Until([&] { return lids() > 50; }, "a blink that is not in the picture");
  EXPECT_FALSE(WaitForOpenEyesAsync({}).IsPending());
}

TEST_F(PhotoCameraTest, APhotoThatTheGalleryDoesNotTakeStaysInTheAlbumForGood) {
  Phone().Gallery->SaveAnswer = GallerySave::Failed;
  OpenCamera();
  Shoot();
  // The extra file marks a photo that exists in the album alone, which spares it when old photos
  // are cleared away.
  EXPECT_TRUE(Files().Exists("Capture/" + Photos()[0] + ".only"));

  // With so little space left the shutter ends in a message. Confirming it closes the camera, and
  // the album keeps the one photo it had.
  Platform::Current().Cache().SetFreeMegabytes(50);
  Mio.Tap("captureButton");
  Mio.Tap("okButton");
  Mio.WaitUntilReady("CameraButton/button");
  EXPECT_EQ(Photos().size(), 1u);
}

TEST_F(PhotoCameraTest, TheStepsOfAnEmoteAreTappedBesideTheCamerasOwnButtons) {
  SceneObject* steps = GlobalUIManager::Current().SequentialEmoteController->Owner();
  // Switched on by hand, so that the buttons can be measured without an emote being played.
  steps->SetActive(true);
  const auto height = [&] {
    return RectTransform::Of(Mio.Find("emoteButtonParentRect"))->AnchoredPosition().Y;
  };
  // One call turns the screen from upright to wide and the next one turns it back.
  const auto turn = [&] {
    Mio.Await([] { return GlobalUIManager::Current().ScreenRotate(); });
    AwaitRest(Mio);
  };
  // The buttons sit at 600 in the place, at 1000 over the camera's controls, and in a selfie at
  // 770 upright or 400 wide. Each way back must restore the earlier height.
  EXPECT_EQ(height(), 600);
  OpenCamera();
  EXPECT_EQ(height(), 1000);
  Use("selfieButton/button");
  EXPECT_EQ(height(), 770);
  turn();
  EXPECT_EQ(height(), 400);
  turn();
  EXPECT_EQ(height(), 770);
  Use("selfieButton/button");
  EXPECT_EQ(height(), 1000);
  Mio.PressBack();
  Mio.WaitUntilReady("CameraButton/button");
  EXPECT_EQ(height(), 600);
}

TEST_F(PhotoCameraTest, ASelfieLooksThePlayerInTheFace) {
  // The cosine between the camera's level direction and the avatar's. It is -1 when they look
  // straight at each other, and below -0.99 they are within about 8 degrees of that. The tilt is
  // taken out first.
  const auto seesFace = [&] {
    const Vector3 view = Camera::Main()->Owner()->Forward();
    return Vector3::Dot(view.WithY(0).Normalized(), Mio.Player()->Owner()->Forward());
  };
  const auto framing = [] { return App::Current().Scenes().FindFirst<FramingBody>(); };
  OpenCamera();
  Use("selfieButton/button");
  Mio.Step(1);
  EXPECT_LT(seesFace(), -0.99f);
  // The key is held for half a second and then let go, so the avatar has turned to the side before
  // the face is checked again.
  for (const bool isDown : {true, false}) {
    Mio.In([&] { Input::Current().FeedKey(Key::Right, isDown); });
    Mio.Step(0.5);
  }
  EXPECT_LT(seesFace(), -0.99f) << "also after a step aside";
  const float distance = framing()->CameraDistance;
  Mio.Pinch(2);
  EXPECT_LT(framing()->CameraDistance, distance);
  const auto* skin = Mio.Player()->Owner()->GetInChildren<SkinnedMeshRenderer>();
  Mio.Pinch(9);
  EXPECT_EQ(skin->SharedMaterial()->Shader(), "Toon") << "nobody fades before their own selfie";
  // However wide the pinch, the camera stays within a distance of 5.
  Mio.Pinch(0.01f);
  EXPECT_LE(framing()->CameraDistance, 5);
  // In this mode a drag moves the player across the picture instead of turning the view. ScreenX
  // is 0.5 in the middle, and the reset puts it back exactly.
  Mio.LookAround({200, 0});
  EXPECT_GT(framing()->ScreenX, 0.6f);
  Use("resetCameraPositionButton/button");
  EXPECT_EQ(framing()->ScreenX, 0.5f);

  Use("changeCameraModeButton/button");
  const Vector3 before = Camera::Main()->Owner()->Forward();
  // In the other mode the same gesture turns the view: a cosine below 0.95 means more than 18
  // degrees. The tilt stays within 0.36 radians, about 21 degrees, however far the drag goes
  // upwards.
  Mio.LookAround({300, 600});
  Mio.Step(0.2);
  EXPECT_LT(Vector3::Dot(before, Camera::Main()->Owner()->Forward()), 0.95f);
  EXPECT_LT(std::abs(Camera::Main()->Owner()->Forward().Y), std::sin(0.36f));
  EXPECT_LT(seesFace(), -0.9f) << "the avatar turns with the camera";

  Use("emoteButton/button");
  Mio.WaitFor("selfCameraToggle");
  EXPECT_FALSE(Mio.Find("danceCameraToggle"));
  EXPECT_FALSE(Mio.Find("emoteButton")) << "half of it would show above the menu";
  Mio.PressBack();
  Mio.Step(1);
  EXPECT_FALSE(Mio.Find("emotePage")) << "back closes the menu first";
  EXPECT_TRUE(Mio.CanPress("emoteButton/button"));
  // The second press of back leaves the camera straight from the selfie, and the character camera
  // must still return to its third-person mode.
  Mio.PressBack();
  Mio.WaitUntilReady("CameraButton/button");
  Mio.Step(1);
  EXPECT_EQ(MainSystem::Instance()->CharacterCameraManager->Mode(),
            CharacterCameraMode::ThirdPerson);
}

TEST_F(PhotoCameraTest, WhoWalksIntoASelfieOrOutOfItStillShowsTheFaceInTheNext) {
  // Presses or releases the key and lets half a second pass. The key stays down between the calls,
  // so the camera can be switched in the middle of a walk.
  const auto walk = [&](bool isDown) {
    Mio.In([&] { Input::Current().FeedKey(Key::Right, isDown); });
    Mio.Step(0.5);
  };
  const auto expectFace = [&] {
    Mio.Step(1);
    const Vector3 view = Camera::Main()->Owner()->Forward().WithY(0).Normalized();
    EXPECT_LT(Vector3::Dot(view, Mio.Player()->Owner()->Forward()), -0.99f);
  };
  OpenCamera();
  walk(true);
  // A tap without the wait of Use: the key is let go soon after it, before the change to the
  // selfie has been waited for.
  Mio.Tap("selfieButton/button");
  Mio.Step(0.4);
  walk(false);
  expectFace();
  // The other way round: the walk goes on while the selfie ends, and the next selfie must find the
  // face again.
  walk(true);
  Use("selfieButton/button");
  walk(false);
  Use("selfieButton/button");
  expectFace();
}

TEST_F(PhotoCameraTest, WhoLooksAtAWallTurnsRoundForASelfie) {
  Mio.StandAt({});
  Mio.In([] {
    SceneObject* wall = SceneObject::Create("wall");
    wall->Layer = ZorvanLayers::BackGroundObject;
    // The wall is 0.2 thick, so its near face is 0.6 in front of the player, too close for a
    // camera to stand there. The player has to turn, and the camera ends up on the open side.
    wall->SetPosition({0, 1, 0.7f});
    wall->Add<BoxCollider>()->Size = {8, 4, 0.2f};
  });
  OpenCamera();
  Use("selfieButton/button");
  const SceneObject& eye = *Camera::Main()->Owner();
  EXPECT_LT(eye.Position().Z, 0.5f) << "on the player's side of it";
  EXPECT_LT(Vector3::Dot(eye.Forward(), Mio.Player()->Owner()->Forward()), -0.9f);
}

TEST_F(PhotoCameraTest, WhoFacesSomebodyIsSeenWithThemInASelfie) {
  Visitor& riku = Arrive({.Name = "リク"});
  Mio.StandAt({});
  // Riku stands 1.2 ahead and is turned by 180 degrees, so the two face each other.
  riku.StandAt({0, 0, 1.2f}, 180);
  AwaitRest(Mio);
  OpenCamera();
  Use("selfieButton/button");
  const SceneObject& eye = *Camera::Main()->Owner();
  EXPECT_LT(Vector3::Dot(eye.Forward(), Mio.Player()->Owner()->Forward()), -0.9f);
  // Seen from the camera, Z is the depth and X the shift to the side. The friend must be deeper
  // than the player and at least 0.3 off the middle.
  const Vector3 friendInView = eye.InverseTransformPoint(riku.Position());
  EXPECT_GT(friendInView.Z, eye.InverseTransformPoint(Mio.Position()).Z) << "behind the player";
  EXPECT_GT(std::abs(friendInView.X), 0.3f) << "and not hidden by them";
}

TEST_F(PhotoCameraTest, WhereWallsAreAllAroundTheSelfieIsTakenFromNearer) {
  Mio.StandAt({});
  Mio.In([] {
    // Four walls around the middle, with their inner faces 1.6 - 0.1 = 1.5 away. A corner is 1.5
    // times the root of two away, about 2.12, hence the bounds of 1.5 and 2.1.
    for (const float yaw : {0.f, 90.f, 180.f, 270.f}) {
      SceneObject* wall = SceneObject::Create("wall");
      wall->Layer = ZorvanLayers::BackGroundObject;
      const Quaternion turn = Quaternion::FromEuler({0, yaw, 0});
      wall->SetPositionAndRotation(turn * Vector3{0, 1, 1.6f}, turn);
      wall->Add<BoxCollider>()->Size = {8, 4, 0.2f};
    }
  });
  OpenCamera();
  Use("selfieButton/button");
  const auto away = [] { return Camera::Main()->Owner()->Position().WithY(0).Length(); };
  EXPECT_LT(away(), 1.5f) << "within them";
  Use("changeCameraModeButton/button");
  // The first drag turns the camera from a wall to a corner, where the pinch can take it further
  // out. The second goes on to the next wall, and the camera must come in again.
  Mio.LookAround({450, 0});
  Mio.Pinch(0.3f);
  Mio.Step(1);
  EXPECT_LT(away(), 2.1f) << "towards a corner, which is further away";
  Mio.LookAround({450, 0});
  Mio.Step(1);
  EXPECT_LT(away(), 1.5f);
}

TEST_F(PhotoCameraTest, APostThatPassesASelfieDoesNotMoveIt) {
  Mio.StandAt({});
  OpenCamera();
  Use("selfieButton/button");
  SceneObject* post = Mio.In([] {
    SceneObject* object = SceneObject::Create("post");
    object->Layer = ZorvanLayers::BackGroundObject;
    object->Add<BoxCollider>()->Size = {0.1f, 6, 0.1f};
    return object;
  });
  const auto* framing = App::Current().Scenes().FindFirst<FramingBody>();
  const float distance = framing->CameraDistance;
  const Vector3 way = (Camera::Main()->Owner()->Position() - Mio.Position()).WithY(0) / 2;
  // Halfway between the player and the camera, where it blocks the view. For 0.2 seconds the
  // distance must not change at all, as for something that passes by. After one more second the
  // camera gives way and moves more than 0.5 nearer.
  post->SetPosition(Mio.Position() + way);
  Mio.Step(0.2);
  EXPECT_EQ(framing->CameraDistance, distance);
  Mio.Step(1);
  EXPECT_LT(framing->CameraDistance, distance - 0.5f) << "this one stays";
}

TEST_F(PhotoCameraTest, WhoSitsAtATableBeforeAWallIsSeenOverIt) {
  constexpr int SitDown = 20;
  Mio.StandAt({});
  Mio.In([&] {
    const auto add = [](Vector3 place, Vector3 size) {
      SceneObject* block = SceneObject::Create("block");
      block->Layer = ZorvanLayers::BackGroundObject;
      block->SetPosition(place);
      block->Add<BoxCollider>()->Size = size;
    };
    // The table reaches up to 0.8 and from 0.4 to 1.2 in front of the player, and the wall begins
    // right behind it. No room is left at the level of the table, so the camera has to look from
    // above it.
    add({0, 0.4f, 0.8f}, {2, 0.8f, 0.8f});
    add({0, 1, 1.3f}, {8, 4, 0.2f});
    Mio.Player()
        ->MotionController()
        ->PlayMotionAsync(MasterDataManager::Current().AvatarMotion->GetRecordById(SitDown), false,
                          nullptr)
        .Forget();
  });
  Mio.Step(2);
  OpenCamera();
  Use("selfieButton/button");
  // Measured from the seated avatar, after the motion has had two seconds to bring the head down.
  const Vector3 head = Mio.Player()->CameraLookTarget()->Position();
  const auto height = [] { return Camera::Main()->Owner()->Position().Y; };
  EXPECT_GT(height(), head.Y - 0.2f);

  // Without their colliders nothing stands in the way. The camera may sink by more than 0.3, but
  // gradually: the first step takes less than 0.1 of it.
  for (BoxCollider* each : Mio.GetApp().Scenes().FindAll<BoxCollider>())
    if (each->Name() == "block") each->SetEnabled(false);
  const float before = height();
  Mio.Step();
  EXPECT_GT(height(), before - 0.1f) << "it does not jump";
  Mio.Step(2);
  EXPECT_LT(height(), before - 0.3f);
}

TEST_F(PhotoCameraTest, TheMenuOfPosesDoesNotWaitBehindTheAlbum) {
  // In a window this wide, prevButton can be tapped while the menu of poses is open. The way back
  // from the album must lead to the plain camera, with the menu closed.
  Screen::Current().Resize(1280, 720);
  OpenCamera();
  Use("emoteButton/button");
  Mio.WaitFor("emotePage");
  Mio.Tap("prevButton");
  Mio.WaitFor("gridList");
  Mio.PressBack();
  Mio.WaitFor("captureButton");
  Mio.Step(1);
  EXPECT_FALSE(Mio.Find("emotePage"));
}

TEST_F(PhotoCameraTest, KeysWalkWhileTheWorldIsSeenAndNotBehindTheAlbum) {
  // Holds the key for half a second, releases it and tells whether the visitor has moved by more
  // than 0.1. The release matters, since a key left down would carry over into the next check.
  const auto walked = [&] {
    const Vector3 before = Mio.Position();
    for (const bool isDown : {true, false}) {
      Mio.In([&] { Input::Current().FeedKey(Key::Right, isDown); });
      Mio.Step(0.5);
    }
    return Vector3::Distance(before, Mio.Position()) > 0.1f;
  };
  OpenCamera();
  EXPECT_TRUE(walked());
  Mio.Tap("prevButton");
  Mio.WaitFor("gridList");
  EXPECT_FALSE(walked());
  Mio.PressBack();
  Mio.WaitFor("captureButton");
  EXPECT_TRUE(walked());
  Mio.PressBack();
  Mio.WaitUntilReady("CameraButton/button");

  Mio.Await([] { return MainSystem::Instance()->ViewManager->ChangeViewAsync<ItemBoxView>(); });
  Mio.Step(1);
  EXPECT_FALSE(walked()) << "nor behind any other screen";
  Mio.PressBack();
  Mio.WaitUntilReady("CameraButton/button");
  EXPECT_TRUE(walked());
}

TEST_F(PhotoCameraTest, WhoStepsNearerTakesTheNextPhotoByTheSameKey) {
  OpenCamera();
  // The step by W must leave Enter with the shutter: if walking moved the focus to another
  // control, no photo would come.
  for (const Key key : {Key::W, Key::Enter}) {
    for (const bool isDown : {true, false}) {
      Mio.In([&] { Input::Current().FeedKey(key, isDown); });
      Mio.Step(0.2);
    }
  }
  Mio.Until([&] { return Photos().size() == 1; }, "a photo");
}

TEST_F(PhotoCameraTest, ThePhotosOfTheAlbumStaySquareInAWindowOfAnyShape) {
  AddPhotos(1);
  OpenAlbum();
  Mio.Until([&] { return Rows().size() == 1; }, "the list");
  // A tall, a wide, a very flat and a square window. The item is looked up again after each
  // change, once the layout has come to rest.
  for (const auto& [width, height] : {std::pair(300, 900), {1280, 720}, {1900, 300}, {300, 300}}) {
    Screen::Current().Resize(width, height);
    AwaitRest(Mio);
    const auto* photo = Mio.Find<PagedList<AlbumScrollCell>>("gridList")->ItemOf(0);
    const Vector2 size = RectTransform::Of(photo->Owner())->Size();
    EXPECT_NEAR(size.X, size.Y, 1) << width << " x " << height;
  }
}

TEST_F(PhotoCameraTest, PhotosAreLookedAtSharedSavedAndDeleted) {
  AddPhotos(5);
  OpenAlbum();
  Mio.Until([&] { return Rows().size() == 5; }, "the list");
  TapPhoto(0);
  // Row 0 is the newest of five photos, four minutes after 09:00.
  EXPECT_EQ(Mio.TextOf("timeText"), "2026/03/01 09:04");
  const auto place = [&](const char* part) {
    return RectTransform::Of(Mio.Find(part))->WorldRect();
  };
  EXPECT_GE(place("showImage").Y, place("editPanel").MaxY() - 1) << "all of it shows";
  Mio.Tap("shareButton");
  Mio.Until([&] { return !Phone().Sharing->Shared.empty(); }, "the share sheet");
  const std::string shared = Phone().Sharing->Shared[0].FilePath;
  // The height is that of the whole picture, so it is not the thumbnail that is shared.
  EXPECT_EQ(Texture::Decode(*Files().Read(shared))->Height(), 24);
  EXPECT_FALSE(Mio.CanPress("shareButton")) << "the file would go too early for the next one";
  // The shared file is a passing copy that is deleted after a while. The button stays locked until
  // then, so that a second sharing does not lose its file to the first one's clearing up.
  Mio.Step(1.5);
  EXPECT_FALSE(Files().Exists(shared));

  Mio.Tap("deleteButton");
  Mio.Tap("okButton");
  Mio.Until([&] { return Mio.Find("gridList") && Rows().size() == 4; }, "the list");
  EXPECT_EQ(Photos().size(), 4u);

  Use("selectButton");
  EXPECT_FALSE(Mio.Find("editPanel"));
  // Both photos stay marked after the saving, whether it worked or not. The later save and the
  // deletion act on the same two without another tap, which leaves 4 - 2 = 2.
  TapPhoto(0);
  TapPhoto(2);
  Mio.Tap("localSaveButton");
  Mio.WaitForText("写真をカメラロールに保存しました");
  Mio.Tap("okButton");
  EXPECT_EQ(Phone().Gallery->Saved.size(), 2u);
  Phone().Gallery->SaveAnswer = GallerySave::Failed;
  Mio.Tap("localSaveButton");
  Mio.WaitForText("写真を保存できませんでした。もう一度お試しください。");
  Mio.Tap("okButton");
  Mio.Tap("deleteButton");
  Mio.Tap("okButton");
  Mio.Until([&] { return Rows().size() == 2; }, "the list");

  for (int i = 0; i < 2; ++i) Mio.PressBack();
  Mio.WaitFor("captureButton");
}

TEST_F(PhotoCameraTest, OneDamagedPhotoKeepsNoOtherFromBeingSaved) {
  AddPhotos(3);
  // Index 1 is the middle photo, the one of 09:01. Its description and thumbnail remain, so it
  // still shows in the list and can be marked.
  Files().Write("Capture/" + Photos()[1] + ".qv", "damaged");
  OpenAlbum();
  Mio.Until([&] { return Rows().size() == 3; }, "the list");
  Use("selectButton");
  for (int row = 0; row < 3; ++row) TapPhoto(row);
  Mio.Tap("localSaveButton");
  Mio.WaitForText("写真を保存できませんでした。もう一度お試しください。");
  // The message names the photo that failed and not those that were saved.
  EXPECT_TRUE(Mio.IsTextShown("2026/03/01 09:01"));
  EXPECT_FALSE(Mio.IsTextShown("2026/03/01 09:02"));
  Mio.Tap("okButton");
  EXPECT_EQ(Phone().Gallery->Saved.size(), 2u);
  std::vector<bool> marked;
  for (const auto& row : Rows()) marked.push_back(row.IsSelected);
  // The saved ones lose their mark and the failed one keeps it, so trying again does not save the
  // others twice.
  EXPECT_EQ(marked, (std::vector{false, true, false}));
}

TEST_F(PhotoCameraTest, OldPhotosAreSavedFirstAndNoneIsLost) {
  const std::string png = Texture(9, 13, {10, 200, 30, 255}).EncodePng();
  for (const char* name : {"20200101000000001", "20200101000000002", "20200101000000004"}) {
    Files().Write(std::string("Capture/") + name + ".bytes", png);
  }
  // The first 60 bytes of a PNG are not enough to decode, so this one counts as damaged.
  Files().Write("Capture/20200101000000003.bytes", png.substr(0, 60));
  // Opening the camera is what brings the old files into the album, and they go to the gallery
  // first. Without permission they are left as they are.
  Phone().Permissions->Answers[ReadImages] = PermissionAnswer::Denied;
  OpenCamera();
  EXPECT_TRUE(Photos().empty()) << "without permission they wait";
  Mio.PressBack();
  EXPECT_TRUE(Files().Exists("Capture/20200101000000001.bytes"));

  Phone().Permissions->Answers.clear();
  Phone().Gallery->SaveAnswer = GallerySave::Failed;
  // A bare tap, because the message comes up in place of the shutter that OpenCamera would wait
  // for.
  Mio.Tap("CameraButton/button");
  Mio.WaitForText("写真のバックアップ中にエラーが発生しました。再度お試しください。");
  Mio.Tap("okButton");
  Phone().Gallery->SaveAnswer = GallerySave::Saved;
  OpenCamera();
  // The three whole files are in the gallery and in the album, and their old files are gone. The
  // damaged one adds to neither count.
  EXPECT_EQ(Phone().Gallery->Saved.size(), 3u);
  EXPECT_EQ(Photos().size(), 3u);
  EXPECT_TRUE(Files().Exists("Capture/20200101000000003.bytes")) << "a damaged one is kept";
  EXPECT_FALSE(Files().Exists("Capture/20200101000000001.bytes"));
}

TEST_F(PhotoCameraTest, OthersPickPhotosFromTheAlbum) {
  using Mode = CameraView::PhotoProcessingMode;
  AddPhotos(2);
  ViewManager& views = *MainSystem::Instance()->ViewManager;
  // The Ref turns false when the view is destroyed, which is how the test sees its end further
  // down.
  Ref<CameraView> view =
      Mio.Await([&] { return views.ChangeViewAsync<CameraView>({.Mode = Mode::AlbumOnlyMode}); });
  std::vector<CameraView::Photo> picked;
  view->OnSelectImage.AddListener([&](CameraView::Photo photo) { picked.push_back(photo); });
  Mio.Step(0.5);
  EXPECT_FALSE(Mio.Find("selectButton"));
  // In this mode a single pick reports the photo and closes the view.
  TapPhoto(1);
  Mio.Until([&] { return !view; }, "the view's end");
  ASSERT_EQ(picked.size(), 1u);
  // The full 16 by 24 picture is handed over, not the thumbnail.
  EXPECT_EQ(picked[0]->NativeSize(), Vector2(16, 24));

  view = Mio.Await(
      [&] { return views.AddViewAsync<CameraView>({.Mode = Mode::AlbumOnlyModeMaintain}); });
  AwaitRest(Mio);
  for (int i = 0; i < 2; ++i) {
    const CompletionSource<CameraView::Photo> choice;
    // In the lasting mode the view stays open, and a pick completes the source that was set before
    // it. A source completes once, so each round brings a new one; its copies share one state, so
    // the local one sees the answer.
    view->SelectImageCompletionSource = choice;
    TapPhoto(i);
    Mio.Until([&] { return !choice.IsPending(); }, "a photo");
    EXPECT_TRUE(choice.GetTask().Result());
  }
  // The second click of a double click, before anything lies over the album, picks none.
  const CompletionSource<CameraView::Photo> first, choice;
  view->SelectImageCompletionSource = first;
  // Goes on as soon as the first pick is answered, puts a new source in place and at once clicks
  // on the same spot. The lambda needs a name of its own: its coroutine still uses the captures
  // after co_await, when a temporary would be gone.
  const auto clickAgain = [&]() -> Task<> {
    co_await first.GetTask();
    view->SelectImageCompletionSource = choice;
    const Vector2 place = Input::Current().PointerPosition();
    Input::Current().FeedTouch(Input::MouseFinger, TouchPhase::Began, place);
    Input::Current().FeedTouch(Input::MouseFinger, TouchPhase::Ended, place);
  };
  Mio.In([&] { clickAgain().Forget(); });
  TapPhoto(0);
  EXPECT_FALSE(first.IsPending());
  // The quick second click must not answer the new source, or one double click would pick two
  // photos.
  EXPECT_TRUE(choice.IsPending());
  Mio.PressBack();
  Mio.Until([&] { return !view; }, "the view's end");
  // Closing the view cancels an open choice, so whoever awaits it gets an exception instead of
  // waiting forever.
  EXPECT_THROW(choice.GetTask().Result(), Canceled);
}

}  // namespace
}  // namespace Zorvan
