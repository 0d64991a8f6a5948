/*
 * Packs baked light into bytes, checks geometry and works out normals. Fault is the gate before a
 * mesh is made: it compares the lengths of the lists first, then looks into them, and returns the
 * first thing it finds wrong. RecalculateNormals needs only positions and indices and replaces the
 * normals there were.
 */
#include "engine/render/MeshData.h"

#include <algorithm>
#include <cmath>

#include "engine/math/Math.h"

namespace Zorvan {

namespace {

constexpr float MostLamplight = 4;

std::uint8_t Byte(float value) {
  return static_cast<std::uint8_t>(Math::Clamp01(value) * 255 + 0.5f);
}

bool AreWithin(const std::vector<SubMesh>& ranges, std::size_t indexCount) {
  return std::ranges::all_of(ranges, [indexCount](const SubMesh& range) {
    // Widened before adding, as a sum of two 32-bit numbers could wrap and seem to fit.
    return range.IndexCount % 3 == 0 &&
           std::size_t{range.FirstIndex} + range.IndexCount <= indexCount;
  });
}

bool FollowsMissingBone(const BoneWeights& skin, std::size_t boneCount) {
  for (int i = 0; i < 4; ++i) {
    if (skin.Weights[i] != 0 && skin.Bones[i] >= boneCount) return true;
  }
  return false;
}

}  // namespace

BakedLight BakedLight::Of(Vector3 lamplight, float open) {
  const auto root = [](float light) {
    // The root gives dim light more of the byte's steps. Light 1 is stored as sqrt(1 / 4) = 0.5,
    // rounded to 128, and Lamplight reads it back as about 1.008. Light above 4 is cut off.
    return Byte(std::sqrt(std::max(light, 0.f) / MostLamplight));
  };
  return {root(lamplight.X), root(lamplight.Y), root(lamplight.Z), Byte(open)};
}

Vector3 BakedLight::Lamplight() const {
  const Vector3 root = Vector3(R, G, B) / 255;
  return Vector3::Scale(root, root) * MostLamplight;
}

std::string MeshData::Fault() const {
  const std::size_t count = Positions.size();
  const auto fits = [count](const auto& list) { return list.empty() || list.size() == count; };
  if (!fits(Normals) || !fits(Uvs) || !fits(Colors) || !fits(Baked) || !fits(Traits) ||
      !fits(OutlineNormals) || !fits(Skin)) {
    return "its lists of vertices differ in length";
  }
  if (!std::ranges::all_of(Positions, &Vector3::IsFinite)) return "a position is not finite";
  if (std::ranges::any_of(Indices, [count](std::uint32_t index) { return index >= count; })) {
    return "an index names no vertex";
  }
  if (Indices.size() % 3 != 0 || !AreWithin(SubMeshes, Indices.size()) ||
      !AreWithin(FarSubMeshes, Indices.size())) {
    return "a sub-mesh is no run of whole triangles";
  }
  // Levels are paired by place, so a far level needs SubMeshes written out, even for a single one.
  if (!FarSubMeshes.empty() && FarSubMeshes.size() != SubMeshes.size()) {
    return "its far level has another number of sub-meshes";
  }
  for (const BoneWeights& skin : Skin) {
    if (FollowsMissingBone(skin, BindPoses.size())) return "a vertex follows a missing bone";
  }
  for (const BlendShape& shape : BlendShapes) {
    if (shape.PositionOffsets.size() != count || !fits(shape.NormalOffsets)) {
      return "the blend shape " + shape.Name + " has another number of vertices";
    }
  }
  return {};
}

void MeshData::RecalculateNormals() {
  Normals.assign(Positions.size(), {});
  for (std::size_t i = 0; i + 2 < Indices.size(); i += 3) {
    // at() throws for an index without a vertex before Normals is written unchecked below.
    const Vector3 corner = Positions.at(Indices[i]);
    // Not normalized: its length is twice the triangle's area, so large triangles weigh more in
    // the sum.
    const Vector3 face = Vector3::Cross(Positions.at(Indices[i + 1]) - corner,
                                        Positions.at(Indices[i + 2]) - corner);
    for (int k = 0; k < 3; ++k) Normals[Indices[i + k]] += face;
  }
  // Normalized would take the sums of tiny triangles for nothing.
  for (Vector3& normal : Normals) {
    const float length = normal.Length();
    // A vertex of no triangle, or one whose faces cancel out, gets a usable direction instead of a
    // division by zero.
    normal = length > 0 ? normal / length : Vector3::Up();
  }
}

}  // namespace Zorvan
