/*
 * Stores a navigation mesh as named parts of a Bundle and loads it again. Both ways go through
 * ForEachList, so that a list is written and read under the same name. Read first copies the raw
 * bytes, then checks sizes, ranges and each polygon's numbers, and throws an AssetError at the
 * first that doesn't fit.
 */
#include "engine/navigation/NavMeshFile.h"

#include <algorithm>
#include <cstring>

#include "engine/assets/AssetError.h"
#include "engine/assets/Bundle.h"
#include "engine/assets/ReadTuned.h"

namespace Zorvan {

namespace {

void Expect(bool isSound) {
  if (!isSound) throw AssetError("it is no sound navigation mesh");
}

template <class TFile, class F>
void ForEachList(TFile& file, F use) {
  use("corners", file.Corners);
  use("polygons", file.Polygons);
  use("areas", file.Areas);
  use("details", file.Details);
  use("points", file.DetailPoints);
  use("triangles", file.DetailTriangles);
}

// False for NaN as well, since it compares false.
bool IsNear(Vector3 point) {
  return point.Length() < 1e6f;
}

void CheckPolygon(const NavMeshFile& file, std::size_t index) {
  const NavMeshFile::Polygon& polygon = file.Polygons[index];
  // A polygon with fewer than six corners is filled up with None; with all six, find reaches the
  // end and gives 6.
  const std::size_t corners =
      std::ranges::find(polygon.Corners, NavMeshFile::None) - polygon.Corners.begin();
  Expect(corners >= 3 && file.Areas[index] < file.AreaNames.size());
  for (std::size_t i = 0; i < corners; ++i) {
    const std::uint16_t neighbour = polygon.Neighbours[i];
    Expect(polygon.Corners[i] < file.Corners.size());
    Expect(neighbour == NavMeshFile::None || neighbour < file.Polygons.size());
  }
  const NavMeshFile::Detail& detail = file.Details[index];
  // Triangles name their points in one byte, hence the limit.
  Expect(detail.PointCount >= corners && detail.PointCount < 256);
  Expect(detail.TriangleCount > 0 && detail.TriangleCount < 256);
  // Widened first: in 32 bits 0xffffffff + 3 would wrap to 2 and pass.
  Expect(std::size_t{detail.FirstPoint} + detail.PointCount <= file.DetailPoints.size());
  Expect(std::size_t{detail.FirstTriangle} + detail.TriangleCount <= file.DetailTriangles.size());
  for (std::uint32_t i = 0; i < detail.TriangleCount; ++i) {
    const auto& triangle = file.DetailTriangles[detail.FirstTriangle + i];
    Expect(std::max({triangle[0], triangle[1], triangle[2]}) < detail.PointCount);
  }
}

}  // namespace

std::string NavMeshFile::Write() const {
  Bundle::Files parts;
  parts["grid"].assign(reinterpret_cast<const char*>(&Cells), sizeof Cells);
  for (const std::string& name : AreaNames) {
    parts["names"] += (&name == &AreaNames[0] ? "" : "\n") + name;
  }
  ForEachList(*this, [&]<class T>(const char* name, const std::vector<T>& list) {
    parts[name].assign(reinterpret_cast<const char*>(list.data()), list.size() * sizeof(T));
  });
  return Bundle::Write(parts);
}

NavMeshFile NavMeshFile::Read(std::string_view bytes) {
  const std::optional<Bundle> parts = Bundle::Read(std::string(bytes));
  const auto part = [&](const char* name) {
    // An empty part is refused like a lacking one, so a loaded mesh has at least one polygon.
    Expect(parts && parts->Find(name) && !parts->Find(name)->empty());
    return *parts->Find(name);
  };
  NavMeshFile file;
  Expect(part("grid").size() == sizeof file.Cells);
  std::memcpy(&file.Cells, part("grid").data(), sizeof file.Cells);
  for (const std::string_view name : SplitTuned(part("names"), '\n'))
    file.AreaNames.emplace_back(name);
  ForEachList(file, [&]<class T>(const char* name, std::vector<T>& list) {
    // A corner takes 6 bytes, so a part of 20 is refused.
    Expect(part(name).size() % sizeof(T) == 0);
    list.resize(part(name).size() / sizeof(T));
    std::memcpy(list.data(), part(name).data(), part(name).size());
  });

  const Grid& grid = file.Cells;
  const std::size_t polygons = file.Polygons.size();
  Expect(IsNear(grid.Min) && IsNear(grid.Max) && std::ranges::all_of(file.DetailPoints, IsNear));
  Expect(grid.CellSize > 0.001f && grid.CellSize < 10 && grid.CellHeight > 0 &&
          grid.CellHeight < 10);
  // There must be fewer corners than None, or a corner's number could read as an empty slot.
  Expect(file.AreaNames.size() <= MostAreas && polygons < 0x8000 && file.Corners.size() < None);
  // CheckPolygon uses the polygon's number for both lists, so their sizes have to be checked
  // first.
  Expect(file.Areas.size() == polygons && file.Details.size() == polygons);
  for (std::size_t i = 0; i < polygons; ++i) CheckPolygon(file, i);
  return file;
}

}  // namespace Zorvan
