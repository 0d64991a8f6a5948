/*
 * Answers where one can stand, walk and slide on a navigation mesh, by way of Detour. FromFile
 * parses the bytes, and Search::Load builds them into a single tile. A query first lets Open set
 * the polygons' flags for its area mask, then snaps its start to a polygon with Nearest and goes
 * on from there. Those flags are shared state that even const methods change, so one mesh must not
 * be queried from two threads at once.
 */
#include "engine/navigation/NavMesh.h"

#include <DetourNavMesh.h>
#include <DetourNavMeshBuilder.h>
#include <DetourNavMeshQuery.h>

#include <algorithm>
#include <cstring>
#include <limits>

#include "engine/assets/AssetError.h"
#include "engine/navigation/NavMeshFile.h"
#include "engine/navigation/NavMeshSurface.h"

namespace Zorvan {

namespace {

// A longer path is cut off here, and then counts as incomplete because its last polygon is not the
// goal's.
constexpr int MostPolygons = 2048;
// How far from the mesh somebody still counts as being on it.
constexpr float Reach = 5;
// From further away, distances are too coarse to tell which side of the mesh is nearer.
constexpr float Farthest = 1e5f;

// Infinity becomes 1e5, while NaN passes through and is turned away by Nearest.
float Nearer(float coordinate) {
  return std::clamp(coordinate, -Farthest, Farthest);
}

}  // namespace

// Query keeps a pointer to Mesh, so a Search must stay at its address once loaded.
struct NavMesh::Search {
  // A Polygon of 0 means that nothing was found.
  struct Spot {
    dtPolyRef Polygon = 0;
    Vector3 Point;
  };

  void Load(NavMeshFile file) {
    // Any edge of a detail triangle may be the nearest.
    for (auto& triangle : file.DetailTriangles) triangle[3] = 0b010101;
    // Everything starts open, which agrees with Mask starting as AllAreas; Open relies on the two
    // matching.
    const std::vector<unsigned short> open(file.Polygons.size(), 1);
    dtNavMeshCreateParams from{};
    from.verts = file.Corners[0].data();
    from.vertCount = static_cast<int>(file.Corners.size());
    from.polys = file.Polygons[0].Corners.data();
    from.polyFlags = open.data();
    from.polyAreas = file.Areas.data();
    from.polyCount = static_cast<int>(file.Polygons.size());
    from.nvp = NavMeshFile::MostCorners;
    from.detailMeshes = &file.Details[0].FirstPoint;
    from.detailVerts = &file.DetailPoints[0].X;
    from.detailVertsCount = static_cast<int>(file.DetailPoints.size());
    from.detailTris = file.DetailTriangles[0].data();
    from.detailTriCount = static_cast<int>(file.DetailTriangles.size());
    std::memcpy(from.bmin, &file.Cells.Min, sizeof from.bmin);
    std::memcpy(from.bmax, &file.Cells.Max, sizeof from.bmax);
    from.walkableClimb = 0.5f;
    from.cs = file.Cells.CellSize;
    from.ch = file.Cells.CellHeight;
    from.buildBvTree = true;
    unsigned char* data = nullptr;
    int size = 0;
    // The library looks wherever a tile could lie between here and there. Another size than this would
    // give it millions of places to look at when somebody is far away.
    dtNavMeshParams tiles{.orig = {},
                          .tileWidth = std::numeric_limits<float>::infinity(),
                          .tileHeight = std::numeric_limits<float>::infinity(),
                          .maxTiles = 1,
                          .maxPolys = from.polyCount};
    // The order matters: the tile needs an initialised mesh, and the query is set up over that
    // mesh. DT_TILE_FREE_DATA hands the data to Mesh, which frees it.
    if (!dtCreateNavMeshData(&from, &data, &size) || dtStatusFailed(Mesh.init(&tiles)) ||
        dtStatusFailed(Mesh.addTile(data, size, DT_TILE_FREE_DATA, 0, nullptr)) ||
        dtStatusFailed(Query.init(&Mesh, 8192))) {
      throw AssetError("it is no sound navigation mesh");
    }
    Areas = std::move(file.Areas);
  }

  // The library's own masks have only 16 bits, so polygons are opened and closed instead.
  void Open(int areaMask) {
    // The same mask as last time leaves the flags right, which spares a pass over all polygons.
    if (std::exchange(Mask, areaMask) == areaMask) return;
    // A polygon's reference is the tile's base with its index in the low bits. The const overload
    // of getTile is the public one.
    const dtPolyRef first = Mesh.getPolyRefBase(std::as_const(Mesh).getTile(0));
    // The default filter turns away polygons whose flags are 0. With mask 5, area 2 gives 5 >> 2 &
    // 1 = 1 and is open, while area 1 gives 0 and is closed.
    for (dtPolyRef i = 0; i < Areas.size(); ++i)
      Mesh.setPolyFlags(first | i, areaMask >> Areas[i] & 1);
  }

  Spot Nearest(Vector3 point, float distance) const {
    Spot spot;
    if (!point.IsFinite()) return spot;
    // Mostly it is right underfoot, and few polygons need be looked at.
    for (const float reach : {std::min(distance, 0.3f), distance}) {
      const Vector3 around = Vector3::One() * reach;
      Query.findNearestPoly(&point.X, &around.X, &Filter, &spot.Polygon, &spot.Point.X);
      // The library searches a box, whose corners lie further off than reach: a point 4 away along
      // both X and Z is in a box of 5, but 5.66 away.
      if (spot.Polygon && Vector3::Distance(point, spot.Point) <= reach) return spot;
    }
    return {};
  }

  // Takes the height from the detailed surface. The point comes back unchanged if the library
  // refuses it.
  Vector3 OnPolygon(dtPolyRef polygon, Vector3 point) const {
    Vector3 nearest = point;
    Query.closestPointOnPoly(polygon, &point.X, &nearest.X, nullptr);
    return nearest;
  }

  dtNavMesh Mesh;
  dtNavMeshQuery Query;
  dtQueryFilter Filter;
  std::vector<std::uint8_t> Areas;
  // The mask that the polygons' flags stand for now.
  int Mask = AllAreas;
};

NavMesh::NavMesh() : _search(std::make_unique<Search>()) {}
// Defined here because unique_ptr needs the whole of Search to delete it.
NavMesh::~NavMesh() = default;

std::shared_ptr<NavMesh> NavMesh::FromFile(std::string_view bytes, const std::string& key) {
  try {
    NavMeshFile file = NavMeshFile::Read(bytes);
    auto mesh = std::make_shared<NavMesh>();
    // Copied first, since Load takes the file over.
    mesh->_areas = file.AreaNames;
    mesh->_search->Load(std::move(file));
    return mesh;
  } catch (const AssetError& error) {
    throw AssetError("\"" + key + "\": " + error.what());
  }
}

// Each surface is searched only as far as the best ground so far: after one at 2, another at 3 is
// not found. Null when there is no ground within Reach.
std::shared_ptr<NavMesh> NavMesh::Near(Vector3 point) {
  std::shared_ptr<NavMesh> nearest;
  float distance = Reach;
  for (const NavMeshSurface* surface : NavMeshSurface::All()) {
    if (surface->IsDestroyed() || !surface->Mesh) continue;
    const std::optional<Vector3> ground = surface->Mesh->SamplePosition(point, distance);
    if (!ground) continue;
    nearest = surface->Mesh;
    distance = Vector3::Distance(point, *ground);
  }
  return nearest;
}

// The first surface that knows the name decides, even if another has it at a different bit.
int NavMesh::GetAreaFromName(std::string_view name) {
  for (const NavMeshSurface* surface : NavMeshSurface::All()) {
    if (surface->Mesh && surface->Mesh->AreaOf(name) >= 0) return surface->Mesh->AreaOf(name);
  }
  return -1;
}

int NavMesh::AreaOf(std::string_view name) const {
  const auto found = std::ranges::find(_areas, name);
  return found == _areas.end() ? -1 : static_cast<int>(found - _areas.begin());
}

std::optional<Vector3> NavMesh::SamplePosition(Vector3 point, float maxDistance,
                                               int areaMask) const {
  _search->Open(areaMask);
  const Search::Spot spot = _search->Nearest(point, maxDistance);
  return spot.Polygon ? std::optional(spot.Point) : std::nullopt;
}

NavPath NavMesh::FindPath(Vector3 from, Vector3 to, int areaMask) const {
  Search& search = *_search;
  search.Open(areaMask);
  const Search::Spot start = search.Nearest(from, Reach);
  if (!start.Polygon) return {};
  to = {Nearer(to.X), Nearer(to.Y), Nearer(to.Z)};
  Search::Spot goal = search.Nearest(to, Reach);
  // Noted before goal is replaced by a substitute, which must not count as arriving.
  const bool isGoalOnMesh = goal.Polygon != 0;
  // This always reaches the start's own ground, which is at most Reach from the start: with 100
  // between the two points it looks 105 far.
  if (!isGoalOnMesh) goal = search.Nearest(to, Vector3::Distance(from, to) + Reach);
  dtPolyRef polygons[MostPolygons];
  int count = 0;
  if (goal.Polygon) {
    // When the goal can't be reached, the library gives the way to the polygon it found nearest to
    // it.
    search.Query.findPath(start.Polygon, goal.Polygon, &start.Point.X, &goal.Point.X,
                          &search.Filter, polygons, &count, MostPolygons);
  }
  if (count == 0) return {};
  const dtPolyRef last = polygons[count - 1];
  const Vector3 end = last == goal.Polygon ? goal.Point : search.OnPolygon(last, goal.Point);
  // Room for the start, the end and a corner at each crossing between polygons; the unused rest is
  // cut off below.
  NavPath path{std::vector<Vector3>(count + 2), isGoalOnMesh && last == goal.Polygon};
  int corners = 0;
  search.Query.findStraightPath(&start.Point.X, &end.X, polygons, count, &path.Corners[0].X,
                                nullptr, nullptr, &corners, count + 2);
  path.Corners.resize(corners);
  return path;
}

// Starts from the ground nearest to the first point, so equal points just snap to the mesh. The
// library leaves the end's height off the surface, which OnPolygon puts right.
std::optional<Vector3> NavMesh::Slide(Vector3 from, Vector3 to, int areaMask) const {
  Search& search = *_search;
  search.Open(areaMask);
  const Search::Spot start = search.Nearest(from, Reach);
  if (!start.Polygon) return std::nullopt;
  dtPolyRef passed[64];
  int count = 0;
  Vector3 end;
  search.Query.moveAlongSurface(start.Polygon, &start.Point.X, &to.X, &search.Filter, &end.X,
                                passed, &count, 64);
  return count == 0 ? start.Point : search.OnPolygon(passed[count - 1], end);
}

}  // namespace Zorvan
