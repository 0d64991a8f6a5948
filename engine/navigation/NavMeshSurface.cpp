#include "engine/navigation/NavMeshSurface.h"

#include "engine/core/AppStatic.h"
#include "engine/navigation/NavMesh.h"

namespace Zorvan {

namespace {

const AppStatic<std::vector<NavMeshSurface*>> Surfaces;

}  // namespace

const std::vector<NavMeshSurface*>& NavMeshSurface::All() {
  return *Surfaces;
}

void NavMeshSurface::OnCreate() {
  if (!Mesh) Bake();
}

void NavMeshSurface::Bake() {
  NavMeshBaker baker;
  baker.AddColliders(*Owner(), LayerMask);
  Mesh = NavMesh::FromFile(baker.Bake(Settings), Name());
}

void NavMeshSurface::OnEnabled() {
  Surfaces->push_back(this);
}

void NavMeshSurface::OnDisabled() {
  std::erase(*Surfaces, this);
}

}  // namespace Zorvan
