#pragma once

#include <memory>
#include <span>
#include <utility>
#include <vector>

#include "engine/render/frame/Frame.h"

// A shape as its edges alone.
namespace Zorvan::Wires {

using Edge = std::pair<Vector3, Vector3>;

// Rims and creases, each once; not those that only cut a flat face into triangles.
std::vector<Edge> EdgesOf(std::span<const Vector3> positions,
                          std::span<const std::uint32_t> indices);
// Turns a draw with the shader "Wireframe" into one of its lines. False when it has none.
bool Trace(MeshDraw& draw, const Viewpoint& from);

}  // namespace Zorvan::Wires
