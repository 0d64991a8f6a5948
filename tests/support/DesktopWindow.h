/*
 * Opens an SDL window without a real display and ties it to an app's frames. The input phase
 * copies the window's size to the Screen, and the end of the frame lets the WindowShape follow the
 * Screen. Both callbacks share the handle, so the window stays open until they are gone too.
 */
#pragma once

#include <SDL.h>

#include <cstdlib>
#include <memory>

#include "engine/drive/AppDriver.h"
#include "engine/window/Screen.h"
#include "engine/window/WindowShape.h"

namespace Zorvan {

// An app's window on SDL's own dummy display: it follows the screen, as a real one does.
class DesktopWindow {
 public:
  explicit DesktopWindow(AppDriver& app) : _app(app) {
    // Must come before the video subsystem starts, which is when SDL chooses its driver.
    setenv("SDL_VIDEODRIVER", "dummy", 1);
    SDL_InitSubSystem(SDL_INIT_VIDEO);
    _handle = {SDL_CreateWindow("", 0, 0, 405, 720, SDL_WINDOW_RESIZABLE), [](SDL_Window* window) {
                 SDL_DestroyWindow(window);
                 SDL_QuitSubSystem(SDL_INIT_VIDEO);
               }};
    app.In([] { Screen::Current().SetInWindow(true); });
    const auto shape = std::make_shared<WindowShape>(_handle.get());
    app.GetApp().OnPhase(FramePhase::Input, [window = _handle] {
      const SDL_Point size = SizeOf(window.get());
      Screen::Current().Resize(size.x, size.y);
    });
    app.GetApp().OnPhase(FramePhase::EndOfFrame,
                         [shape, window = _handle] { shape->Follow(Screen::Current()); });
    app.Frames(1);
  }

  SDL_Point Size() const { return SizeOf(_handle.get()); }
  // By the user's hand.
  void Resize(SDL_Point size) {
    SDL_SetWindowSize(_handle.get(), size.x, size.y);
    // The input phase of this frame brings the new size to the Screen.
    _app.Frames(1);
  }

 private:
  static SDL_Point SizeOf(SDL_Window* window) {
    SDL_Point size{};
    SDL_GetWindowSize(window, &size.x, &size.y);
    return size;
  }

  AppDriver& _app;
  std::shared_ptr<SDL_Window> _handle;
};

}  // namespace Zorvan
