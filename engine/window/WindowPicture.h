#pragma once

#include <vector>

#include "engine/graphics/Rect.h"

struct SDL_Renderer;
struct SDL_Texture;
struct SDL_Window;

namespace Zorvan {

class Painter;
class Texture;

// Brings the world and the canvases over it to a window. The canvases stay in a texture, of which
// only what has changed is uploaded.
class WindowPicture {
 public:
  // Without a graphics card it copies plainly, which is quicker than OpenGL in software.
  WindowPicture(SDL_Window* window, bool usesGraphicsCard);
  ~WindowPicture();
  WindowPicture(const WindowPicture&) = delete;

  // Areas with y down.
  void UpdateCanvases(const Painter& canvases, std::vector<Rect> changed);
  // The world is stretched over the window; without one the canvases cover it.
  void Show(const Texture* world);

 private:
  struct Layer {
    // False when it was made anew, and is empty.
    bool Fit(SDL_Renderer* renderer, int width, int height, bool hasAlpha);

    SDL_Texture* Handle = nullptr;
    int Width = 0;
    int Height = 0;
  };

  void UploadWorld(const Texture& world);

  SDL_Renderer* _renderer = nullptr;
  Layer _canvases, _world;
};

}  // namespace Zorvan
