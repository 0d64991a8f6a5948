/*
 * Checks what draws besides plain meshes: mirrors, texts, canvases, sprites and particles. Many
 * objects are built from text by Make, so the reading of their words is tested along with the
 * drawing, and the last test feeds it words that mean nothing. Particle tests move time on with
 * Step before they count or look; other tests read pixels whose colour follows from where things
 * stand.
 */
#include "engine/core/Layers.h"
#include "engine/graphics/Sprite.h"
#include "engine/render/ParticleSystem.h"
#include "engine/render/PlanarMirror.h"
#include "engine/render/RenderTexture.h"
#include "engine/render/SpriteRenderer.h"
#include "engine/render/WorldCanvas.h"
#include "engine/render/WorldText.h"
#include "engine/render/frame/Frame.h"
#include "engine/scene/Thing.h"
#include "engine/ui/RawImage.h"
#include "tests/engine/render/RenderTest.h"

namespace Zorvan {
namespace {

class RenderersTest : public RenderTest {
 protected:
  static SceneObject* Make(const std::string& text) {
    return Thing::FromFile(text, "Test.thing")->Instantiate();
  }
};

TEST_F(RenderersTest, AMirrorShowsWhatIsBeforeItAndNothingBehindIt) {
  SceneObject* glass = Make("PlanarMirror size=6,6 tint=#ffffff");
  // Turned to face the camera, the glass covers x from -2 to 4. The red cube is behind the camera
  // at z = -7; its image at z = 7 is seen through the glass at x = 4 × 5 / 12 = 1.67.
  glass->SetPositionAndRotation({1, 0, 0}, Quaternion::FromEuler({0, 180, 0}));
  Show(Mesh::Cube(), {4, 2, -7}, 1, Red);
  Show(Mesh::Cube(), {0, 0, 2}, 2, Green);
  Make("PlanarMirror size=2,2")->SetPosition({-3, 0, -9});
  EXPECT_TRUE(Shows({4, 2, 7}, Red));
  EXPECT_TRUE(Shows({4, -2, 7}, Black));
  EXPECT_EQ(CountOf(Green), 0);
  glass->SetActive(false);
  EXPECT_TRUE(Shows({}, Green));
}

TEST_F(RenderersTest, WhatOnlyMirrorsShowIsSeenInThem) {
  SceneObject* cube = Show(Mesh::Cube(), {4, 2, -7}, 1, Red)->Owner();
  cube->Layer = Layers::NameToLayer("OnlyInMirrors");
  // The camera itself leaves the layer out, so red in the glass must come from the mirror's own
  // view.
  Eye->CullingMask &= ~Layers::MaskOf(cube->Layer);
  EXPECT_EQ(CountOf(Red), 0);
  Make("PlanarMirror size=6,6 tint=#ffffff")
      ->SetPositionAndRotation({1, 0, 0}, Quaternion::FromEuler({0, 180, 0}));
  EXPECT_TRUE(Shows({4, 2, 7}, Red));
}

TEST_F(RenderersTest, ATextShowsInItsColoursAndTakesNoTags) {
  auto* label = Make("WorldText text=■ fontSize=4 color=#ff0000")->Get<WorldText>();
  EXPECT_TRUE(Shows({}, Red));
  EXPECT_GT(ChangedBy([&] { label->OwnMaterial()->SetColor("_GlowColor", Blue); }), 100);
  const float width = label->Size().X;
  EXPECT_GT(ChangedBy([&] { label->SetText("<b>■</b>"); }), 100);
  // The tags are shown as letters, 8 characters instead of 1, so the text becomes much wider.
  EXPECT_GT(label->Size().X, 3 * width);
}

TEST_F(RenderersTest, ACanvasInTheWorldIsPaintedAnewWhenItChanges) {
  WorldCanvas* board = WorldCanvas::Create("board", Place({1, 0, 0}), {4000, 4000});
  board->Resolution = 0.02f;
  SceneObject* corner = CreateUi("corner", board->Owner());
  // Fills the upper right quarter: with 1000 units to the metre the board reaches from x = -1 to
  // 3, this piece from 1 to 3.
  RectTransform::Of(corner)->Pin({1, 1}, {}, {2000, 2000});
  RawImage* image = corner->Add<RawImage>();
  for (const Color color : {Red, Green}) {
    image->SetColor(color);
    EXPECT_TRUE(Shows({2, 1, 0}, color));
    EXPECT_TRUE(Shows({0, 1, 0}, Black));
  }
  // x = 2 lies 1 m right of the board's middle, hence 1000 units; 4 is past its edge at 3, so no
  // point comes back.
  EXPECT_NEAR(board->PointOf({{2, 1, -5}, Vector3::Forward()})->X, 1000, 1);
  EXPECT_FALSE(board->PointOf({{4, 1, -5}, Vector3::Forward()}));
}

TEST_F(RenderersTest, NewCanvasesShowOneAfterTheOtherInAWindow) {
  for (const float x : {-1.f, 1.f}) {
    WorldCanvas* board = WorldCanvas::Create("board", Place({x, 0, 0}), {900, 900});
    SceneObject* inside = CreateUi("inside", board->Owner());
    RectTransform::Of(inside)->SetSize({900, 900});
    inside->Add<RawImage>();
  }
  const auto shown = [] {
    return WorldPicture::Current().Record()->Frames().front()->Draws.size();
  };
  // Order matters: the first record takes in one of the two boards, the next one both.
  EXPECT_EQ(shown(), 1u);
  EXPECT_EQ(shown(), 2u);
}

TEST_F(RenderersTest, ASpriteShowsItsPartOfTheTextureAtItsPivot) {
  const auto texture = std::make_shared<Texture>(400, 200, Red.To32());
  texture->SetPixels(200, 0, 200, 200, std::vector(200 * 200, Green.To32()));
  // A pivot of zero puts the lower left corner at the origin, so the sprite runs right and up from
  // there. Red would mean that the other half of the texture leaked in.
  Place({})->Add<SpriteRenderer>()->SetSprite(
      std::make_shared<Sprite>(texture, Rect{200, 0, 200, 200}, Vector2()));
  EXPECT_TRUE(Shows({1.5f, 1.5f, 0}, Green));
  EXPECT_TRUE(Shows({-0.5f, 0.5f, 0}, Black));
}

TEST_F(RenderersTest, ABurstPlaysUntilItsLastParticleIsGone) {
  auto* confetti =
      Make(
          "ParticleSystem loop=false playOnStart=false duration=0.1 emissionRate=0 bursts=40 "
          "startLifetime=1 startSpeed=2 startSize=1 coneAngle=0 picture=disc startColor=#00ff00")
          ->Get<ParticleSystem>();
  Step(0.5);
  EXPECT_FALSE(confetti->IsPlaying());
  confetti->Play();
  Step(0.5);
  confetti->Pause();
  Step(5);
  EXPECT_EQ(confetti->ParticleCount(), 40);
  // At speed 2 for 0.5 s the particles are 1 m up; the 5 s of the pause neither move nor age them.
  EXPECT_TRUE(Shows({0, 1, 0}, Green));
  confetti->Play();
  // 0.5 + 0.4 = 0.9 s is short of the lifetime of 1 s, so it still plays though its run of 0.1 s
  // is long over; 0.2 s more ends it.
  Step(0.4);
  EXPECT_TRUE(confetti->IsPlaying());
  Step(0.2);
  EXPECT_FALSE(confetti->IsPlaying());
  EXPECT_EQ(CountOf(Green), 0);
}

TEST_F(RenderersTest, ParticlesComeAtTheirRateAtAnyFrameRateAndWithTheirParent) {
  SceneObject* root = Make(
      "ParticleSystem emissionRate=20 startLifetime=100 duration=0.7\n"
      "object child\n  ParticleSystem emissionRate=1000 maxParticles=30");
  const std::vector<ParticleSystem*> systems = root->AllInChildren<ParticleSystem>();
  Step(2);
  // 20 a second for 2 s, across nearly three rounds of 0.7 s: where one round meets the next,
  // particles must be neither lost nor added.
  EXPECT_NEAR(systems[0]->ParticleCount(), 40, 1);
  systems[0]->Simulate(3);
  EXPECT_NEAR(systems[0]->ParticleCount(), 100, 1);
  EXPECT_EQ(systems[1]->ParticleCount(), 30);
  systems[0]->Stop();
  // Stopping the parent stops the child too, while particles already out live on.
  Step(2.1);
  EXPECT_FALSE(systems[1]->IsPlaying());
  EXPECT_NEAR(systems[0]->ParticleCount(), 100, 1);
}

TEST_F(RenderersTest, ASparkOrAPetalRightBeforeTheCameraHidesNothing) {
  for (const std::string picture : {"glow", "petal"}) {
    SceneObject* drifting = Make(
        "ParticleSystem emissionRate=0 bursts=1 radius=0 startLifetime=100 startSpeed=0 "
        "startSize=0.2 picture=" +
        picture);
    Step(0.1);
    for (const auto& [z, isSeen] : {std::pair{-3.f, true}, {-4.6f, false}}) {
      drifting->SetPosition({0, 0, z});
      // Were it drawn at 0.4 m from the camera, a particle of 0.2 m would be 25 of the 100 pixels
      // wide.
      EXPECT_EQ(CountOf(Black) < 100 * 100, isSeen) << picture << z;
    }
  }
}

TEST_F(RenderersTest, AWordThatMeansNothingIsReported) {
  for (const char* text : {"Environment mood=noon", "Light type=laser", "Camera target=0,5",
                           "MeshRenderer shape=cube\n  material shader=Velvet",
                           "MeshRenderer shape=cube\n  material _Color=reddish"}) {
    SCOPED_TRACE(text);
    Make(text);
    // A bad word does not throw out of Make; it is reported, once for each text.
    ExpectFailures(1);
  }
}

}  // namespace
}  // namespace Zorvan
