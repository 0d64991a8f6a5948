#pragma once

#include <array>
#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "engine/math/Vector3.h"

namespace Zorvan {

// A navigation mesh as it is stored. The library's own form is full of offsets that it trusts, so
// the file holds plain lists that can be checked.
struct NavMeshFile {
  static constexpr int MostCorners = 6;
  static constexpr std::uint16_t None = 0xffff;
  static constexpr std::size_t MostAreas = 32;

  struct Grid {
    Vector3 Min, Max;
    float CellSize = 0, CellHeight = 0;
  };
  struct Polygon {
    std::array<std::uint16_t, MostCorners> Corners, Neighbours;
  };
  // The triangles that follow the ground within a polygon.
  struct Detail {
    std::uint32_t FirstPoint, PointCount, FirstTriangle, TriangleCount;
  };

  std::string Write() const;
  // Throws an AssetError.
  static NavMeshFile Read(std::string_view bytes);

  Grid Cells;
  std::vector<std::string> AreaNames;
  // In cells.
  std::vector<std::array<std::uint16_t, 3>> Corners;
  std::vector<Polygon> Polygons;
  // One of each for every polygon.
  std::vector<std::uint8_t> Areas;
  std::vector<Detail> Details;
  std::vector<Vector3> DetailPoints;
  std::vector<std::array<std::uint8_t, 4>> DetailTriangles;
};

}  // namespace Zorvan
