#pragma once

#include "engine/render/gl/Geometry.h"
#include "engine/render/gl/GlCopies.h"
#include "engine/render/gl/Programs.h"

namespace Zorvan {

// What all passes work with.
struct GlTools {
  enum Sampling { Repeating, Clamped, Smooth, Plain, Exact, Comparing, SamplingCount };

  explicit GlTools(bool isSoftware);

  void Bind(TextureUnit unit, GLuint texture, Sampling sampling);
  // So that no texture is read while it is drawn into.
  void UnbindAll();

  GlCopies Copies;
  Zorvan::Programs Programs;
  Zorvan::Geometry Geometry;
  // Counts the passes, for what programs remember of their values.
  std::uint64_t Pass = 0;

 private:
  GLuint _samplers[SamplingCount] = {};
  std::pair<GLuint, Sampling> _bound[ShadowUnit + 1] = {};
};

}  // namespace Zorvan
