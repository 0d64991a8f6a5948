#pragma once

#include <memory>

#include "engine/render/ParticleSystem.h"

namespace Zorvan {

// The engine's own pictures, painted at their first use and shared by the process.
struct BuiltInPictures {
  static std::shared_ptr<Texture> Blob();
  static std::shared_ptr<Texture> Moon();
  // Two by two; white is the lit side, black the shaded one.
  static std::shared_ptr<Texture> Clouds();
  static std::shared_ptr<Texture> Particle(ParticlePicture picture);
};

}  // namespace Zorvan
