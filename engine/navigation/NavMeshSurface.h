#pragma once

// Lets agents walk on a navigation mesh for as long as it is switched on.
//
//   NavMeshSurface mesh=@Areas/Plaza.navmesh
//
// Without a mesh it bakes one from the colliders on and below its object when it is created, if they
// are few: a district takes long.

#include <memory>
#include <vector>

#include "engine/core/Component.h"
#include "engine/core/Share.h"
#include "engine/navigation/NavMeshBaker.h"

namespace Zorvan {

class NavMesh;

class NavMeshSurface : public Component {
 public:
  NavMeshSurface();

  std::shared_ptr<NavMesh> Mesh;
  NavMeshSettings Settings;
  int LayerMask = -1;

  // Anew, from the colliders as they stand now.
  void Bake();

  // Those that are switched on.
  static const std::vector<NavMeshSurface*>& All();

 protected:
  void OnCreate() override;
  void OnEnabled() override;
  void OnDisabled() override;

 private:
  Share _cells;
};

}  // namespace Zorvan
