/*
 * Tests how areas turn a point into an overlap ratio, how a calculator merges the areas around it,
 * and how signs and gizmos look. Areas are asked directly first, without tags or physics steps.
 * The calculator tests then add the tag and let frames pass, because results are refreshed only at
 * intervals.
 */
#include "app/world/effects/overlap/OverlapAreaMesh.h"
#include "app/world/effects/overlap/OverlapCalculator.h"
#include "app/world/effects/overlap/TrafficSign.h"
#include "engine/physics/CollisionMesh.h"
#include "engine/physics/SphereCollider.h"
#include "tests/app/world/effects/EffectsTest.h"
#include "tests/support/Soon.h"

namespace Zorvan {
namespace {

// The text ends at the equals sign so that each test can append its own fade distances.
constexpr const char* BoxThing =
    "root tag=OverlapArea\nBoxCollider size=4,2,4 trigger=true\n"
    "OverlapArea areaCollider=. fadeDistanceFromEdge=";
constexpr const char* Ball =
    "SphereCollider radius=2\nOverlapAreaSphere areaCollider=. fadeDistanceFromEdge=0.5";

TEST_F(EffectsTest, AreasTellHowDeepAPointLiesInThem) {
  const std::string box = BoxThing, ball = Ball;
  // The box reaches 2, 1 and 2 from its centre. At 1.5,0.9,0 the x side gives 0.5 / 1 and the y
  // side 0.1 / 0.5, and the smaller, 0.2, counts. The ball's fade is a share of its radius: 0.5 *
  // 2 = 1, so a point 0.75 inside the surface gives 0.75, or 0.25 when flipped. Flipping does not
  // make the outside count, and the masked half includes the centre plane.
  const std::tuple<std::string, Vector3, float> cases[] = {
      {box + "1,0.5,1", {1.5f, 0, 0}, 0.5f},
      {box + "1,0.5,1", {}, 1},
      {box + "1,0.5,1", {1.5f, 0.9f, 0}, 0.2f},
      {box + "0", {2, 0, 0}, 1},
      {box + "0", {2.1f, 0, 0}, 0},
      {ball, {0, 0, 1.25f}, 0.75f},
      {ball + " flipInsideOut=true", {0, 0, 1.25f}, 0.25f},
      {ball + " flipInsideOut=true", {0, 0, 3}, 0},
      {ball + " maskSection=HemiTop", {}, 0},
      {ball + " maskSection=HemiTop", {0, -0.1f, 0}, 1}};
  for (const auto& [text, point, ratio] : cases) {
    EXPECT_NEAR(Make<OverlapAreaBase>(text)->CalcOverlapRatio(point).Ratio, ratio, 1e-5f) << text;
  }
}

TEST_F(EffectsTest, AMeshAreaIsFullInsideAndFadesOutside) {
  auto* area = Make<OverlapAreaMesh>(
      "root scale=4\nMeshCollider\nOverlapAreaMesh meshCollider=. fadeDistance=2");
  const MeshData& cube = Mesh::Cube()->Data();
  area->Get<MeshCollider>()->SharedMesh =
      std::make_shared<CollisionMesh>(cube.Positions, cube.Indices);
  EXPECT_EQ(area->CalcOverlapRatio({0.3f, 0, 0}).Ratio, 1);
  const OverlapInfo below = area->CalcOverlapRatio({0, -2.5f, 0});
  // The scaled cube reaches down to -2, so the point is 0.5 outside. With a fade of 2 that leaves
  // 1 - 0.5 / 2 = 0.75.
  EXPECT_NEAR(below.Ratio, 0.75f, 1e-3f);
  EXPECT_LT(below.OverlapDir.Y, -0.99f);

  // Asking the area directly needed no tag, but the calculator picks areas by it.
  area->Owner()->Tag = OverlapAreaBase::TagName;
  area->Get<MeshCollider>()->IsTrigger = true;
  auto* calculator = Make<OverlapCalculator>("OverlapCalculator");
  calculator->CalcCurrentOverlap();
  EXPECT_EQ(calculator->CurrentInfo().Ratio, 1) << "far from its surface";
}

TEST_F(EffectsTest, ACalculatorMergesTheTaggedAreasAroundItNowAndThen) {
  Make<OverlapAreaBase>(std::string(BoxThing) + "1,0.5,1", {1.7f, 0, 0});
  Make<OverlapAreaBase>(std::string(BoxThing) + "1,0.5,1", {0, 0, 1.2f});
  // This ball has no tag. It would give 1 at the origin, so any share it had in the result would
  // show.
  Make<OverlapAreaBase>(Ball);
  auto* calculator = Make<OverlapCalculator>("OverlapCalculator");
  const auto* idle = Make<OverlapCalculator>("OverlapCalculator framesPerUpdate=0");
  Step(0.22);
  // The first box holds the origin 0.3 deep and the second 0.8 deep; the greater ratio wins. The
  // direction is the plain mean of the unit x and z directions.
  EXPECT_NEAR(calculator->CurrentInfo().Ratio, 0.8f, 1e-5f);
  EXPECT_LT(Vector3::Distance(calculator->CurrentInfo().OverlapDir, {0.5f, 0, 0.5f}), 1e-5f);
  EXPECT_EQ(idle->CurrentInfo().Ratio, 0);
  calculator->Owner()->SetPosition({50, 0, 0});
  Step(0.22);
  // Leaving every area must reset the last result, not keep it.
  EXPECT_EQ(calculator->CurrentInfo().Ratio, 0);
}

TEST_F(EffectsTest, ATrafficSignChangesOnlyForThePlayer) {
  auto* sign = Make<TrafficSign>(R"(root scale=2
MeshRenderer shape=quad shader=Unlit color=#ff0000
BoxCollider trigger=true
TrafficSign renderer=. colorDefault=#ff0000 colorClosely=#00ff00 hueShiftClosely=0.3333
)");
  // A collider without the player's tag touches the sign first and must change nothing.
  Place({})->Add<SphereCollider>();
  Step(0.6);
  const MaterialProperties& properties = sign->Get<Renderer>()->Properties();
  EXPECT_EQ(properties.GetVector("_Tilling"), (Vector4{6, 1, 0, 0}));
  EXPECT_TRUE(Shows({}, Red));
  SceneObject* player = Place({})->Add<SphereCollider>()->Owner();
  player->Tag = "Player";
  Step(0.6);
  // The near colour is green, and a hue shift of a third turns it into blue.
  EXPECT_TRUE(Shows({}, Blue));
  EXPECT_EQ(properties.GetFloat("_ScrollSpeed"), 0);
  player->SetPosition({9, 0, 0});
  EXPECT_SOON(*this, Shows({}, Red));
  player->SetPosition({});
  Step(0.6);
  // A player who vanishes while inside must count as having left.
  Destroy(player);
  EXPECT_SOON(*this, Shows({}, Red));
}

TEST_F(EffectsTest, AreasShowOnlyAsGizmos) {
  Screen::Current().Resize(960, 960);
  Eye->Background = Blue;
  Make<OverlapAreaBase>(std::string(BoxThing) + "1,0.5,1", {0, 2, 2});
  const auto* ball = Make<OverlapAreaBase>(
      std::string(Ball) + " flipInsideOut=true maskSection=HemiBottom maskSectionColor=#00ff0080",
      {-2, -2, 0});
  Make<OverlapCalculator>("OverlapCalculator", {3, -2, 0});
  EXPECT_EQ(CountOf(Blue), 960 * 960);
  Gizmos::SetShown(true);
  // The box's outline is yellow, and the inner box where the ratio becomes full is red, at 3 - 0.5
  // = 2.5 and 0 + 1 = 1. On the flipped ball the colours change places: 1.414 is radius 2 at 45
  // degrees, 0.707 is radius 1. The half-transparent green mask over blue gives 0,0.5,0.5, and the
  // calculator has a black ring of radius 1.
  const std::pair<Vector3, Color> cases[] = {{{0, 3, 0}, Gizmos::Yellow},
                                             {{0, 2.5f, 1}, Red},
                                             {{0, 2, 0}, Blue},
                                             {{-2 + 1.414f, -2 + 1.414f, 0}, Red},
                                             {{-2 + 0.707f, -2 + 0.707f, 0}, Gizmos::Yellow},
                                             {{-0.5f, -2.7f, -2}, {0, 0.5f, 0.5f}},
                                             {{3.707f, -1.293f, 0}, Black}};
  for (const auto& [point, color] : cases) EXPECT_TRUE(Shows(point, color)) << point.X;
  Destroy(ball->Owner());
  EXPECT_TRUE(Shows({-0.5f, -2.7f, -2}, Blue));
}

}  // namespace
}  // namespace Zorvan
