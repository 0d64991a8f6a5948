#pragma once

#include <functional>
#include <optional>

#include "engine/math/Bounds.h"
#include "engine/math/Matrix4.h"
#include "engine/math/Ray.h"

namespace Zorvan {

class CollisionMesh;

// Where two solids are nearest to each other, or where one meets another.
struct Contact {
  // Below zero by as much as they overlap; of a ray or a sweep, how far it got.
  float Distance = 0;
  // On the other solid, and away from it.
  Vector3 Point;
  Vector3 Normal = Vector3::Up();
};

// A shape as it stands in the world. All but a mesh are convex.
struct Solid {
  enum class Form { None, Round, Box, Triangle, Mesh };

  // All within the radius of the line between two points: a sphere or a capsule.
  static Solid Round(Vector3 from, Vector3 to, float radius);
  // The matrix places a cube from -1 to 1.
  static Solid Box(const Matrix4& place);
  static Solid Triangle(Vector3 a, Vector3 b, Vector3 c);
  static Solid Mesh(const CollisionMesh* mesh, const Matrix4& place, bool isFilled = false);

  Bounds WorldBounds() const;
  Solid Moved(Vector3 offset) const;
  // Itself, or the triangles of a mesh that may touch the box.
  void VisitConvexParts(const Bounds& near, const std::function<void(const Solid&)>& visit) const;

  // Of a mesh: whether it is closed around the point.
  bool Encloses(Vector3 point) const;
  Vector3 ClosestPoint(Vector3 point) const;
  // None from inside.
  std::optional<Contact> Raycast(const Ray& ray, float distance, bool hitsBackfaces) const;
  bool Overlaps(const Solid& other) const;

  // Of convex solids only. A sweep ends `gap` short of the other, and meets nothing that it is
  // leaving or passing.
  Contact ContactWith(const Solid& other) const;
  bool OverlapsConvex(const Solid& other) const;
  std::optional<Contact> Sweep(Vector3 direction, float distance, const Solid& other,
                               float gap = 0) const;

  bool operator==(const Solid&) const = default;

  Form Kind = Form::None;
  // The ends of a round solid, the corners of a triangle.
  Vector3 A, B, C;
  float Radius = 0;
  Matrix4 Place;
  const CollisionMesh* Triangles = nullptr;
  // What the mesh encloses belongs to it.
  bool IsFilled = false;
};

}  // namespace Zorvan
