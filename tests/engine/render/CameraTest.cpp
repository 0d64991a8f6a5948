/*
 * Checks what cameras draw and which renderers they see, mostly by putting coloured cards before
 * the fixture's eye and comparing single pixels. A scene is set up, frames are run or a picture is
 * taken, and then the colour at a world point or a pixel is read. Several tests change the scene
 * after a picture was taken or asked for, to tell what is kept from what is drawn anew. The last
 * one needs no scene and draws a model by itself.
 */
#include "engine/core/Layers.h"
#include "engine/render/LODGroup.h"
#include "engine/render/LatePicture.h"
#include "engine/render/RenderImage.h"
#include "engine/render/RenderSettings.h"
#include "engine/render/RenderTexture.h"
#include "engine/render/Still.h"
#include "engine/render/gl/Gpu.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/RawImage.h"
#include "engine/ui/ScreenPicture.h"
#include "tests/engine/render/RenderTest.h"

namespace Zorvan {
namespace {

using CameraTest = RenderTest;

TEST_F(CameraTest, ScreenPointsAndRaysAgreeWithEachOther) {
  // At depth 5 a unit is ten pixels and the middle is at 50, so 2.5 gives 75 and 4 gives 90.
  EXPECT_LT(Vector3::Distance(Eye->WorldToScreenPoint({2.5f, 4, 0}), {75, 90, 5}), 1e-3f);
  Eye->Owner()->SetPositionAndRotation({3000, 2, 1}, Quaternion::FromEuler({20, 130, 0}));
  for (const bool isOrthographic : {false, true}) {
    Eye->IsOrthographic = isOrthographic;
    const Vector3 point = Eye->ScreenToWorldPoint({20, 70, 8});
    // Near 3000 a float moves in steps of about 0.00024, hence a wider tolerance than above.
    EXPECT_LT(Vector3::Distance(Eye->WorldToScreenPoint(point), {20, 70, 8}), 0.02f);
  }
}

TEST_F(CameraTest, NearThingsHideFarOnesAndBacksAndOtherLayersAreNotSeen) {
  Card({0, 0, 1}, 8, Red);
  MeshRenderer* near = Card({2, 2, 0}, 2, Green);
  EXPECT_TRUE(Shows({2, 2, 0}, Green));
  EXPECT_TRUE(Shows({-2, 2, 0}, Red));
  EXPECT_TRUE(Shows({2, -2, 0}, Red));

  // A negative scale turns the winding of the triangles round, which must not be taken for a back.
  near->Owner()->SetLocalScale({-2, 2, 2});
  EXPECT_TRUE(Shows({2, 2, 0}, Green)) << "a mirrored thing keeps its front";
  // Now the back faces the eye and is left out, so the red card shows through.
  near->Owner()->SetEulerAngles({0, 180, 0});
  EXPECT_TRUE(Shows({2, 2, 0}, Red));
  near->OwnMaterial()->EnableKeyword(Material::DoubleSided);
  EXPECT_TRUE(Shows({2, 2, 0}, Green));
  // The card stays double-sided, so only the mask can be what hides it.
  near->Owner()->Layer = 9;
  Eye->CullingMask = ~Layers::MaskOf(9);
  EXPECT_TRUE(Shows({2, 2, 0}, Red));
}

TEST_F(CameraTest, AFloorThatReachesBehindTheEyeIsDrawn) {
  Show(Mesh::Plane(), {0, -1, 0}, 100, Green);
  // The eye is at z = -5, so this point is 1.1 ahead and 1 below, just inside the lower edge. The
  // floor's near corners are behind the eye.
  EXPECT_TRUE(Shows({0, -1, -3.9f}, Green));
}

TEST_F(CameraTest, RenderersLearnThatTheyAreSeenWithoutAPicture) {
  const int drawn = Gpu::FramesDrawn();
  // Sees the card only at its last place, z = 60, when the main eye is off.
  Place({0, 0, 50})->Add<Camera>()->Target = RenderTexture::Create(8, 8);
  MeshRenderer* card = Card({}, 1, Red);
  std::vector<bool> notices;
  card->OnVisibleChanged().Subscribe([&](bool isSeen) { notices.push_back(isSeen); });
  Frames(2);
  card->Owner()->SetPosition({20, 0, 0});
  Frames(2);
  card->Owner()->SetPosition({0, 0, 60});
  Eye->SetEnabled(false);
  Frames(2);
  // The other camera is still on, but one with a target is not the main one.
  EXPECT_EQ(Camera::Main(), nullptr);
  // The last notice has to come at once, for no frame follows.
  card->SetEnabled(false);
  EXPECT_EQ(notices, (std::vector{true, false, true, false}));
  EXPECT_EQ(Gpu::FramesDrawn(), drawn);
}

TEST_F(CameraTest, LevelsOfDetailFollowTheSizeInThePicture) {
  MeshRenderer *fine = Card({}, 4, Red), *coarse = Card({}, 4, Green);
  // The eye sees 10 units of height at distance 5, so the card of 4 fills 0.4 of it and the fine
  // one shows. At 10 it is 0.2, which leaves the coarse one, and at 25 it is 0.08, below both
  // limits.
  Place({})->Add<LODGroup>()->SetLODs({{0.3f, {fine}}, {0.1f, {coarse}}});
  for (const auto& [distance, color] : {std::pair{5.f, Red}, {10.f, Green}, {25.f, Black}}) {
    Eye->Owner()->SetPosition({0, 0, -distance});
    EXPECT_TRUE(Shows({}, color)) << distance;
  }
}

TEST_F(CameraTest, ATargetKeepsWhatItsCameraSawLast) {
  const auto target = Eye->Target = RenderTexture::Create(20, 10);
  MeshRenderer* card = Card({0, 2.5f, 0}, 4, Red);
  Step();
  Eye->SetEnabled(false);
  card->OwnMaterial()->SetMainColor(Green);
  Destroy(card->Owner());
  Step();
  const auto picture = target->ReadBack();
  // One pixel is one unit here, so the card covers rows 5.5 to 9.5, counted from below. Row 7 is
  // in it and row 2 is not.
  EXPECT_EQ(picture->GetPixel(10, 7), Red.To32());
  EXPECT_EQ(picture->GetPixel(10, 2), Black.To32());
}

TEST_F(CameraTest, APictureThatIsDrawnLaterShowsWhatWasThere) {
  const auto target = Eye->Target = RenderTexture::Create(20, 20);
  const auto paint = std::make_shared<Texture>(2, 2, Red.To32());
  Card({}, 10, White)->OwnMaterial()->SetTexture("_MainTex", paint);
  Step();
  const Task<std::shared_ptr<Texture>> later = ReadLater(target);
  Eye->SetEnabled(false);
  // Changes the paint after the picture was asked for. The result has to show the red from before.
  paint->ChangePixels([](Color32) { return Blue.To32(); });
  Until([&] { return !later.IsPending(); }, "the picture");
  EXPECT_EQ(later.Result()->GetPixel(10, 10), Red.To32());
}

TEST_F(CameraTest, ATargetShowsOnMeshesAndCanvasesAndEvenInItself) {
  Camera* other = Place({100, 0, -1})->Add<Camera>();
  other->Target = RenderTexture::Create(16, 16);
  MeshRenderer* model = Card({100, 0, 0}, 5, Blue);
  Card({}, 4, White)->OwnMaterial()->SetRenderTexture("_MainTex", other->Target);
  // Lies in front of the model and shows the very target that its camera is drawing into.
  Card({100.5f, 0.5f, -0.1f}, 0.2f, White)
      ->OwnMaterial()
      ->SetRenderTexture("_MainTex", other->Target);
  SceneObject* corner = CreateUi("corner", Canvas::Create("canvas")->Owner());
  RectTransform::Of(corner)->Pin({0, 0}, {}, {200, 200});
  corner->Add<RenderImage>()->SetTarget(other->Target);
  // The second colour proves that the target is drawn afresh and not kept from the first turn.
  for (const Color color : {Blue, Green}) {
    model->OwnMaterial()->SetMainColor(color);
    Step();
    EXPECT_TRUE(Shows({}, color));
    EXPECT_TRUE(AreAlike(ScreenPicture::Current().Take()->GetPixel(6, 6), color));
  }
}

TEST_F(CameraTest, AHigherCameraThatClearsNothingDrawsOverALowerOne) {
  Card({}, 8, Red);
  Camera* over = Place({100, 0, -5})->Add<Camera>();
  // The higher depth puts it after the eye, and without clearing, the red stays wherever the green
  // card is not.
  over->Settings() = {.Depth = 1, .Clear = CameraClear::Nothing};
  Card({100, 0, 3}, 2, Green);
  EXPECT_TRUE(Shows({}, Green));
  EXPECT_TRUE(Shows({3, 0, 0}, Red));
}

TEST_F(CameraTest, TheCanvasesLieOverTheWorldAtAnyRenderScale) {
  Card({}, 20, Red);
  SceneObject* veil = CreateUi("veil", Canvas::Create("canvas")->Owner());
  RectTransform::Of(veil)->Pin({0, 0}, {}, {800, 800});
  veil->Add<RawImage>()->SetColor(Blue.WithAlpha(0.5f));
  RenderSettings::Current().RenderScale = 0.5f;
  ScreenPicture& screen = ScreenPicture::Current();
  // Half of the screen's 100 pixels. The canvases keep the full size, so pixel 90 below still
  // exists.
  EXPECT_EQ(WorldPicture::Current().Draw()->Width(), 50);
  EXPECT_TRUE(AreAlike(screen.Take()->GetPixel(10, 10), {0.5f, 0, 0.5f}));
  EXPECT_TRUE(AreAlike(screen.Take()->GetPixel(90, 90), Red));

  RectTransform::Of(veil)->Stretch();
  Eye->SetEnabled(false);
  // Nothing is behind the half-transparent veil now, yet the screen's picture has to be opaque.
  EXPECT_EQ(screen.Take()->GetPixel(90, 90).A, 255);
  EXPECT_FALSE(screen.ShowsWorld());
}

// A window that is put away takes no pictures, but goes on asking.
TEST_F(CameraTest, WhetherTheWorldShowsIsKnownWhenWhatLayOverItIsGone) {
  SceneObject* veil = CreateUi("veil", Canvas::Create("canvas")->Owner());
  RectTransform::Of(veil)->Stretch();
  veil->Add<RawImage>()->SetColor(Blue.WithAlpha(0.5f));
  ScreenPicture& screen = ScreenPicture::Current();
  screen.Take();
  Destroy(veil);
  // No picture is taken after the veil is gone, so these frames alone have to bring the answer up
  // to date.
  Frames(2);
  EXPECT_TRUE(screen.ShowsWorld());
}

TEST_F(CameraTest, AWindowAcrossSeveralDisplaysShowsTheWorld) {
  Card({}, 8, Red);
  Screen::Current().Resize(9000, 30);
  // This is the middle of a picture of 4500 by 15, half the window each way. In one of 9000 by 30
  // the card would be far from here.
  EXPECT_TRUE(AreAlike(WorldPicture::Current().Draw()->GetPixel(2250, 7), Red));
}

TEST(StillTest, AModelIsFramedOnATransparentGroundWithoutAFringe) {
  Still still;
  const auto white = Material::Create("Unlit");
  // Away from the origin, so the shot has to follow the bounds to have the sphere in its middle.
  still.Add(Mesh::Sphere()->Data(), {white})->SetPosition({7, 3, 2});
  const auto picture =
      still.Take(Shot{.Width = 32, .Height = 32}.Frame(still.WorldBounds(), {0, 0, 1}));
  EXPECT_EQ(picture->GetPixel(0, 0).A, 0);
  EXPECT_EQ(picture->GetPixel(16, 16).A, 255);
  int soft = 0;
  for (const Color32 pixel : picture->Pixels()) {
    soft += pixel.A > 0 && pixel.A < 255;
    // Pixels on the rim are partly transparent but must be as white as the rest. A darker one
    // would show as a fringe.
    if (pixel.A > 0) EXPECT_GT(pixel.R, 250);
  }
  EXPECT_GT(soft, 20);
}

}  // namespace
}  // namespace Zorvan
