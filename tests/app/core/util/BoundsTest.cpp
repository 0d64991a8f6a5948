#include "app/core/util/Bounds.h"

#include "app/core/authoring/CushionTransformer.h"
#include "app/core/authoring/LODUtility.h"
#include "app/core/unused/TimelineUtil.h"
#include "engine/physics/CapsuleCollider.h"
#include "engine/render/LODGroup.h"
#include "engine/render/MeshRenderer.h"
#include "tests/support/AppTest.h"

namespace Zorvan {
namespace {

class BoundsTest : public AppTest {
 protected:
  Renderer* Draw(SceneObject* object, Vector3 size) {
    MeshData box = Mesh::Cube()->Data();
    for (Vector3& corner : box.Positions) corner = Vector3::Scale(corner, size);
    return object->Add<MeshRenderer>(Mesh::Create(box), Material::Create("Scenery"));
  }
  static void ExpectNear(Vector3 a, Vector3 b) {
    EXPECT_LT(Vector3::Distance(a, b), 1e-4f) << a.X << ' ' << a.Y << ' ' << a.Z;
  }

  SceneObject* Root = SceneObject::Create("root");
};

TEST_F(BoundsTest, GoesRoundTheCorners) {
  const std::array<Vector3, 8> corners{{{0, 0, 0}, {1, 0, 0}, {1, 0, 1}, {0, 0, 1},
                                        {1, 1, 1}, {1, 1, 0}, {0, 1, 0}, {0, 1, 1}}};
  EXPECT_EQ(BoundsExtension::GetVertices(Bounds::FromMinMax({}, Vector3::One())), corners);
}

TEST_F(BoundsTest, ReachesAroundAllThatIsDrawn) {
  EXPECT_EQ(BoundsUtils::CalculateBounds(*Root), Bounds());
  EXPECT_EQ(VectorUtils::GetMinMax({}), std::pair(Vector3(), Vector3()));

  SceneObject* turned = SceneObject::Create("turned", Root);
  turned->SetPosition({5, 0, 0});
  turned->SetRotation(Quaternion::FromEuler({0, 90, 0}));
  Draw(turned, {2, 2, 4});
  SceneObject* hidden = SceneObject::Create("hidden", Root);
  hidden->SetPosition({0, 100, 0});
  Draw(hidden, {1, 1, 1});
  Draw(SceneObject::Create("plain", Root), {2, 2, 2});
  hidden->SetActive(false);

  const Bounds all = BoundsUtils::CalculateBounds(*Root);
  ExpectNear(all.Min(), {-1, -1, -1});
  ExpectNear(all.Max(), {7, 1, 1});
}

TEST_F(BoundsTest, CarriesABoxToAnotherObject) {
  SceneObject* far = SceneObject::Create("far", Root);
  far->SetPosition({1000, 0, 0});
  const Bounds box{{1, 2, 3}, {0.1f, 0.2f, 0.3f}};
  EXPECT_EQ(BoundsExtension::TransformBounds(box, *far, *Root),
            (Bounds{{1001, 2, 3}, box.Extents}));

  far->SetLocalScale({2, 2, 2});
  far->SetRotation(Quaternion::FromEuler({0, 90, 0}));
  SceneObject* hand = SceneObject::Create("hand", far);
  const Bounds there = BoundsExtension::TransformBounds(box, *Root, *hand);
  ExpectNear(BoundsExtension::TransformBounds(there, *hand, *Root).Extents, box.Extents);
  ExpectNear(there.Extents, {-0.15f, 0.1f, 0.05f});
}

TEST_F(BoundsTest, StandsACapsuleOnItsOrigin) {
  auto* capsule = Root->Add<CapsuleCollider>();
  BoundsUtils::SetCapsuleSize({{7, 7, 7}, {0.5f, 1, 1.5f}}, *capsule);
  EXPECT_EQ(capsule->Center, (Vector3{0, 1, 0}));
  EXPECT_EQ(capsule->Radius, 1);
  EXPECT_EQ(capsule->Height, 2);
}

TEST_F(BoundsTest, AnObjectGetsOneLevelOfDetailGroup) {
  LODUtility::AddSingleLODGroup(*Root, 0.1f);
  EXPECT_EQ(Root->Get<LODGroup>(), nullptr) << "there is nothing to hide";

  SceneObject* avatar = SceneObject::Create("avatar", Root);
  Renderer* body = Draw(avatar, {0.5f, 1.2f, 0.4f});
  LODUtility::AddSingleLODGroup(*avatar, 0.08f, 1.6f);
  LODUtility::AddSingleLODGroup(*avatar, 0.5f);
  LODUtility::AddSingleLODGroup(*Root, 0.5f);
  EXPECT_EQ(Root->AllInChildren<LODGroup>().size(), 1u);
  auto* group = avatar->Get<LODGroup>();
  EXPECT_EQ(group->Size(), 1.6f);
  ASSERT_EQ(group->LODs().size(), 1u);
  EXPECT_EQ(group->LODs()[0].ScreenHeight, 0.08f);
  EXPECT_EQ(group->LODs()[0].Renderers, std::vector<Ref<Renderer>>{body});
  group->RecalculateBounds();
  EXPECT_EQ(group->Size(), 1.2f);
}

TEST_F(BoundsTest, SetsACushionUpright) {
  SceneObject* model = SceneObject::Create("model", Root);
  model->SetPosition({3, 3, 3});
  auto* cushion = Root->Add<CushionTransformer>();
  cushion->RendererRoot = model;
  cushion->Model = Draw(model, {1, 0.4f, 2});
  cushion->Box = Root->Add<BoxCollider>();
  cushion->BeginTransform();
  ExpectNear(model->LocalPosition(), {0, 1, 0.2f});
  ExpectNear(cushion->Box->Center, {0, 1, 0});
  ExpectNear(cushion->Box->Size, {1, 2, 0.4f});
  ExpectNear(cushion->Model->WorldBounds().Size(), cushion->Box->Size);
}

TEST_F(BoundsTest, TracksAreLookedIntoBeforeTheNext) {
  const auto timeline = TimelineAsset::FromFile(
      "group camera\n"
      "  group sets\n"
      "    group light\n"
      "group light\n"
      "  group inner\n",
      "show");
  const auto& tracks = timeline->RootTracks;
  EXPECT_EQ(TimelineUtil::GetTrackByName(*timeline, "light"),
            tracks[0]->Children[0]->Children[0].get());
  EXPECT_EQ(TimelineUtil::GetTrackByName(*timeline, "inner"), tracks[1]->Children[0].get());
  EXPECT_EQ(TimelineUtil::GetTrackByName(*timeline, "Light"), nullptr);
}

}  // namespace
}  // namespace Zorvan
