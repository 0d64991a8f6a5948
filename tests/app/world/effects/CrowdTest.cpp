/*
 * Checks the crowd's layout arithmetic on its own, then the crowd and billboard components built
 * from text. The first test needs no scene, since equal seeds must give equal bodies. The drawing
 * test steps frames before it records one and samples the picture.
 */
#include "app/world/effects/crowd/BillboardCapture.h"
#include "app/world/effects/crowd/CrowdRenderer.h"
#include "engine/render/frame/Frame.h"
#include "tests/app/world/effects/EffectsTest.h"

namespace Zorvan {
namespace {

TEST(CrowdTest, BodiesStandInBlocksAndSeedsGiveFixedValues) {
  const Crowd crowd = Crowd::Default();
  EXPECT_EQ(crowd.WholeStandCount(), 80);
  const auto [block, stand] = crowd.GetCoordinatesFromIndex(47);
  EXPECT_EQ(block, (IntPair{0, 1}));
  EXPECT_EQ(stand, (IntPair{2, 1}));
  EXPECT_FLOAT_EQ(crowd.GetPositionOnPlane({1, 0}, {0, 0}).X, 1.05f);
  EXPECT_FLOAT_EQ(crowd.GetBlock({1, 1}).Center.Y, 2.7f);
  // Worked out apart from this code.
  EXPECT_NEAR(crowd.GetBodyScaleBias(123), 0.975841f, 1e-5f);
  EXPECT_NEAR(crowd.GetBodyRadianOffset(124), 4.988023f, 1e-5f);
  // The parent lifts the body by 2, so the expected height of 2.5 shows that the matrix is applied
  // on top of the body's own offset.
  const Vector3 place =
      crowd.GetBodyMatrix({0.05f, 0.1f}, Matrix4::Translate({0, 2, 0}), 0, 1, 125).Position();
  EXPECT_LT(Vector3::Distance(place, {0.040901f, 2.5f, 0.079583f}), 1e-5f);
}

TEST_F(EffectsTest, ACrowdIsOneDrawForEachBlockThatIsNotIgnoredAndItsBodiesMove) {
  auto* crowd = Make<CrowdRenderer>(R"(CrowdRenderer ignoreBlockList=1,0
  crowd standInBlock=2,1 standPitch=1,1 blockCount=3,1 blockMargine=1,1 unitScale=0.6,2,0.1 standPosRange=0
object body at=0,-3,0
  MeshRenderer shape=cube shader=Crowd
)",
                                    {-4, 0, 0});
  Step();
  crowd->Owner()->SetPosition({0, 50, 0});
  Step();
  const auto frame = Eye->Record();
  ASSERT_EQ(frame->Draws.size(), 2u);
  // Blocks hold two stands, so the second body of the third block is number 2 * 2 + 1 = 5, and its
  // seed is 2 * 5 + 123 = 133.
  EXPECT_EQ(frame->Draws[1].Instances->at(1).Height, crowd->Layout.GetBodyScaleBias(2 * 5 + 123));
  // Blocks start every 2 + 1 = 3 units from x = -4 and the first stand is half a pitch in, which
  // gives -3.5 and -2.5, then 2.5 and 3.5. The owner's move to y = 50 came after the first step
  // and must not carry the bodies along.
  for (const float x : {-3.5f, -2.5f, 2.5f, 3.5f}) EXPECT_GT(Seen({x, 1.2f, 0.5f}).R, 0.5f) << x;
  EXPECT_TRUE(Shows({-0.5f, 1, 0.5f}, Black));
  EXPECT_GT(ChangedBy([&] { Step(0.3); }), 10);
}

TEST_F(EffectsTest, BillboardsShareTheirAtlas) {
  const auto* capture =
      Make<BillboardCapture>("BillboardCapture sliceCount=18 outputSize=1024,512");
  // A quarter of each side: 1024 / 4 = 256 and 512 / 4 = 128. The two scales below are inverses.
  EXPECT_EQ(capture->FrameUnitSize(), (IntPair{256, 128}));
  EXPECT_EQ(capture->CaptureTexCoordScale(), (Vector2{0.25f, 0.25f}));
  EXPECT_EQ(capture->OutputTexCoordScale(), (Vector2{4, 4}));
}

}  // namespace
}  // namespace Zorvan
