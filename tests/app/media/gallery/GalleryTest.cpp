/*
 * Leads one visitor through the gallery and checks when the view settles on a work, when it lets
 * go again, and how the postcard offer ends. Mio enters through Out, and the tests walk, tap or
 * feed keys and then wait for a condition or for the screen to rest. An open view of a work is
 * known by its exitPOVButton. A line is cut through the network's weather, and the window is
 * resized through the shared Screen.
 */
#include "app/avatar/camera/CharacterCameraManager.h"
#include "app/core/MainSystem.h"
#include "app/media/gallery/GalleryArtWork.h"
#include "app/media/gallery/GalleryMainView.h"
#include "app/realtime/session/LiveSessionManager.h"
#include "app/ui/views/ViewManager.h"
#include "app/user/SignedIn.h"
#include "engine/graphics/Texture.h"
#include "engine/input/Input.h"
#include "engine/math/Math.h"
#include "engine/realtime/transport/MemoryNetwork.h"
#include "engine/render/Camera.h"
#include "engine/render/MeshRenderer.h"
#include "engine/window/Screen.h"
#include "tests/support/InWorld.h"
#include "tests/support/TestCityOptions.h"
#include "tour/MenuSteps.h"
#include "tour/Outing.h"
#include "tour/ScreenRest.h"

namespace Zorvan {

namespace {

constexpr std::int32_t Entrance = 10501;

// In the city's own gallery.
class ArtGalleryTest : public testing::Test {
 protected:
  // Whatever Out.End() reports fails the test too, even when its own expectations held.
  void TearDown() override { EXPECT_EQ(Out.End(), std::vector<std::string>()); }

  GalleryArtWork& Work(const std::string& name) {
    return *InWorld(Mio, name)->Get<GalleryArtWork>();
  }
  // The texture's name tells the fine picture, which ends in _hd, from the usual one. The work
  // must be in the scene with a material and a texture, as each is followed without a check.
  std::string Shown(const std::string& name) {
    return InWorld(Mio, name + "/displayitems_mesh")
        ->Get<MeshRenderer>()
        ->SharedMaterial()
        ->MainTexture()
        ->Name;
  }
  Vector3 Eye() { return Camera::Main()->Owner()->Position(); }
  // And comes back into the session.
  void LoseTheLine() {
    const auto isIn = [&] {
      return Mio.In([] { return LiveSessionManager::Instance()->IsAlreadyJoinedSession(); });
    };
    // The line comes back only after the session has noticed the loss. Restored sooner, the wait
    // for the way back could pass at once with nothing lost.
    Mio.In([] { MemoryNetwork::Current().Weather().IsCut = true; });
    Mio.Until([&] { return !isIn(); }, "the loss", 60);
    Mio.In([] { MemoryNetwork::Current().Weather().IsCut = false; });
    // Being joined is not enough: the tests go on to use the player, who must be there again too.
    Mio.Until([&] { return isIn() && Mio.Player(); }, "the way back", 60);
    Mio.Step(1);
  }

  // Out has to stay above Mio: members are initialised in this order, and Mio is a visitor that
  // Out hands out.
  Outing Out{DemoContent()};
  Visitor& Mio = Out.Arrive(Entrance);
};

TEST_F(ArtGalleryTest, ALostLineTakesNobodyBeforeAPicture) {
  AwaitRest(Mio);
  const Vector3 eye = Eye();
  Mio.In([] { MemoryNetwork::Current().Weather().IsCut = true; });
  Mio.Until([&] { return !Mio.Player(); }, "the loss", 60);
  // The player is gone by now, and two more seconds give the camera time to stray if anything
  // still leads it.
  Mio.Step(2);
  EXPECT_LT(Vector3::Distance(Eye(), eye), 0.1f);
}

TEST_F(ArtGalleryTest, WhoeverStopsBeforeAPictureLooksAtIt) {
  GalleryArtWork& carp = Work("golden_carp");
  EXPECT_NEAR(carp.Width(), 5, 0.01f);
  Mio.WalkTo({0, 0, 0});  // between the stands
  Mio.WalkTo({6.4f, 0, 4});
  Mio.WaitFor("exitPOVButton");
  // The view can open before the fine picture has come, so the texture is waited for by itself.
  Mio.Until([&] { return Shown("golden_carp") == "art/golden_carp_hd"; }, "the fine picture");
  EXPECT_FALSE(Mio.CanPress(MenuButton));

  // Two fingers come closer, but not through the wall.
  Mio.Step(1);
  const float before = Eye().X;
  // Twelve pinches press on towards the limit. The eye must gain more than 1 along X and still
  // stay on the near side of the carp.
  for (int i = 0; i < 12; ++i) Mio.Pinch(3);
  EXPECT_GT(Eye().X, before + 1);
  EXPECT_LT(Eye().X, carp.Owner()->Position().X);

  Mio.PressBack();
  Mio.Until([&] { return Shown("golden_carp") == "art/golden_carp"; }, "the usual picture");
  // The walker still stands where the view opened by itself, so two quiet seconds show that
  // standing there does not open it again.
  Mio.Step(2);
  EXPECT_FALSE(Mio.Find("exitPOVButton")) << "it holds nobody back twice";
  EXPECT_TRUE(Mio.CanPress(MenuButton));
  Mio.Tap("EmoteButton/button");
  Mio.Tap("emote1/button");
  Mio.Step(8);
  EXPECT_FALSE(Mio.Find("exitPOVButton")) << "nor after an emote";
}

TEST_F(ArtGalleryTest, WhoeverRunsUpToTheWallLooksAtThePictureToo) {
  // No walk leads here: the visitor is set down further along X than the 6.4 where the other tests
  // stop.
  Mio.StandAt({8.2f, 0, 4});
  Mio.WaitFor("exitPOVButton");
}

TEST_F(ArtGalleryTest, WhatLiesUnderGlassWantsATap) {
  Mio.WalkTo({-2.8f, 0, -6.4f});
  Mio.Step(1);
  EXPECT_FALSE(Mio.Find("exitPOVButton"));
  Mio.LookTowards(Work("star_chart").Owner()->Position());
  Mio.Tap("CameraButton/button");
  Mio.WaitFor("captureButton");
  AwaitRest(Mio);
  // With the camera open, the same tap that asks a question further down must bring none.
  Mio.TapInWorld(InWorld(Mio, "star_chart/displayitems_mesh"));
  Mio.Step(1);
  EXPECT_FALSE(Mio.IsTextShown("斜台ディスプレイをみますか？")) << "it is to be photographed";
  Mio.PressBack();
  Mio.WaitUntilReady("CameraButton/button");

  // The key stays down until the question shows and is let go only then, so the press can't be too
  // short to be noticed.
  Mio.In([] { Input::Current().FeedKey(Key::E, true); });
  Mio.WaitForText("斜台ディスプレイをみますか？");
  Mio.In([] { Input::Current().FeedKey(Key::E, false); });
  Mio.Tap("cancelButton");
  AwaitRest(Mio);
  Mio.TapInWorld(InWorld(Mio, "star_chart/displayitems_mesh"));
  Mio.WaitForText("斜台ディスプレイをみますか？");
  AwaitRest(Mio);
  // Enter accepts the question, as a tap on okButton does elsewhere.
  Mio.In([] { Input::Current().FeedKey(Key::Enter, true); });
  Mio.WaitFor("exitPOVButton");
  AwaitRest(Mio);
  Mio.TapAt({200, 360});
  Mio.Step(1);
  EXPECT_FALSE(Mio.IsTextShown("斜台ディスプレイをみますか？")) << "it is looked at already";
  Mio.Tap("exitPOVButton");
  Mio.WaitUntilGone("exitPOVButton");
  AwaitRest(Mio);
  Mio.TapInWorld(InWorld(Mio, "star_chart/displayitems_mesh"));
  Mio.WaitForText("斜台ディスプレイをみますか？");  // once more
}

TEST_F(ArtGalleryTest, AfterANoToTheWorkTheKeyTurnsToTheGuideBehindIt) {
  Mio.StandAt({3.4f, 0, -6});
  Mio.Step(1);
  // One whole press, 0.1 seconds down and 0.1 up, so that the next call counts as a new one.
  const auto press = [&] {
    for (const bool isDown : {true, false}) {
      Mio.In([&] { Input::Current().FeedKey(Key::E, isDown); });
      Mio.Step(0.1);
    }
  };
  const auto tap = [&] { Mio.TapInWorld(InWorld(Mio, "crab_plan/displayitems_mesh")); };
  Mio.LookTowards(Work("crab_plan").Owner()->Position());
  // The first element names std::function so that the list's type can be deduced. The braces keep
  // tap out of that deduction and let it convert.
  for (const std::function<void()>& choose : {std::function<void()>(press), {tap}}) {
    choose();
    Mio.WaitForText("斜台ディスプレイをみますか？");
    Mio.Tap("cancelButton");
    AwaitRest(Mio);
    Mio.Step(1);
    // The walker has not moved since the no, yet the key now opens the guide's talk, known by its
    // recordButton.
    press();
    Mio.WaitFor("recordButton");
    AwaitRest(Mio);
    Mio.PressBack();
    Mio.WaitUntilGone("recordButton");
    AwaitRest(Mio);
  }
  // Closing the guide's talk gives the work its turn back. The second round of the loop relies on
  // this as well.
  press();
  Mio.WaitForText("斜台ディスプレイをみますか？");  // the nearest again
}

TEST_F(ArtGalleryTest, AWideWindowShowsAWorkWithItsFrame) {
  // Must match the size given to Resize below, since the corners are measured against it.
  const Vector2 window{1280, 720};
  const auto expectAllOf = [&](const std::string& work) {
    Mio.WaitFor("exitPOVButton");
    AwaitRest(Mio);
    const SceneObject* picture = InWorld(Mio, work + "/displayitems_mesh");
    // Two opposite corners in the picture's own space are carried into the world and then onto the
    // screen. Both must lie strictly inside 1280 by 720.
    for (const Vector3 corner : {Vector3{-0.55f, 0.55f, 0}, {0.55f, -0.55f, 0}}) {
      const Vector3 seen = Camera::Main()->WorldToScreenPoint(picture->TransformPoint(corner));
      EXPECT_TRUE(seen.X > 0 && seen.X < window.X && seen.Y > 0 && seen.Y < window.Y)
          << work << " at " << seen.X << ", " << seen.Y;
    }
    Mio.PressBack();
    Mio.WaitUntilGone("exitPOVButton");
  };
  Mio.WalkTo({-2.8f, 0, -6.4f});
  Mio.In([] { Input::Current().FeedKey(Key::E, true); });
  Mio.Tap("okButton");
  Mio.WaitFor("exitPOVButton");
  AwaitRest(Mio);
  Mio.TapAt({300, 300});
  // The window widens while the star chart is already open, whereas the next work is opened in a
  // wide window. Both ways are checked.
  Screen::Current().Resize(1280, 720);
  Mio.Step(2);
  expectAllOf("star_chart");
  Mio.WalkTo({-6.4f, 0, -3.7f});
  expectAllOf("girl_with_lantern");
}

TEST_F(ArtGalleryTest, WhoTakesPhotosIsNotLedToAPicture) {
  Mio.Tap("CameraButton/button");
  Mio.WaitFor("captureButton");
  // As the keys lead there.
  Mio.StandAt({6.4f, 0, 4});
  Mio.Step(1);
  EXPECT_EQ(MainSystem::Instance()->CharacterCameraManager->Mode(),
            CharacterCameraMode::ThirdPerson);
  // The walker still stands before the carp, so leaving the camera is enough to open the view.
  Mio.PressBack();
  Mio.WaitFor("exitPOVButton");
}

TEST_F(ArtGalleryTest, ASelfieOutlastsALostLine) {
  Mio.Tap("CameraButton/button");
  Mio.Tap("selfieButton/button");
  Mio.WaitFor("resetCameraPositionButton");
  LoseTheLine();
  EXPECT_TRUE(Mio.Find("resetCameraPositionButton"));
}

TEST_F(ArtGalleryTest, WhoLostTheLineBeforeAPictureIsNotHeldBackAgain) {
  Mio.WalkTo({0, 0, 0});  // between the stands
  Mio.WalkTo({6.4f, 0, 4});
  Mio.WaitFor("exitPOVButton");
  // Taken before the loss, to show that the way back sets the visitor down in the same place.
  const Vector3 place = Mio.Position();
  LoseTheLine();
  EXPECT_LT(Vector3::Distance(Mio.Position(), place), 0.1f);
  Mio.PressBack();
  Mio.WaitUntilGone("exitPOVButton");
  Mio.Step(2);
  EXPECT_FALSE(Mio.Find("exitPOVButton"));
}

TEST_F(ArtGalleryTest, AllOfAPictureShowsAlsoWhenTheScreenTurns) {
  Screen::Current().Resize(1280, 720);
  Mio.WalkTo({0, 0, 0});
  Mio.WalkTo({6.4f, 0, 4});
  Mio.WaitFor("exitPOVButton");
  const GalleryArtWork& carp = Work("golden_carp");
  // The view stays open through all three sizes, so the camera has to adapt to each turn.
  for (const auto& [width, height] : {std::pair(1280, 720), {720, 1280}, {1280, 720}}) {
    Screen::Current().Resize(width, height);
    AwaitRest(Mio);
    EXPECT_NEAR(Eye().Z, carp.Owner()->Position().Z, 0.1f) << width << " x " << height;
    const Camera& eye = *Camera::Main();
    const float away = carp.Owner()->Position().X - Eye().X;
    // Twice the distance times the tangent of half the angle is the height seen, and the aspect
    // makes it a width. At 4 away with 60 degrees that is about 4.6 high: 8.2 wide at 1280 x 720,
    // but just 2.6 upright, too little for a carp 5 wide.
    const float seen = 2 * away * std::tan(eye.FieldOfView / 2 * Math::ToRadians) * eye.Aspect();
    EXPECT_GT(seen, 5) << width << " x " << height;
    EXPECT_LT(seen, 9) << width << " x " << height;
    // Puts the view off on purpose: after the next turn the eye must be level with the carp's
    // middle again.
    Mio.Pinch(2);
    Mio.LookAround({200, 0});
  }
}

TEST_F(ArtGalleryTest, OffersItsPostcardToWhoeverHasTheMoney) {
  auto& view = *MainSystem::Instance()->ViewManager->GetMainView<GalleryMainView>();
  int closed = 0;
  view.SetCloseEvent([&] { ++closed; });
  const int wealth = SignedIn::Character().Coin.Value();

  // One coin more than the character owns, so the purchase must be refused.
  view.CreateGalleryItemBuyPopup(1, wealth + 1);
  Mio.WaitForText("「金地鯉図屏風」の絵はがき");
  Mio.Tap("detailButton");
  Mio.Tap("closeButton");
  Mio.Tap("enterButton");
  Mio.WaitForText("必要eLが不足しています");
  Mio.PressBack();
  AwaitRest(Mio);
  // The refusal leaves the offer open, and the close event is counted once it is hidden here.
  view.HideShopItemAcquisition();
  Mio.Until([&] { return closed == 1; }, "the offer's end");

  // Exactly all the character owns, which must be enough. It also relies on the refused purchase
  // having cost nothing.
  view.CreateGalleryItemBuyPopup(1, wealth);
  Mio.Tap("enterButton");
  Mio.WaitForText("購入が完了しました。");
  Mio.Tap("okButton");
  Mio.Until([&] { return closed == 2; }, "the offer's end");
  Mio.Step(1);
  EXPECT_FALSE(view.IsItemAcquisitionActiveState());
}

}  // namespace

}  // namespace Zorvan
