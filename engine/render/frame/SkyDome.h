#pragma once

#include <cstdint>
#include <vector>

#include "engine/render/frame/Frame.h"

namespace Zorvan {

// Makes the draws of a sky from its material: a dome of colours, stars, the moon and clouds.
class SkyDome {
 public:
  void AddTo(Frame& frame, const Material& sky);

 private:
  struct Layer {
    std::shared_ptr<const Zorvan::Mesh> Mesh;
    std::shared_ptr<const Zorvan::Look> Look;
    // Degrees a second about the vertical.
    float Drift = 0;
  };

  void Build(const Material& sky);
  void AddLayer(MeshData mesh, Look look, float drift = 0);

  std::vector<Layer> _layers;
  std::uint64_t _version = 0;
};

}  // namespace Zorvan
