/*
 * Gives physics tests a world in which the same block can be a box or a mesh of the same shape, so
 * that one test can hold both kinds to the same results.
 */
#pragma once

#include "engine/physics/BoxCollider.h"
#include "engine/physics/CollisionMesh.h"
#include "engine/physics/MeshCollider.h"
#include "engine/render/Mesh.h"
#include "tests/support/AppTest.h"
#include "tests/support/Near.h"

namespace Zorvan {

// A world of blocks, which are boxes or meshes.
class BlocksTest : public AppTest {
 protected:
  Collider* Block(Vector3 center, Vector3 size, Vector3 turn = {}) {
    SceneObject* object = SceneObject::Create("block", World);
    object->SetLocalPose(center, Quaternion::FromEuler(turn), size);
    if (!UsesMeshes) return object->Add<BoxCollider>();
    const MeshData& cube = Mesh::Cube()->Data();
    auto* mesh = object->Add<MeshCollider>();
    mesh->SharedMesh = std::make_shared<CollisionMesh>(cube.Positions, cube.Indices);
    return mesh;
  }
  // The centre lies half the thickness down, so the upper side is at y = 0.
  Collider* Floor(float size = 200) { return Block({0, -0.5f, 0}, {size, 1, size}); }

  SceneObject* World = SceneObject::Create("world");
  bool UsesMeshes = false;
};

class BlocksOfBothKindsTest : public BlocksTest, public testing::WithParamInterface<bool> {
 protected:
  // Base constructors run first, so a derived fixture can already place blocks of the right kind
  // in its own constructor.
  BlocksOfBothKindsTest() { UsesMeshes = GetParam(); }
};

}  // namespace Zorvan
