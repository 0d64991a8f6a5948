/*
 * Checks canvases that are drawn by a camera or stand in the world as boards, both in how they
 * look and in how they take touches. Boards are turned aside, and a tap goes from a point on the
 * board through the eye to the screen, so a hit proves that picture and touch agree. The tests
 * then put things in the way, move parts or switch cameras off and look at what changes. Colours
 * tell the layers apart.
 */
#include "engine/physics/BoxCollider.h"
#include "engine/render/CameraCanvas.h"
#include "engine/render/RenderTexture.h"
#include "engine/render/WorldCanvas.h"
#include "engine/render/frame/Frame.h"
#include "engine/render/frame/PixelShare.h"
#include "engine/scene/Thing.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/RawImage.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/ScreenPicture.h"
#include "engine/ui/Slider.h"
#include "tests/engine/render/RenderTest.h"

namespace Zorvan {
namespace {

class CanvasesTest : public RenderTest {
 protected:
  // Over the upper right quarter of its parent.
  static RawImage* Corner(SceneObject* parent, Color color) {
    SceneObject* corner = CreateUi("corner", parent);
    RectTransform::Of(corner)->SetAnchors({0.5f, 0.5f}, {1, 1});
    // With no size beyond its anchors, the image is exactly the quarter: on a board of 4000 units
    // it reaches from 0 to 2000 each way.
    RectTransform::Of(corner)->SetSizeDelta({});
    RawImage* image = corner->Add<RawImage>();
    image->SetColor(color);
    return image;
  }
  // Turned aside, so that the screen and the board do not agree by chance.
  static WorldCanvas* Board(Vector3 position) {
    WorldCanvas* board = WorldCanvas::Create("board", Place(position), {4000, 4000});
    board->Owner()->Parent()->SetRotation(Quaternion::FromEuler({0, 35, 10}));
    board->Resolution = 0.05f;
    board->TakesTouches = true;
    return board;
  }
  // Takes units of the board, counted from its middle. The eye has to be in its place before the
  // call, since the point is projected at once.
  void TapOn(const WorldCanvas& board, Vector2 point) {
    const Vector3 seen =
        Eye->WorldToScreenPoint(board.Owner()->TransformPoint({point.X, point.Y, 0}));
    TapAt({seen.X, seen.Y});
  }
};

TEST_F(CanvasesTest, ABoardWithoutAnExtentTakesNothingFromTheOthers) {
  // A negative width leaves nothing to paint, so no pixels may be booked for it.
  Corner(WorldCanvas::Create("flat", Place({}), {-10, 100})->Owner(), Red);
  WorldPicture::Current().Draw();
  EXPECT_EQ((*PaintedPixels)->Taken, 0u);
}

TEST_F(CanvasesTest, ACanvasGoesIntoAPhotoOverTheWorldAndBackToTheScreen) {
  Card({}, 20, Blue);
  Canvas* controls = Canvas::Create("controls");
  Corner(controls->Owner(), Red.WithAlpha(0.5f));
  const auto photo = RenderTexture::Create(60, 40);
  Camera* ofWorld = Place({0, 0, -5})->Add<Camera>();
  Camera* ofControls = Place({})->Add<Camera>();
  ofWorld->Target = photo;
  // Sees no layer and clears nothing, so all it adds to the photo is the canvas.
  ofControls->Settings() = {.CullingMask = 0, .Clear = CameraClear::Nothing, .Target = photo};
  // Switched off, so that they draw only when Render is called below.
  for (Camera* camera : {ofWorld, ofControls}) camera->SetEnabled(false);
  const auto isOnScreen = [] {
    const bool shows = ScreenPicture::Current().Take()->GetPixel(75, 75).R > 100;
    // What is seen and what can be touched have to change together, so each look checks both.
    EXPECT_EQ(EventSystem::Current().ObjectAt({75, 75}) != nullptr, shows);
    return shows;
  };

  auto* drawn = controls->Owner()->Add<CameraCanvas>();
  drawn->SetCamera(ofControls);
  EXPECT_FALSE(isOnScreen());
  for (Camera* camera : {ofControls, ofWorld, ofControls}) {
    camera->Render();
    // With an overlay as its first frame, the photo has no world beneath to compare with.
    if (photo->Frames().front()->IsOverlay) continue;
    const auto picture = photo->ReadBack();
    // The middle of the photo is at 30, 20. This pixel is just inside the corner, where half red
    // over blue gives equal parts, and the next two are just left of it and below it.
    EXPECT_TRUE(AreAlike(picture->GetPixel(31, 21), {0.5f, 0, 0.5f}));
    EXPECT_TRUE(AreAlike(picture->GetPixel(28, 21), Blue));
    EXPECT_TRUE(AreAlike(picture->GetPixel(31, 18), Blue));
  }

  drawn->SetCamera(nullptr);
  EXPECT_TRUE(isOnScreen());
  ofWorld->Render();
  // This was under the controls before, so blue shows that they have left the photo.
  EXPECT_TRUE(AreAlike(photo->ReadBack()->GetPixel(45, 30), Blue));
  drawn->SetCamera(ofControls);
  // The camera is still set here, but switching the component off is enough to bring the canvas
  // back.
  drawn->SetEnabled(false);
  EXPECT_TRUE(isOnScreen());
}

TEST_F(CanvasesTest, ASignShowsItsCanvasAsItWasWhenItsCameraWasLastOn) {
  // The quad shows the target of a camera that stands 100 units up, and the canvas is drawn by
  // that camera over its blue ground.
  SceneObject* sign = Thing::FromFile(
                          "object screen scale=8\n  MeshRenderer shape=quad shader=Unlit\n"
                          "object eye at=0,100,0\n"
                          "  Camera clear=color background=#0000ff target=64,32 shownOn=screen\n"
                          "object content\n  CameraCanvas camera=eye resolution=640,320\n",
                          "Sign.thing")
                          ->Instantiate();
  Camera* camera = sign->GetInChildren<Camera>();
  RawImage* image = Corner(sign->FindChild("content"), Red);
  Frames(1);
  // Half of the 640 by 320 that the content is given.
  EXPECT_EQ(image->Rect()->Size(), Vector2(320, 160));
  EXPECT_TRUE(Shows({2, 2, 0}, Red));
  EXPECT_TRUE(Shows({2, -2, 0}, Blue));
  camera->SetEnabled(false);
  // Changes the canvas while its camera is off, so the sign has to stay red until the camera is on
  // again.
  image->SetColor(Green);
  Frames(2);
  EXPECT_TRUE(Shows({2, 2, 0}, Red));
  camera->SetEnabled(true);
  Frames(1);
  EXPECT_TRUE(Shows({2, 2, 0}, Green));
  Destroy(sign);
  Frames(1);
  EXPECT_TRUE(Shows({2, 2, 0}, Black));
}

TEST_F(CanvasesTest, ALoosePartIsMovedOverItsBoardWithoutPaintingItAnew) {
  const auto fill = [](WorldCanvas* board, Color color) {
    board->Owner()->Add<RawImage>()->SetColor(color);
    return board;
  };
  WorldCanvas* board = fill(Board({}), Red);
  SceneObject* part = CreateUi("part", board->Owner());
  part->Add<RawImage>()->SetColor(Green);
  RectTransform* rect = RectTransform::Of(part);
  rect->SetSize({600, 600});
  board->Loosen(*rect);
  EXPECT_TRUE(Shows({}, Green));
  const auto picture = [board] { return board->Properties().GetTexture("_MainTex"); };
  // Kept to compare at the end: the same texture object means that the board was not painted anew.
  const std::shared_ptr<Texture> painted = picture();
  // One of these is farther away than the middle of the board, the other is nearer.
  for (const float aside : {-1500.f, 1500.f}) {
    // The part is 600 wide and so covers 1200 to 1800 on one side, which is still on the board and
    // leaves its middle free.
    rect->SetAnchoredPosition({aside, 0});
    EXPECT_TRUE(Shows(part->Position(), Green)) << aside;
    EXPECT_TRUE(Shows({}, Red));
    // Slightly nearer than the first board, it has to cover the part on either side, though the
    // tilt brings one side closer to the eye.
    WorldCanvas* before = fill(Board({0, 0, -0.1f}), Blue);
    EXPECT_TRUE(Shows(part->Position(), Blue)) << aside;
    before->SetActive(false);
  }
  EXPECT_EQ(picture(), painted);
}

TEST_F(CanvasesTest, AButtonInTheWorldIsPressedWhereItShowsUnlessSomethingIsInTheWay) {
  WorldCanvas* board = Board({-1, 0, 0});
  RawImage* face = Corner(board->Owner(), Red);
  Button* button = face->Owner()->Add<Button>();
  int clicks = 0;
  button->OnClick.AddListener([&] { ++clicks, face->SetColor(Green); });
  // Counts from zero each time and wants exactly one click, so a doubled one fails as well.
  const auto isPressedAt = [&](Vector2 point) {
    clicks = 0;
    TapOn(*board, point);
    Step(1);
    return clicks == 1;
  };
  constexpr Vector2 OnIt{300, 300};
  // Left of the middle, and so on the board but beside the button.
  EXPECT_FALSE(isPressedAt({-300, 300}));
  Press(button->Owner());
  Step(1);
  // The middle of the button's quarter. The press has turned it green, so the board was painted
  // again.
  EXPECT_TRUE(Shows(board->Owner()->TransformPoint({1000, 1000, 0}), Green));
  EXPECT_TRUE(isPressedAt(OnIt));

  // Stands between the eye and the board. As a solid collider it stops the tap, and as a trigger
  // it lets it through.
  auto* wall = Place({0, 0, -3}, {9, 9, 0.1f})->Add<BoxCollider>();
  EXPECT_FALSE(isPressedAt(OnIt)) << "behind a wall";
  wall->IsTrigger = true;
  EXPECT_TRUE(isPressedAt(OnIt));

  WorldCanvas* nearer = Board({-1, 0, -0.2f});
  Corner(nearer->Owner(), Blue);
  EXPECT_FALSE(isPressedAt(OnIt)) << "behind another board";
  // The board is still in front and visible, but no longer catches the tap.
  nearer->TakesTouches = false;
  EXPECT_TRUE(isPressedAt(OnIt));

  SceneObject* dialog = Canvas::Create("dialog")->Owner();
  dialog->Add<RawImage>();
  EXPECT_FALSE(isPressedAt(OnIt)) << "below the screen's own";
  // Has to go first, or it would catch the next tap and hide what the view from behind does.
  Destroy(dialog);
  Eye->Owner()->SetPositionAndRotation({0, 0, 5}, Quaternion::FromEuler({0, 180, 0}));
  EXPECT_FALSE(isPressedAt(OnIt)) << "from behind";
}

TEST_F(CanvasesTest, ASliderInTheWorldFollowsTheFingerAlongTheBoard) {
  const WorldCanvas* board = Board({1, 0, 0});
  SceneObject* track = CreateUi("slider", board->Owner());
  RectTransform::Of(track)->SetSize({4000, 100});
  auto* slider = track->Add<Slider>();
  slider->BuildParts();
  slider->SetRange(0, 20, true);
  Frames(1);
  TapOn(*board, {1000, 0});
  // The track reaches from -2000 to 2000, so 1000 is three quarters of the way, and three quarters
  // of 20 is 15.
  EXPECT_EQ(slider->Value(), 15);
}

}  // namespace
}  // namespace Zorvan
