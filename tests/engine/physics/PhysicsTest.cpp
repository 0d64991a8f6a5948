/*
 * Checks what physics queries find and what trigger listeners are told. The query tests place
 * blocks and compare hits with worked-out points, some of them for boxes and meshes alike. The
 * trigger tests move a round guest about a zone: Heard() waits for a physics step, then takes the
 * notes a Doorman wrote during it, so each check sees only what is new.
 */
#include "engine/core/Wait.h"
#include "engine/physics/CapsuleCollider.h"
#include "engine/physics/Physics.h"
#include "engine/physics/Rigidbody.h"
#include "engine/physics/SphereCollider.h"
#include "tests/engine/physics/BlocksTest.h"

namespace Zorvan {
namespace {

using Colliders = std::vector<Collider*>;
using QueryTest = BlocksOfBothKindsTest;
INSTANTIATE_TEST_SUITE_P(BoxesAndMeshes, QueryTest, testing::Bool());

TEST_P(QueryTest, RaysAndSpheresMeetATurnedBlock) {
  // The negative width mirrors the block, which must not turn its sides inside out. Turned by 45
  // degrees, its nearest edge is at z = 5 - 1.4142 = 3.5858, and at x = 0.5 its side is 0.5
  // further away, at 4.0858.
  const Collider* block = Block({0, 0, 5}, {-2, 2, 2}, {0, 45, 0});
  const Ray ray({0.5f, 0, 0}, Vector3::Forward());
  const auto hit = Physics::Raycast(ray);
  ASSERT_TRUE(hit);
  EXPECT_EQ(hit->Collider.Get(), block);
  EXPECT_TRUE(IsNear(hit->Point, {0.5f, 0, 4.0858f}));
  EXPECT_TRUE(IsNear(hit->Normal, {0.7071f, 0, -0.7071f}));
  EXPECT_FALSE(Physics::Raycast(ray, 4));
  EXPECT_FALSE(Physics::Raycast({{0, 0, 5}, Vector3::Up()})) << "from inside";
  // The edge at the side reaches x = 1.4142, so a ray at 1.5 passes it, while a sphere of 0.1
  // reaches in to 1.4 and meets it.
  EXPECT_FALSE(Physics::Raycast({{1.5f, 0, 0}, Vector3::Forward()}));

  const auto swept = Physics::SphereCast(ray, 0.1f);
  ASSERT_TRUE(swept);
  // A sphere meets a side at 45 degrees earlier by its radius / cos(45°), which is 0.1414.
  EXPECT_NEAR(swept->Distance, 4.0858 - 0.1414, 0.001);
  EXPECT_TRUE(Physics::SphereCast({{1.5f, 0, 0}, Vector3::Forward()}, 0.1f));
  EXPECT_TRUE(IsNear(block->ClosestPoint({9, 7, 5}), {1.4142f, 1, 5}));
}

TEST_P(QueryTest, WhatOnlyTouchesDoesNotOverlap) {
  Collider* floor = Floor();
  const Vector3 half{0.5f, 0.5f, 0.5f};
  EXPECT_EQ(Physics::OverlapBox({3, 0.5f, 7}, half), Colliders());
  EXPECT_EQ(Physics::OverlapBox({3, 0.49f, 7}, half), Colliders{floor});
  // On its edge the box reaches 0.7071 down instead of 0.5, so from 0.6 it gets below the floor's
  // upper side.
  EXPECT_EQ(Physics::OverlapBox({3, 0.6f, 7}, half, Quaternion::FromEuler({45, 0, 0})),
            Colliders{floor});
  EXPECT_EQ(Physics::OverlapSphere({3, 1, 7}, 1), Colliders());
  EXPECT_EQ(Physics::OverlapSphere({3, 1, 7}, 1.01f), Colliders{floor});
}

using PhysicsTest = BlocksTest;

TEST_F(PhysicsTest, RoundCollidersGrowWithTheirObjects) {
  World->SetLocalScale({2, 2, 2});
  auto* capsule = World->Add<CapsuleCollider>();
  capsule->Height = 3;
  EXPECT_TRUE(IsNear(Physics::Raycast({{0, 9, 0}, Vector3::Down()}).value().Point, {0, 3, 0}));
  // The capsule's radius is 1 in the world, so at x = 0.6 the surface is at z = -0.8, and the
  // normal has the same parts.
  EXPECT_TRUE(IsNear(Physics::Raycast({{0.6f, 1, -9}, Vector3::Forward()}).value().Normal,
                     {0.6f, 0, -0.8f}));
  EXPECT_FALSE(Physics::Raycast({{0, 0, -0.5f}, Vector3::Forward()}));
  EXPECT_EQ(capsule->ClosestPoint({0.1f, 2, 0}), (Vector3{0.1f, 2, 0}));
  EXPECT_TRUE(IsNear(capsule->WorldBounds().Size(), {2, 6, 2}));
}

TEST_F(PhysicsTest, QueriesHeedMasksSwitchesAndTheOrderOfMaking) {
  Collider *far = Block({0, 0, 9}, Vector3::One()), *near = Block({0, 0, 3}, Vector3::One());
  // Switching it off and on must not move it behind the other: the overlap below still lists it
  // first.
  far->SetEnabled(false);
  far->SetEnabled(true);
  const Ray ray({}, Vector3::Forward());
  EXPECT_EQ(Physics::OverlapSphere({}, 20), (Colliders{far, near}));
  EXPECT_EQ(Physics::Raycast(ray)->Collider, near);
  near->Owner()->Layer = 3;
  EXPECT_EQ(Physics::Raycast(ray, 20, ~Layers::MaskOf(3))->Collider, far);
  near->IsTrigger = true;
  EXPECT_EQ(Physics::RaycastAll(ray).size(), 2u);
  Physics::Settings().QueriesHitTriggers = false;
  EXPECT_EQ(Physics::RaycastAll(ray).size(), 1u);
  Destroy(far);
  EXPECT_FALSE(Physics::Raycast(ray));

  UsesMeshes = true;
  // The ray now starts within the mesh and meets its side at z = 2 from behind. That counts only
  // with QueriesHitBackfaces, and the sphere touches it at 2 - 0.1 = 1.9.
  Block({}, {4, 4, 4});
  EXPECT_TRUE(Physics::SphereCastAll(ray, 0.1f).empty());
  Physics::Settings().QueriesHitBackfaces = true;
  EXPECT_NEAR(Physics::SphereCastAll(ray, 0.1f).at(0).Distance, 1.9, 0.001);
}

struct Doorman : Component, ITriggerListener {
  void OnTriggerEnter(Collider& other) override { Notes += "+" + other.Name(); }
  void OnTriggerStay(Collider&) override { ++Stays; }
  void OnTriggerExit(Collider& other) override { Notes += "-" + other.Name(); }
  std::string Notes;
  int Stays = 0;
};

class TriggerTest : public BlocksTest {
 protected:
  TriggerTest() { Zone->IsTrigger = true; }
  std::string Heard() {
    const Task<> step = NextPhysicsStep();
    Until([&] { return !step.IsPending(); }, "a physics step");
    return std::exchange(Listener->Notes, "");
  }

  // The order of these fields matters: the listener is added to the zone's object, and the body to
  // the guest's.
  Collider* Zone = Block({}, {2, 2, 2});
  Doorman* Listener = Zone->Owner()->Add<Doorman>();
  SceneObject* Guest = SceneObject::Create("guest");
  SphereCollider* Body = Guest->Add<SphereCollider>();
};

TEST_F(TriggerTest, EveryPairEntersStaysAndLeaves) {
  const Doorman* own = Guest->Add<Doorman>();
  auto* head = Guest->Add<SphereCollider>();
  head->Center = {0, 1.2f, 0};
  head->IsTrigger = true;
  EXPECT_EQ(Heard(), "+guest+guest");
  EXPECT_EQ(Listener->Stays, 0);
  Step(1);
  // Stays are counted for each pair. Two pairs over one second, at about 50 steps a second, make
  // 100.
  EXPECT_NEAR(Listener->Stays, 100, 2);
  // The head now begins at 0.5 + 1.2 - 0.5 = 1.2, above the zone's top at 1, while the body is
  // still inside.
  Guest->SetPosition({0, 0.5f, 0});
  EXPECT_EQ(Heard(), "-guest");
  // The zone's corner is 0.4 away on both axes, which is 0.57 in all and more than the radius of
  // 0.5.
  Guest->SetPosition({1.4f, 0, 1.4f});
  EXPECT_EQ(Heard(), "-guest") << "only their bounds meet at the corner";
  // Heard() empties only the zone's notes, so the guest's own have added up. They name the block
  // alone, as the guest's two colliders do not report each other.
  EXPECT_EQ(own->Notes, "+block+block-block-block");
}

TEST_F(TriggerTest, WhatIsSwitchedOffLeavesWithoutAWordAndEntersAnew) {
  Zone->IsTrigger = false;
  EXPECT_EQ(Heard(), "");
  Zone->IsTrigger = true;
  EXPECT_EQ(Heard(), "+guest");
  // Both switches fall between two steps, yet the pair starts afresh: there is a second entry and
  // no exit.
  Zone->SetEnabled(false);
  Zone->SetEnabled(true);
  EXPECT_EQ(Heard(), "+guest");
  Destroy(Guest);
  EXPECT_EQ(Heard() + Heard(), "");
}

TEST_F(TriggerTest, ABodyHearsOfItsPartsButNotOfThemAmongThemselves) {
  Guest->SetPosition({5, 0, 0});
  Listener = World->Add<Doorman>();
  World->Add<Rigidbody>();
  // This block overlaps the zone from x = 0 to 1, but both belong to the body on World. The guest
  // later reaches only to x = -0.5 and so enters the zone alone.
  Block({1, 0, 0}, {2, 2, 2});
  EXPECT_EQ(Heard(), "");
  Guest->SetPosition({-1, 0, 0});
  EXPECT_EQ(Heard(), "+guest");
}

TEST_F(TriggerTest, AMeshThatIsATriggerHasAnInside) {
  Zone->SetEnabled(false);
  UsesMeshes = true;
  Collider* hall = Block({}, {10, 10, 10}, {0, 45, 0});
  Listener = hall->Owner()->Add<Doorman>();
  // The nearest side is 5 - 3 * 0.7071 = 2.9 away, so a sphere of 1 touches no triangle. Only as a
  // trigger does the mesh count as filled.
  EXPECT_EQ(Physics::OverlapSphere({3, 0, 0}, 1), Colliders());
  hall->IsTrigger = true;
  EXPECT_EQ(Physics::OverlapSphere({3, 0, 0}, 1), Colliders{hall});
  EXPECT_EQ(hall->ClosestPoint({3, 0, 0}), (Vector3{3, 0, 0}));
  EXPECT_EQ(Heard(), "+guest");
  // The turned hall's bounds reach 7.07 along each axis, but its side is 5 from the middle, and
  // the guest is 8.5 away in that direction.
  Guest->SetPosition({6, 0, 6});
  EXPECT_EQ(Heard(), "-guest") << "within its bounds, but outside";
  Block({0, 2, 0}, {1, 1, 1});
  EXPECT_EQ(Heard(), "+block");
}

}  // namespace
}  // namespace Zorvan
