/*
 * Finds the edges of a mesh that outline it and draws them as lines in place of its triangles.
 * Trace asks for the edges of the draw's index range, which are worked out once and kept while the
 * mesh lives, then colours each end by its height and swaps the new mesh into the draw.
 */
#include "engine/render/frame/Wires.h"

#include <array>
#include <map>

#include "engine/core/AppStatic.h"
#include "engine/math/Math.h"
#include "engine/render/frame/Lines.h"

namespace Zorvan::Wires {

namespace {

// The cosine of two degrees.
constexpr float Flat = 0.9994f;

struct KnownEdges {
  std::weak_ptr<const Mesh> Of;
  SubMesh Range;
  std::vector<Edge> Edges;
};
const AppStatic<std::vector<KnownEdges>> Known;

// The reference holds only until the next call, which may erase entries or move them as the list
// grows. Locking the weak pointer compares living meshes, so a new mesh at an old address is not
// mistaken for the old one.
const std::vector<Edge>& EdgesOf(const MeshDraw& draw) {
  std::erase_if(*Known, [](const KnownEdges& known) { return known.Of.expired(); });
  const SubMesh& range = draw.Range;
  for (const KnownEdges& known : *Known) {
    if (known.Of.lock() == draw.Mesh && known.Range.FirstIndex == range.FirstIndex &&
        known.Range.IndexCount == range.IndexCount) {
      return known.Edges;
    }
  }
  const MeshData& data = draw.Mesh->Data();
  const auto indices = std::span(data.Indices).subspan(range.FirstIndex, range.IndexCount);
  Known->push_back({draw.Mesh, range, Wires::EdgesOf(data.Positions, indices)});
  return Known->back().Edges;
}

}  // namespace

std::vector<Edge> EdgesOf(std::span<const Vector3> positions,
                          std::span<const std::uint32_t> indices) {
  // By their places: the faces at a crease have vertices of their own.
  using Point = std::array<float, 3>;
  std::map<std::pair<Point, Point>, std::vector<Vector3>> faces;
  for (std::size_t i = 0; i + 2 < indices.size(); i += 3) {
    const auto corner = [&](int n) { return positions[indices[i + n % 3]]; };
    const Vector3 normal =
        Vector3::Cross((corner(1) - corner(0)).Normalized(), (corner(2) - corner(0)).Normalized())
            .Normalized();
    // A triangle without area has no direction to compare, so it adds no faces to its edges.
    if (normal == Vector3() || !normal.IsFinite()) continue;
    for (int n = 0; n < 3; ++n) {
      const Vector3 from = corner(n), to = corner(n + 1);
      const Point a{from.X, from.Y, from.Z}, b{to.X, to.Y, to.Z};
      // Neighbouring triangles run along a shared edge in opposite directions; sorting the ends
      // brings both to the same key.
      faces[std::minmax(a, b)].push_back(normal);
    }
  }
  std::vector<Edge> edges;
  for (const auto& [ends, normals] : faces) {
    // On a cube, the diagonal of a side has two equal normals with a product of 1 and goes, while
    // the twelve real edges have 0 and stay. An edge with one face, or with three or more, stays
    // whatever the angle.
    if (normals.size() == 2 && Vector3::Dot(normals[0], normals[1]) > Flat) continue;
    const auto& [a, b] = ends;
    edges.push_back({{a[0], a[1], a[2]}, {b[0], b[1], b[2]}});
  }
  return edges;
}

bool Trace(MeshDraw& draw, const Viewpoint& from) {
  const LookValues& values = draw.Look->Values;
  const Bounds& bounds = draw.Mesh->LocalBounds();
  const auto colorAt = [&](Vector3 point) {
    // The lowest point gets Outer and the highest gets Inner.
    const float height = Math::InverseLerp(bounds.Min().Y, bounds.Max().Y, point.Y);
    const Vector4 mixed = values.Outer + (values.Inner - values.Outer) * height;
    return Color(mixed.X, mixed.Y, mixed.Z, mixed.W);
  };
  Lines lines(from, draw.Look->WireWidth);
  for (const auto& [a, b] : EdgesOf(draw)) {
    lines.Add(draw.Place.MultiplyPoint(a), draw.Place.MultiplyPoint(b), colorAt(a), colorAt(b));
  }
  // Only now may the old mesh go, as the bounds above are a reference into it. The ends are
  // already in the world's space, so Place must be reset or it would move them twice.
  draw.Mesh = lines.TakeMesh();
  if (!draw.Mesh) return false;
  draw.Range = draw.Mesh->Data().SubMeshes[0];
  draw.Place = {};
  draw.Pose = {};
  return true;
}

}  // namespace Zorvan::Wires
