#pragma once

#include <GLES3/gl3.h>

namespace Zorvan {

// A frame buffer with its textures.
class GlTarget {
 public:
  enum class Kind { Color, ColorAndDepth, ShadowMap };

  GlTarget(int width, int height, Kind kind);
  ~GlTarget();
  GlTarget(const GlTarget&) = delete;

  // For drawing into all of it.
  void Bind() const;

  const int Width;
  const int Height;
  const Kind What;
  GLuint Buffer = 0;
  GLuint ColorTexture = 0;
  GLuint DepthTexture = 0;
};

}  // namespace Zorvan
