#pragma once

#include <SDL_rect.h>

#include <vector>

#include "engine/graphics/Rect.h"
#include "engine/window/Surroundings.h"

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

  // The window's size in pixels. Where the desktop measures in points of several pixels, a plain
  // copy has only the points.
  SDL_Point Room() const;
  // Both are stretched over `place`; without a world the canvases cover it. The changed areas of
  // the canvases have y down.
  void Show(const Painter& canvases, std::vector<Rect> changed, const Texture* world,
            const SDL_Rect& place);

 private:
  struct Layer {
    // False when it was made anew, and is empty.
    bool Fit(SDL_Renderer* renderer, int width, int height, bool hasAlpha);

    SDL_Texture* Handle = nullptr;
    int Width = 0;
    int Height = 0;
  };

  void UploadCanvases(const Painter& canvases, std::vector<Rect> changed);
  void UploadWorld(const Texture& world);

  SDL_Renderer* _renderer;
  Surroundings _surroundings;
  Layer _canvases, _world;
};

}  // namespace Zorvan
