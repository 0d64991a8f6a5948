#pragma once

#include <optional>
#include <vector>

#include "engine/math/Vector3.h"

namespace Zorvan::Studio {

// Finds what rays hit among many triangles.
class Tracer {
 public:
  struct Triangle {
    Vector3 Corner;
    Vector3 ToSecond;
    Vector3 ToThird;
    int Owner;
  };
  struct Hit {
    float Distance;
    bool IsFront;
    int Owner;
  };

  explicit Tracer(std::vector<Triangle> triangles);

  // The nearest hit; the triangles of `ignored` let the ray pass.
  std::optional<Hit> Cast(Vector3 from, Vector3 direction, float reach, int ignored = -1) const;

 private:
  // A leaf has Count triangles from First on; otherwise its children are First and First + 1.
  struct Branch {
    Vector3 Low;
    Vector3 High;
    int First;
    int Count;
  };
  void Split(int index);

  std::vector<Triangle> _triangles;
  std::vector<Branch> _branches;
};

}  // namespace Zorvan::Studio
