/*
 * Bakes a mesh from the colliders on and below its object when it is created without one, and
 * lists itself in Surfaces while it is enabled.
 */
#include "engine/navigation/NavMeshSurface.h"

#include "engine/assets/AssetError.h"
#include "engine/core/AppStatic.h"
#include "engine/core/PlaceStock.h"
#include "engine/navigation/NavMesh.h"

namespace Zorvan {

namespace {

const AppStatic<std::vector<NavMeshSurface*>> Surfaces;
// Of all meshes that a place has worked out here.
const PlaceStock BakedCells{3'000'000};

}  // namespace

NavMeshSurface::NavMeshSurface() : _cells(*BakedCells) {}

const std::vector<NavMeshSurface*>& NavMeshSurface::All() {
  return *Surfaces;
}

void NavMeshSurface::OnCreate() {
  if (!Mesh) Bake();
}

void NavMeshSurface::Bake() {
  NavMeshBaker baker;
  baker.AddColliders(*Owner(), LayerMask);
  const float cells = baker.CellCount(Settings);
  // Put this way round, NaN is refused too, and the cast sees no count beyond 1e9. A grant smaller
  // than asked for also stops the bake, before Mesh is touched.
  if (!(cells < 1e9f) || _cells.Take(cells) < static_cast<std::size_t>(cells)) {
    throw AssetError("\"" + Owner()->Name() + "\" has too much ground to bake it here");
  }
  Mesh = NavMesh::FromFile(baker.Bake(Settings), Name());
}

void NavMeshSurface::OnEnabled() {
  Surfaces->push_back(this);
}

void NavMeshSurface::OnDisabled() {
  std::erase(*Surfaces, this);
}

}  // namespace Zorvan
