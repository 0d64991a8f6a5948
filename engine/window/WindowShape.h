#pragma once

#include <SDL_rect.h>

struct SDL_Window;

namespace Zorvan {

class Screen;
class WindowMemory;

// A window's size on the desktop, which is never more than the desktop has.
class WindowShape {
 public:
  // An upright one that leaves some of the display free.
  static SDL_Point UsualSize(int display);

  explicit WindowShape(SDL_Window* window) : _window(window) {}

  // A screen that the app has laid down would be a thin strip in an upright window. So the window
  // is widened for as long, if the desktop lets it.
  void Follow(const Screen& screen);
  void ToggleFullScreen();
  // What the user has made of the window, not the app.
  void TellTo(WindowMemory& memory) const;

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
