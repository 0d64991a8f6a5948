#pragma once

#include "engine/graphics/Rect.h"
#include "engine/render/MeshData.h"

namespace Zorvan {

// Adds a rectangle that reaches `right` and `up` from its middle and shows a part of a texture.
inline void AddQuad(MeshData& data, Vector3 center, Vector3 right, Vector3 up, const Color& color,
                    const Rect& uvs = {0, 0, 1, 1}) {
  const auto first = static_cast<std::uint32_t>(data.Positions.size());
  const Vector3 normal = Vector3::Cross(up.Normalized(), right.Normalized());
  const Color32 bytes = color.To32();
  for (const Vector2 corner : {Vector2{0, 0}, {0, 1}, {1, 1}, {1, 0}}) {
    data.Positions.push_back(center + right * (corner.X * 2 - 1) + up * (corner.Y * 2 - 1));
    data.Normals.push_back(normal);
    data.Uvs.push_back(uvs.Min() + uvs.Size() * corner);
    data.Colors.push_back(bytes);
  }
  for (const std::uint32_t corner : {0, 1, 2, 0, 2, 3}) data.Indices.push_back(first + corner);
}

}  // namespace Zorvan
