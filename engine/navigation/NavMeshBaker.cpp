/*
 * Gathers triangles from meshes, models and colliders as loose world-space corners with an area
 * number for each triangle, and has Recast turn them into a navigation mesh. The Add calls have to
 * come first; CellCount and Bake only read what they left. Bake goes from Room, which marks where
 * an agent can stand, through regions, outlines and polygons to the details, and FileOf copies the
 * result into a NavMeshFile. Area numbers are one higher here than in the file.
 */
#include "engine/navigation/NavMeshBaker.h"

#include <Recast.h>

#include <algorithm>
#include <cstring>
#include <memory>
#include <numeric>

#include "engine/assets/AssetError.h"
#include "engine/core/Layers.h"
#include "engine/core/SceneObject.h"
#include "engine/model/ModelData.h"
#include "engine/model/NodeRules.h"
#include "engine/navigation/NavMeshFile.h"
#include "engine/physics/CharacterController.h"
#include "engine/physics/CollisionMesh.h"
#include "engine/physics/Solid.h"
#include "engine/render/Mesh.h"

namespace Zorvan {

namespace {

constexpr float MostCells = 4096 * 4096;
// The library counts areas from 1. Of two surfaces at one height the higher number wins.
constexpr std::uint8_t Blocked = 62;

template <class T>
using Held = std::unique_ptr<T, void (*)(T*)>;

void Require(bool hasWorked, const char* what = "the navigation mesh can't be worked out") {
  if (!hasWorked) throw AssetError(what);
}

// Rounds up, but forgives a sliver: 0.35 / 0.025 may come out just above 14 and must not become
// 15. The clamp comes before the cast, as a float beyond the range of int has no defined result.
int Cells(float length, float cell) {
  return static_cast<int>(std::clamp(std::ceil(length / cell - 0.001f), 0.0f, 1e8f));
}

// The room above the ground where an agent can stand.
Held<rcCompactHeightfield> Room(rcContext& context, const std::vector<Vector3>& corners,
                                std::vector<std::uint8_t> areas, const NavMeshSettings& settings) {
  const float size = settings.CellSize, height = settings.CellHeight;
  const Bounds bounds = Bounds::Around(corners);
  Vector3 min = bounds.Min() - Vector3::One() * size, max = bounds.Max() + Vector3::One() * size;
  // Floors at round heights lie in the middle of a cell.
  min.Y = (std::floor(min.Y / height) - 0.5f) * height;
  // Checked before Recast allocates the grid. With cells of 0.125 the limit is a square of 512
  // units a side.
  Require(size >= 0.01f && height >= 0.001f &&
              (max.X - min.X) * (max.Z - min.Z) < MostCells * size * size,
          "the ground is too large for so fine a navigation mesh");

  const Held<rcHeightfield> field(rcAllocHeightfield(), rcFreeHeightField);
  Require(rcCreateHeightfield(&context, *field, Cells(max.X - min.X, size),
                              Cells(max.Z - min.Z, size), &min.X, &max.X, size, height));
  std::vector<int> indices(corners.size());
  std::iota(indices.begin(), indices.end(), 0);
  const int triangles = static_cast<int>(areas.size());
  // Triangles that are too steep lose their area but are still rasterized, so they stand in the
  // way. The areas are a copy, so the baker can bake again with another slope.
  rcClearUnwalkableTriangles(&context, settings.MaxSlope, &corners[0].X, triangles * 3,
                             indices.data(), triangles, areas.data());
  const int tall = Cells(settings.AgentHeight, height), step = Cells(settings.StepHeight, height);
  // The face of a kerb may fall into the road's last cell, which must stay ground.
  Require(rcRasterizeTriangles(&context, &corners[0].X, areas.data(), triangles, *field, step));

  // This filter turns low obstacles back into ground and would undo the ledge filter if it ran
  // after it.
  rcFilterLowHangingWalkableObstacles(&context, step, *field);
  rcFilterLedgeSpans(&context, tall, step, *field);
  rcFilterWalkableLowHeightSpans(&context, tall, *field);
  Held<rcCompactHeightfield> room(rcAllocCompactHeightfield(), rcFreeCompactHeightfield);
  Require(rcBuildCompactHeightfield(&context, tall, step, *field, *room));
  // Blocked had to count as an area until here to win over ground at its height. It becomes empty
  // before the erosion, so that agents keep their radius from it too.
  std::replace(room->areas, room->areas + room->spanCount, Blocked, RC_NULL_AREA);
  Require(rcErodeWalkableArea(&context, Cells(settings.AgentRadius, size), *room));
  return room;
}

// The count is of T, which may span several stored numbers. A Polygon takes twelve, six corners
// and six neighbours, which fits only because Bake passes MostCorners to rcBuildPolyMesh.
template <class T, class TStored>
std::vector<T> ListOf(const TStored* items, int count) {
  std::vector<T> list(count);
  std::memcpy(static_cast<void*>(list.data()), items, count * sizeof(T));
  return list;
}

NavMeshFile FileOf(const rcPolyMesh& mesh, const rcPolyMeshDetail& detail) {
  NavMeshFile file{
      .Cells = {{mesh.bmin[0], mesh.bmin[1], mesh.bmin[2]},
                {mesh.bmax[0], mesh.bmax[1], mesh.bmax[2]},
                mesh.cs,
                mesh.ch},
      .Corners = ListOf<std::array<std::uint16_t, 3>>(mesh.verts, mesh.nverts),
      .Polygons = ListOf<NavMeshFile::Polygon>(mesh.polys, mesh.npolys),
      .Areas = ListOf<std::uint8_t>(mesh.areas, mesh.npolys),
      .Details = ListOf<NavMeshFile::Detail>(detail.meshes, detail.nmeshes),
      .DetailPoints = ListOf<Vector3>(detail.verts, detail.nverts),
      .DetailTriangles = ListOf<std::array<std::uint8_t, 4>>(detail.tris, detail.ntris)};
  for (std::uint8_t& area : file.Areas) --area;
  // The library rounds the ground up to the top of its cell, and the details up by one more.
  file.Cells.Min.Y -= mesh.ch / 2;
  for (Vector3& point : file.DetailPoints) point.Y -= mesh.ch * 1.5f;
  // A sliver that it could not cut into triangles gets one.
  for (NavMeshFile::Detail& part : file.Details) {
    if (part.TriangleCount > 0) continue;
    // Added at the end, so that the offsets of the other parts stay right. Its numbers count from
    // the part's own first point. NavMeshFile::Read refuses a part without triangles.
    part.FirstTriangle = static_cast<std::uint32_t>(file.DetailTriangles.size());
    part.TriangleCount = 1;
    file.DetailTriangles.push_back({0, 1, 2, 0});
  }
  return file;
}

}  // namespace

void NavMeshBaker::Add(std::span<const Vector3> positions, std::span<const std::uint32_t> indices,
                       const Matrix4& place, std::string_view area) {
  const std::size_t number = std::ranges::find(_areas, area) - _areas.begin();
  Require(number < NavMeshFile::MostAreas, "there are too many navigation areas");
  if (number == _areas.size()) _areas.emplace_back(area);
  // A mirrored placement turns triangles over, and ground would face down. Taking the corners as
  // 0, 2, 1 turns them back.
  const std::size_t second = place.Determinant3() < 0 ? 2 : 1;
  for (std::size_t i = 0; i + 2 < indices.size(); i += 3) {
    for (const std::size_t corner : {i, i + second, i + 3 - second}) {
      _corners.push_back(place.MultiplyPoint(positions[indices[corner]]));
    }
    _areaOfTriangle.push_back(area == NotWalkable ? Blocked
                                                  : static_cast<std::uint8_t>(number + 1));
  }
}

void NavMeshBaker::Add(const ModelData& model, const Matrix4& place) {
  const MeshData& cube = Mesh::Cube()->Data();
  for (int i = 0; i < std::ssize(model.Nodes); ++i) {
    const NodeRules rules = NodeRules::Of(model.Nodes[i]);
    if (rules.Area.empty()) continue;
    const Matrix4 own = place * model.MatrixOf(i);
    const MeshData& mesh = model.Nodes[i].Mesh < 0 ? cube : model.Meshes[model.Nodes[i].Mesh];
    if (rules.Collider == NodeRules::Shape::Box) {
      const Bounds box = Bounds::Around(mesh.Positions);
      Add(cube.Positions, cube.Indices, own * Matrix4::TRS(box.Center, {}, box.Size()), rules.Area);
    } else if (mesh.SubMeshes.empty()) {
      Add(mesh.Positions, mesh.Indices, own, rules.Area);
    } else {
      for (const SubMesh& range : mesh.SubMeshes) {
        Add(mesh.Positions, std::span(mesh.Indices).subspan(range.FirstIndex, range.IndexCount),
            own, rules.Area);
      }
    }
  }
}

void NavMeshBaker::AddColliders(const SceneObject& root, int layerMask) {
  const MeshData &cube = Mesh::Cube()->Data(), &post = Mesh::Cylinder()->Data();
  // Own flags, since a tree that is just being activated has not told all its objects yet.
  for (const Collider* collider : root.AllInChildren<Collider>(true)) {
    bool isOn = collider->IsEnabled();
    // The root's own flag isn't asked, so a root that is switched off still gives its colliders.
    for (const SceneObject* each = collider->Owner(); each != &root; each = each->Parent()) {
      isOn &= each->IsActiveSelf();
    }
    if (!isOn || collider->IsTrigger || dynamic_cast<const CharacterController*>(collider))
      continue;
    if (!Layers::IsInMask(collider->Owner()->Layer, layerMask)) continue;
    const Solid solid = collider->GetSolid();
    if (solid.Kind == Solid::Form::Mesh) {
      Add(solid.Triangles->Positions(), solid.Triangles->Indices(), solid.Place);
    } else if (solid.Kind == Solid::Form::Box) {
      // The box of a Solid reaches from -1 to 1 and the cube is one unit wide, hence the doubling.
      Add(cube.Positions, cube.Indices, solid.Place * Matrix4::Scale({2, 2, 2}));
    } else if (solid.Kind == Solid::Form::Round) {
      // Spheres and capsules become an upright post that fills their bounds, and nobody walks on
      // top.
      const Bounds bounds = solid.WorldBounds();
      Add(post.Positions, post.Indices, Matrix4::TRS(bounds.Center, {}, bounds.Size()),
          NotWalkable);
    }
  }
}

// Adds the rectangle round everything to those round each triangle, seen from above. A lone
// triangle in a 1 by 1 square at a cell size of 0.125 gives (1 + 1) / 0.015625 = 128.
float NavMeshBaker::CellCount(const NavMeshSettings& settings) const {
  const auto cover = [](std::span<const Vector3> corners) {
    const Vector3 size = Bounds::Around(corners).Size();
    return size.X * size.Z;
  };
  float covered = cover(_corners);
  for (std::size_t i = 0; i + 2 < _corners.size(); i += 3) {
    covered += cover(std::span(_corners).subspan(i, 3));
  }
  return covered / (settings.CellSize * settings.CellSize);
}

std::string NavMeshBaker::Bake(const NavMeshSettings& settings) const {
  constexpr const char* NoGround = "there is no ground to walk on";
  // Room takes the address of the first corner, so there has to be one.
  Require(!_corners.empty(), NoGround);
  rcContext context(false);
  const Held<rcCompactHeightfield> room = Room(context, _corners, _areaOfTriangle, settings);
  const float size = settings.CellSize;
  Require(rcBuildDistanceField(&context, *room));
  // Cells of 0.125 cover 0.015625 each, so islands below 32 cells are dropped and regions below
  // 1024 are joined to a neighbour where possible.
  Require(rcBuildRegions(&context, *room, 0, Cells(0.5f, size * size), Cells(16, size * size)));

  const Held<rcContourSet> outlines(rcAllocContourSet(), rcFreeContourSet);
  const Held<rcPolyMesh> mesh(rcAllocPolyMesh(), rcFreePolyMesh);
  const Held<rcPolyMeshDetail> detail(rcAllocPolyMeshDetail(), rcFreePolyMeshDetail);
  Require(rcBuildContours(&context, *room, 1.1f, Cells(6, size), *outlines));
  Require(outlines->nconts > 0, NoGround);
  Require(rcBuildPolyMesh(&context, *outlines, NavMeshFile::MostCorners, *mesh));
  Require(mesh->npolys > 0, NoGround);
  Require(
      rcBuildPolyMeshDetail(&context, *mesh, *room, size * 3, settings.CellHeight * 1.5f, *detail));
  NavMeshFile file = FileOf(*mesh, *detail);
  // NotWalkable keeps its place in the list though no polygon uses it, or the later areas would
  // get wrong names.
  file.AreaNames = _areas;
  return file.Write();
}

}  // namespace Zorvan
