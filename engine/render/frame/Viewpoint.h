#pragma once

#include "engine/graphics/Rect.h"
#include "engine/math/Bounds.h"
#include "engine/math/Matrix4.h"

namespace Zorvan {

class Camera;

// From where and through which lens a picture is taken.
class Viewpoint {
 public:
  Viewpoint() = default;
  Viewpoint(const Matrix4& view, const Matrix4& projection, int width, int height, int mask);
  static Viewpoint Of(const Camera& camera);

  bool Sees(const Bounds& bounds) const;
  // The share of the picture's height that something of this size covers.
  float ScreenHeightOf(Vector3 center, float size) const;
  // How far away it would seem through a lens of 60 degrees.
  float SeemingDistance(float distance) const;
  // The part of the picture, from 0 to 1, that holds the bounds.
  Rect ViewportAround(const Bounds& bounds) const;
  bool IsOrthographic() const { return Projection(3, 2) == 0; }
  // A view is a mirroring by itself, as it changes hands; a second one undoes that.
  bool IsMirrored() const { return View.Determinant3() > 0; }

  Matrix4 View, Projection, ToClip;
  Vector3 Eye;
  int Width = 1;
  int Height = 1;
  int CullingMask = -1;
  // Half the height that is seen from a metre away; without perspective, from anywhere.
  float Spread = 1;
  // Levels of detail are chosen as if things were this many times as large.
  float Detail = 1;

 private:
  Vector4 _planes[6];
};

}  // namespace Zorvan
