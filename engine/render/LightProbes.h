#pragma once

#include <cstdint>
#include <unordered_map>

#include "engine/render/MeshData.h"
#include "engine/store/SecretHash.h"

namespace Zorvan {

// The baked light of a place, for what moves through it. Nothing is stored for it: the probes are
// gathered from the vertices that face up, so whoever stands somewhere is lit like the ground.
//   LightProbes probes;
//   probes.Gather(mesh.Data(), object->LocalToWorld());
//   BakedLight here = probes.Sample(avatar->Position());
class LightProbes {
 public:
  // Does nothing for a mesh without baked light.
  void Gather(const MeshData& mesh, const Matrix4& toWorld);
  // Open sky and no lamps where no baked ground is near.
  BakedLight Sample(Vector3 position) const;

 private:
  struct Probe {
    Vector3 Lamplight;
    float Open = 0;
    float Weight = 0;
  };

  const Probe* Below(int x, int y, int z) const;

  std::unordered_map<std::uint64_t, Probe, SecretHash> _probes;
};

}  // namespace Zorvan
