/*
 * Collects what the gizmo sources of the app's scenes want to show and turns it into draws of a
 * frame. Sources write strokes and blocks into a Gizmos that lives for one call of AddTo; spheres,
 * wire meshes and wire boxes all come down to single strokes. Afterwards each block becomes a draw
 * of its own, while the strokes share one mesh that is built for the frame's view.
 */
#include "engine/render/Gizmos.h"

#include <cmath>

#include "engine/core/AppStatic.h"
#include "engine/core/Layers.h"
#include "engine/core/SceneManager.h"
#include "engine/math/Math.h"
#include "engine/render/Material.h"
#include "engine/render/frame/Lines.h"
#include "engine/render/frame/Wires.h"

namespace Zorvan {

namespace {

constexpr float LineWidth = 2;
constexpr int StrokesOfARing = 48;

const AppStatic<bool> IsShown;

void AddDraw(Frame& frame, std::shared_ptr<const Mesh> mesh, const Matrix4& place, Color tint) {
  if (!mesh) return;
  // Blended and without depth writes, so a pane does not hide what is drawn after it. Only the
  // closed cube does without back faces.
  Look look{.Kind = ShaderKind::Unlit,
            .Blending = Blending::Alpha,
            .Queue = Material::TransparentQueue,
            .WritesDepth = false,
            .IsDoubleSided = mesh != Mesh::Cube()};
  look.Values.Tint = {tint.R, tint.G, tint.B, tint.A};
  frame.Draws.push_back({.Mesh = mesh,
                         .Look = std::make_shared<Look>(look),
                         .Range = mesh->Data().SubMeshes[0],
                         .Place = place});
}

}  // namespace

void Gizmos::SetShown(bool isShown) {
  *IsShown = isShown;
}

void Gizmos::AddTo(Frame& frame) {
  if (!*IsShown) return;
  Gizmos gizmos;
  for (const IGizmoSource* source : App::Current().Scenes().FindAll<IGizmoSource>()) {
    // A source must also be a Component: the cast to a reference throws std::bad_cast otherwise.
    const auto& component = dynamic_cast<const Component&>(*source);
    if (component.IsEnabled() &&
        Layers::IsInMask(component.Owner()->Layer, frame.From.CullingMask)) {
      source->DrawGizmos(gizmos);
    }
  }
  for (const Block& block : gizmos._blocks) AddDraw(frame, Mesh::Cube(), block.Place, block.Tint);
  Lines lines(frame.From, LineWidth);
  for (const Stroke& each : gizmos._strokes) lines.Add(each.From, each.To, each.Tint, each.Tint);
  AddDraw(frame, lines.TakeMesh(), {}, Color::White());
}

void Gizmos::Line(Vector3 from, Vector3 to, const Color& color) {
  _strokes.push_back({from, to, color});
}

void Gizmos::WireSphere(Vector3 center, float radius, const Color& color) {
  // One ring for each pair of axes: 0 and 1, 1 and 2, 2 and 0. With a radius of 2, step 12 of 48
  // is a quarter turn and lies 2 along the second axis.
  for (int axis = 0; axis < 3; ++axis) {
    const auto onRing = [&](int step) {
      Vector3 point = center;
      point[axis] += radius * std::cos(2 * Math::Pi * step / StrokesOfARing);
      point[(axis + 1) % 3] += radius * std::sin(2 * Math::Pi * step / StrokesOfARing);
      return point;
    };
    // The last stroke ends at step 48, a full turn, which closes the ring.
    for (int step = 0; step < StrokesOfARing; ++step) Line(onRing(step), onRing(step + 1), color);
  }
}

void Gizmos::WireMesh(std::span<const Vector3> positions, std::span<const std::uint32_t> indices,
                      const Matrix4& place, const Color& color) {
  for (const auto& [from, to] : Wires::EdgesOf(positions, indices)) {
    Line(place.MultiplyPoint(from), place.MultiplyPoint(to), color);
  }
}

void Gizmos::WireBox(const Matrix4& place, const Color& color) {
  const MeshData& cube = Mesh::Cube()->Data();
  WireMesh(cube.Positions, cube.Indices, place, color);
}

void Gizmos::Box(const Matrix4& place, const Color& color) {
  _blocks.push_back({place, color});
}

}  // namespace Zorvan
