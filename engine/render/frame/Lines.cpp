/*
 * Gathers line segments as flat quads in one mesh, each turned towards the eye of the viewpoint
 * given at construction. Add appends to the shared buffers, and TakeMesh hands them over and
 * leaves them empty for the next batch.
 */
#include "engine/render/frame/Lines.h"

#include <algorithm>
#include <utility>

#include "engine/render/Mesh.h"

namespace Zorvan {

Lines::Lines(const Viewpoint& from, float width)
    : _from(from),
      _halfWidth(std::max(width * std::max(from.Width, from.Height) / 960, 1.f) * from.Spread /
                 from.Height) {}

void Lines::Add(Vector3 a, Vector3 b, const Color& atA, const Color& atB) {
  const Vector3 sight = _from.IsOrthographic() ? _from.View.Row(2).Xyz() : a - _from.Eye;
  const Vector3 aside = Vector3::Cross((b - a).Normalized(), sight).Normalized() * _halfWidth;
  if (!a.IsFinite() || !b.IsFinite() || !aside.IsFinite()) return;
  const auto first = static_cast<std::uint32_t>(_ribbons.Positions.size());
  for (const auto& [end, color] : {std::pair(a, atA), std::pair(b, atB)}) {
    // Below zero behind the eye, which keeps the width of the part in front of it.
    const float depth = Vector4::Dot(_from.ToClip.Row(3), Vector4::From(end, 1));
    // Perspective divides by this same depth later, so widening by it cancels out and the width on
    // screen stays even. Index order relies on the pairs: 0 and 1 lie at a, 2 and 3 at b.
    for (const float side : {-depth, depth}) {
      _ribbons.Positions.push_back(end + aside * side);
      _ribbons.Normals.push_back(Vector3::Up());
      _ribbons.Colors.push_back(color.To32());
    }
  }
  for (const std::uint32_t corner : {0, 1, 3, 0, 3, 2}) _ribbons.Indices.push_back(first + corner);
}

std::shared_ptr<const Mesh> Lines::TakeMesh() {
  return _ribbons.Indices.empty() ? nullptr : Mesh::Create(std::exchange(_ribbons, {}));
}

}  // namespace Zorvan
