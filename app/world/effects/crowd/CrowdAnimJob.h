#pragma once

#include <span>

#include "app/world/effects/crowd/Crowd.h"

namespace Zorvan {

// Lays out a crowd. Each body is written alone, so any number of threads may share the work.
struct CrowdAnimJob {
  void Execute(int i) const {
    const auto [block, stand] = config.GetCoordinatesFromIndex(i);
    const std::uint32_t seed = 2 * (static_cast<std::uint32_t>(i) + seedOffset);
    scales[i] = config.GetBodyScaleBias(seed + 123);
    radians[i] = config.GetBodyRadianOffset(seed + 124);
    matrices[i] = config.GetBodyMatrix(config.GetPositionOnPlane(block, stand), xform, time,
                                       scales[i], seed + 125);
  }

  Crowd config;
  Matrix4 xform;
  float time = 0;
  int seedOffset = 0;
  std::span<Matrix4> matrices;
  std::span<float> scales;
  std::span<float> radians;
};

}  // namespace Zorvan
