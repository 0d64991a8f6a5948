#pragma once

#include <memory>
#include <span>
#include <stdexcept>
#include <string>

#include "engine/graphics/Color.h"

namespace Zorvan {

class RenderTexture;

class GraphicsError : public std::runtime_error {
 public:
  using std::runtime_error::runtime_error;
};

// The process's one OpenGL ES context, on a thread of its own: all apps share its meshes, textures
// and programs, and no window system's context gets in its way. It lies on the graphics card where
// there is one and else on the software rasteriser, and starts when the first picture is asked for.
class Gpu {
 public:
  // All throw a GraphicsError of one line where there is no OpenGL.
  static void Start();
  static bool IsSoftware();
  // Draws what the target has been given. Rows run from the lowest; alpha is multiplied in.
  static void Read(const std::shared_ptr<RenderTexture>& target, std::span<Color32> pixels);
  // Takes over all that the target's frames show, so that Read may run on another thread while the
  // app goes on.
  static void Prepare(const std::shared_ptr<RenderTexture>& target);

  // How many frames and shadow maps the process has drawn.
  static int FramesDrawn();
  static int ShadowMapsDrawn();
};

}  // namespace Zorvan
