#pragma once

#include "studio/kit/Kit.h"
#include "studio/kit/Tracer.h"

namespace Zorvan::Studio {

// Traces occlusion and lamplight, so that a pixel costs the same however many lamps there are.
class Baker {
 public:
  // What is farther away than `reach` does not darken a point. In the open air lamps leave the
  // dark between them, where a room's walls would spread their light.
  Baker(const Kit& kit, float reach, bool isOpenAir = false);

  // Lights the kit's points, and takes out the patches that nobody can see.
  void Bake(Kit& kit) const;

  struct Light {
    Vector3 Lamplight;
    float Open = 1;
    bool IsBuried = false;
  };
  // `normal` is zero for a point in the air, which is lit from all sides.
  Light LightAt(Vector3 position, Vector3 normal) const;

 private:
  Vector3 LamplightAt(Vector3 position, Vector3 normal, float open) const;
  bool IsCovered(const Patch& patch, int index) const;

  std::vector<Kit::Lamplight> _lamps;
  float _reach;
  bool _isOpenAir;
  Tracer _tracer;
};

}  // namespace Zorvan::Studio
