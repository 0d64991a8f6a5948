#pragma once

// Where one can walk, in the world's own space.
//
//   const auto mesh = NavMesh::Near(here);
//   const std::vector<Vector3> corners = mesh->FindPath(here, there).Corners;

#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/math/Vector3.h"

namespace Zorvan {

struct NavPath {
  // From the start on; none when that is off the mesh.
  std::vector<Vector3> Corners;
  // Else it ends as near to the goal as one can get.
  bool IsComplete = false;
};

class NavMesh {
 public:
  static constexpr std::string_view Suffixes = ".navmesh";
  static constexpr int AllAreas = -1;

  // Throws an AssetError for a damaged file.
  static std::shared_ptr<NavMesh> FromFile(std::string_view bytes, const std::string& key);
  // Of the surfaces that are switched on, the one with ground nearest to the point.
  static std::shared_ptr<NavMesh> Near(Vector3 point);
  // The area's bit in masks, by the surfaces that are switched on; -1 when none has it.
  static int GetAreaFromName(std::string_view name);

  NavMesh();
  ~NavMesh();

  int AreaOf(std::string_view name) const;
  // The nearest point on the mesh.
  std::optional<Vector3> SamplePosition(Vector3 point, float maxDistance,
                                        int areaMask = AllAreas) const;
  NavPath FindPath(Vector3 from, Vector3 to, int areaMask = AllAreas) const;
  // Where a short move ends that slides along the mesh's edges; none when it begins off the mesh.
  std::optional<Vector3> Slide(Vector3 from, Vector3 to, int areaMask = AllAreas) const;

 private:
  struct Search;

  std::vector<std::string> _areas;
  std::unique_ptr<Search> _search;
};

}  // namespace Zorvan
