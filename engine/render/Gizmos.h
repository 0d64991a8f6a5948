#pragma once

#include <cstdint>
#include <span>
#include <vector>

#include "engine/graphics/Color.h"
#include "engine/math/Matrix4.h"

namespace Zorvan {

class Gizmos;
struct Frame;

// For components that have something to show to those who build a place.
struct IGizmoSource {
  virtual void DrawGizmos(Gizmos& gizmos) const = 0;
};

// Lines and panes that show what can't be seen otherwise. Cameras draw them only while they are
// switched on, as `zorvan --gizmos` does.
//   void Zone::DrawGizmos(Gizmos& gizmos) const {   // an IGizmoSource
//     gizmos.WireSphere(Owner()->Position(), _reach, Gizmos::Yellow);
//   }
class Gizmos {
 public:
  static constexpr Color Yellow{1, 0.92156863f, 0.015686275f}, Red{1, 0, 0}, Black{0, 0, 0};

  static void SetShown(bool isShown);
  // Those of all sources that are enabled and on a layer of the picture.
  static void AddTo(Frame& frame);

  void Line(Vector3 from, Vector3 to, const Color& color);
  void WireSphere(Vector3 center, float radius, const Color& color);
  void WireMesh(std::span<const Vector3> positions, std::span<const std::uint32_t> indices,
                const Matrix4& place, const Color& color);
  // The matrix places a cube of 1 around the origin.
  void WireBox(const Matrix4& place, const Color& color);
  void Box(const Matrix4& place, const Color& color);

 private:
  struct Stroke {
    Vector3 From, To;
    Color Tint;
  };
  struct Block {
    Matrix4 Place;
    Color Tint;
  };

  std::vector<Stroke> _strokes;
  std::vector<Block> _blocks;
};

}  // namespace Zorvan
