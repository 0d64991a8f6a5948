#pragma once

// Works out where one can walk. The studio does it ahead; a NavMeshSurface can do it at run time.
//
//   NavMeshBaker baker;
//   baker.Add(model);
//   work.Write("Plaza/Areas/Plaza.navmesh", baker.Bake());

#include <cstdint>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/math/Matrix4.h"

namespace Zorvan {

class SceneObject;
struct ModelData;

struct NavMeshSettings {
  float AgentRadius = 0.25f;
  float AgentHeight = 1.5f;
  float StepHeight = 0.35f;
  // Degrees.
  float MaxSlope = 45;
  // Finer is slower.
  float CellSize = 0.125f;
  float CellHeight = 0.025f;
};

class NavMeshBaker {
 public:
  static constexpr std::string_view Walkable = "Walkable";
  // In the way, but never walked on, however flat.
  static constexpr std::string_view NotWalkable = "NotWalkable";

  // Triangles that face up enough are ground, and all are in the way. At most 32 areas.
  void Add(std::span<const Vector3> positions, std::span<const std::uint32_t> indices,
           const Matrix4& place = {}, std::string_view area = Walkable);
  // Its colliders and navigation nodes, by the naming rules of docs/thing.md.
  void Add(const ModelData& model, const Matrix4& place = {});
  // The colliders on and below the object that are switched on, but no triggers or characters.
  void AddColliders(const SceneObject& root, int layerMask = -1);

  // What the work takes, as the number of cells that all triangles cover.
  float CellCount(const NavMeshSettings& settings = {}) const;
  // The bytes of a .navmesh file; any thread. Throws an AssetError when there is no ground.
  std::string Bake(const NavMeshSettings& settings = {}) const;

 private:
  std::vector<Vector3> _corners;
  std::vector<std::uint8_t> _areaOfTriangle;
  std::vector<std::string> _areas{std::string(Walkable), std::string(NotWalkable)};
};

}  // namespace Zorvan
