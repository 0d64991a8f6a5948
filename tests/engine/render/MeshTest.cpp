/*
 * Checks meshes from their data to the triangles of a recorded frame: refusal of broken data,
 * skinning, choice of detail, the limit on one picture and instancing. The puppet, a quad hung on
 * bones, serves where a character is needed. Some tests read drawn pixels, others ask the camera
 * for a frame and count its draws or triangles. A record holds for the moment of the call, so
 * settings are changed between two of them.
 */
#include "engine/render/Instancing.h"
#include "engine/render/RenderSettings.h"
#include "engine/render/SkinnedMeshRenderer.h"
#include "engine/render/frame/Frame.h"
#include "engine/scene/Thing.h"
#include "tests/engine/render/RenderTest.h"

namespace Zorvan {
namespace {

class MeshTest : public RenderTest {
 protected:
  // A card whose right edge follows a second bone, with a blend shape that lifts it.
  static SkinnedMeshRenderer* Puppet(Vector3 position) {
    MeshData data = Mesh::Quad()->Data();
    // The hand rests at x = 0.5, and the third pose takes that off again, so the card keeps its
    // shape until the hand moves.
    data.BindPoses = {Matrix4(), Matrix4(), Matrix4::Translate({-0.5f, 0, 0})};
    for (const Vector3& corner : data.Positions) {
      data.Skin.push_back(corner.X > 0 ? BoneWeights{{0, 2}, {0.5f, 0.5f}} : BoneWeights{});
    }
    data.BlendShapes = {{.Name = "Lift", .PositionOffsets = std::vector(4, Vector3{0, 4, 0})}};
    // From afar just the first of the two triangles is drawn, which is how a triangle count tells
    // the levels apart.
    data.FarSubMeshes = {{0, 3}};
    SceneObject* figure = Place(position);
    auto* puppet = SceneObject::Create("mesh", figure)->Add<SkinnedMeshRenderer>();
    puppet->SetMesh(Mesh::Create(data));
    puppet->SetMaterial(Material::Create("Unlit"));
    puppet->RootBone = SceneObject::Create("hips", figure);
    puppet->Bones = {puppet->RootBone, nullptr, SceneObject::Create("hand", puppet->RootBone)};
    puppet->Bones[2]->SetLocalPosition({0.5f, 0, 0});
    return puppet;
  }
};

TEST_F(MeshTest, FaultyDataIsRefused) {
  const std::function<void(MeshData&)> faults[] = {
      [](MeshData& data) { data.Indices[0] = 4; },
      [](MeshData& data) { data.Uvs.pop_back(); },
      [](MeshData& data) { data.Positions[0].X = NAN; },
      [](MeshData& data) { data.SubMeshes[0].FirstIndex = ~0u; },
      [](MeshData& data) {
        // Six indices from 3 on would end at 9, past the six of the quad.
        data.FarSubMeshes = {{3, 6}};
      },
      [](MeshData& data) { data.Skin.resize(4); },
      [](MeshData& data) { data.BlendShapes.emplace_back(); }};
  for (const auto& fault : faults) {
    MeshData data = Mesh::Quad()->Data();
    fault(data);
    EXPECT_THROW(Mesh::Create(data), std::invalid_argument) << &fault - faults;
  }
}

TEST_F(MeshTest, VerticesFollowBonesAndBlendShapesByTheirWeights) {
  SkinnedMeshRenderer* puppet = Puppet({});
  // The hand moves by 4 m and holds the right edge by half, which puts it at 0.5 + 4 × 0.5 = 2.5.
  puppet->Bones[2]->SetLocalPosition({4.5f, 0, 0});
  EXPECT_TRUE(Shows({2.3f, 0, 0}, White));
  EXPECT_TRUE(Shows({2.7f, 0, 0}, Black));
  EXPECT_NEAR(puppet->PosedBounds().Max().X, 2.5f, 1e-4f);
  // Weights run to 100, so 50 lifts the card by half of the 4 m.
  puppet->SetBlendShapeWeight(puppet->GetMesh()->BlendShapeIndex("Lift"), 50);
  EXPECT_TRUE(Shows({1, 2, 0}, White));
  EXPECT_TRUE(Shows({1, 0, 0}, Black));
  Destroy(puppet->Bones[2]);
  EXPECT_TRUE(Shows({0, 2, 0}, White));
  EXPECT_TRUE(Shows({1, 2, 0}, Black));
}

TEST_F(MeshTest, ACloneHasItsOwnBonesAndOwnMaterials) {
  SkinnedMeshRenderer* puppet = Puppet({-3, 0, 0});
  puppet->FarDistance = 100;
  puppet->OwnMaterial()->SetMainColor(Red);
  // Cloning the figure takes mesh and bones along; were the bones still shared, the twin would
  // stand at x = -3.
  SceneObject* twin = Clone(*puppet->Owner()->Parent());
  twin->SetPosition({3, 0, 0});
  puppet->OwnMaterial()->SetMainColor(Green);
  EXPECT_TRUE(Shows({-3, 0, 0}, Green));
  EXPECT_TRUE(Shows({3, 0, 0}, Red));
}

TEST_F(MeshTest, TheFarthestGoFromAPictureWithTooMuchInIt) {
  MeshData data = Mesh::Quad()->Data();
  // The added indices are 0, so their triangles have no area, yet they count: 800,000 for each
  // mesh shown.
  data.Indices.resize(800'000 * 3);
  data.SubMeshes = {{0, static_cast<std::uint32_t>(data.Indices.size())}};
  const auto mesh = Mesh::Create(data);
  const auto show = [&](float distance) {
    auto* renderer = Place({0, 0, distance})->Add<MeshRenderer>(mesh, Material::Create("Unlit"));
    renderer->FarDistance = 1000;
  };
  for (const float distance : {40.f, 10.f, 30.f, 20.f}) show(distance);
  const std::shared_ptr<Frame> frame = Eye->Record();
  // Put up out of order, the two nearest stay, at z = 10 and 20. The far distance of 1000 rules
  // out that the others were merely too far away.
  ASSERT_EQ(frame->Order.size(), 2u);
  for (const MeshDraw& draw : frame->Draws) EXPECT_LT(draw.Center.Z, 25);
}

TEST_F(MeshTest, OnlyTheNearestCharactersShowTheirFineLevel) {
  Eye->FieldOfView = 60;
  Puppet({0, 0, 10});
  EXPECT_EQ(Eye->Record()->TriangleCount(), 1u);
  for (int i = 0; i < 5; ++i) Puppet({0, 0, i * 0.3f});
  EXPECT_EQ(Eye->Record()->TriangleCount(), 1u + 5 * 2);
  RenderSettings::Current().MostNearCharacters = 2;
  // One from before, two fine puppets with 2 triangles and three coarse ones with 1, which makes
  // 8.
  EXPECT_EQ(Eye->Record()->TriangleCount(), 1u + 2 * 2 + 3);
}

TEST_F(MeshTest, AToonShapeHasAnInkLineOnlyFromNearBy) {
  Screen::Current().Resize(400, 400);
  Eye->Background = White;
  Eye->Owner()->SetPosition({0, 0, -1});
  MeshRenderer* ball = Show(Mesh::Sphere(), {}, 1, White, "Toon");
  const Color ink{0.47f, 0.3f, 0.37f};
  EXPECT_GT(CountOf(ink, 0.08f), 200);
  ball->FarDistance = 0.2f;
  EXPECT_EQ(CountOf(ink, 0.08f), 0);
}

TEST_F(MeshTest, InstancesAreOneDrawForOneFrame) {
  const Matrix4 places[] = {Matrix4::Translate({-3, 0, 0}), Matrix4::Translate({3, 1, 0})};
  DrawInstanced({.Mesh = Mesh::Quad(), .Material = Material::Create("Unlit")}, places);
  // Both places are in one draw, which serves the pictures until the next step.
  EXPECT_EQ(Eye->Record()->Draws.size(), 1u);
  EXPECT_TRUE(Shows({-3, 0, 0}, White));
  EXPECT_TRUE(Shows({3, 1, 0}, White));
  Step();
  EXPECT_EQ(CountOf(White), 0);
}

}  // namespace
}  // namespace Zorvan
