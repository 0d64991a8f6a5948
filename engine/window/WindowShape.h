#pragma once

#include <SDL_rect.h>

struct SDL_Window;

namespace Zorvan {

class Screen;

// A window's size on the desktop, which is never more than the desktop has.
class WindowShape {
 public:
  // An upright one that leaves some of the desktop free.
  static SDL_Point UsualSize();

  explicit WindowShape(SDL_Window* window) : _window(window) {}

  // Whether the app lies by its own wish, and not because the window is wide, is up to it; but in
  // an upright window it would be a thin strip. So that window is widened, if the desktop lets it,
  // and gets its former size back.
  void Follow(const Screen& screen);
  void ToggleFullScreen();

 private:
  void ResizeAboutMiddle(SDL_Point size);
  // The same proportions within the desktop.
  SDL_Point Fitting(SDL_Point size) const;
  SDL_Point Size() const;

  SDL_Window* _window;
  bool _wasLandscape = false;
  SDL_Point _former{}, _widened{};
};

}  // namespace Zorvan
