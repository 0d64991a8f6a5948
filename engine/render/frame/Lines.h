#pragma once

#include <memory>

#include "engine/render/MeshData.h"
#include "engine/render/frame/Viewpoint.h"

namespace Zorvan {

class Mesh;

// Lines for one picture: ribbons that face its eye and are as wide at every distance.
class Lines {
 public:
  // The width in pixels of a picture 960 long, and never below one of its own.
  Lines(const Viewpoint& from, float width);

  void Add(Vector3 a, Vector3 b, const Color& atA, const Color& atB);
  // None without any.
  std::shared_ptr<const Mesh> TakeMesh();

 private:
  Viewpoint _from;
  // In the world, a metre from the eye.
  float _halfWidth;
  MeshData _ribbons;
};

}  // namespace Zorvan
