/*
 * Gathers baked light from upward vertices into a sparse grid and blends it for a position. Gather
 * adds weighted sums to the cells, and repeated calls for several meshes add up; Sample divides by
 * the weights again. A position looks for ground in its own storey and a few below.
 */
#include "engine/render/LightProbes.h"

#include <algorithm>
#include <cmath>

namespace Zorvan {

namespace {

constexpr float Spacing = 1.5f;
constexpr float StoreyHeight = 1;
// How many storeys below it something still stands on the ground.
constexpr int Reach = 4;
constexpr float FacesUp = 0.8f;

int CellOf(float coordinate) {
  // Casting a float that int can't hold is undefined, so huge coordinates and NaN end up in cell
  // 0.
  return std::abs(coordinate) < 1e6f ? static_cast<int>(std::floor(coordinate)) : 0;
}

std::uint64_t KeyOf(int x, int y, int z) {
  // The low 21 bits of each part, negative ones included: -1 becomes 0x1fffff. Cells 2097152 apart
  // share a key.
  const auto part = [](int value) { return static_cast<std::uint64_t>(value) & 0x1fffff; };
  return part(x) << 42 | part(y) << 21 | part(z);
}

}  // namespace

void LightProbes::Gather(const MeshData& mesh, const Matrix4& toWorld) {
  for (std::size_t i = 0; i < mesh.Baked.size() && i < mesh.Normals.size(); ++i) {
    const Vector3 normal = toWorld.MultiplyVector(mesh.Normals[i]);
    // Compares squares to spare the root, as the matrix may scale the normal. Squaring loses the
    // sign, hence the first test.
    if (normal.Y <= 0 || normal.Y * normal.Y < FacesUp * FacesUp * normal.SqrLength()) continue;
    const Vector3 place = toWorld.MultiplyPoint(mesh.Positions[i]);
    Probe& probe =
        _probes[KeyOf(CellOf(place.X / Spacing + 0.5f), CellOf(place.Y / StoreyHeight + 0.5f),
                      CellOf(place.Z / Spacing + 0.5f))];
    // Ground that is buried under a wall or a bench says little of the light above it.
    const float open = mesh.Baked[i].Open / 255.f, weight = open * open + 0.001f;
    // The small constant in the weight keeps a wholly covered vertex from leaving a cell with
    // weight 0, by which Sample would divide.
    probe.Lamplight += mesh.Baked[i].Lamplight() * weight;
    probe.Open += open * weight;
    probe.Weight += weight;
  }
}

const LightProbes::Probe* LightProbes::Below(int x, int y, int z) const {
  for (int storey = y; storey > y - Reach; --storey) {
    const auto found = _probes.find(KeyOf(x, storey, z));
    if (found != _probes.end()) return &found->second;
  }
  return nullptr;
}

BakedLight LightProbes::Sample(Vector3 position) const {
  if (_probes.empty()) return {};
  const float x = position.X / Spacing, z = position.Z / Spacing;
  const int storey = CellOf(position.Y / StoreyHeight + 0.5f);
  Probe sum;
  // Further than the nearest four, as floors may be cut more coarsely than the probes lie.
  for (int column = CellOf(x) - 1; column <= CellOf(x) + 2; ++column) {
    for (int row = CellOf(z) - 1; row <= CellOf(z) + 2; ++row) {
      // Falls from 1 at the probe to 0 at two cells, which is 3 units, away.
      const float near = 1 - Vector3(column - x, 0, row - z).Length() / 2;
      const Probe* probe = near > 0 ? Below(column, storey, row) : nullptr;
      if (!probe) continue;
      const float share = near * near * near;
      sum.Lamplight += probe->Lamplight * (share / probe->Weight);
      sum.Open += probe->Open * share / probe->Weight;
      sum.Weight += share;
    }
  }
  if (sum.Weight == 0) return {};
  return BakedLight::Of(sum.Lamplight / sum.Weight, sum.Open / sum.Weight);
}

}  // namespace Zorvan
