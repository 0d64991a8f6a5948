#pragma once

#include <functional>
#include <memory>
#include <string>

namespace Zorvan {

class App;

// Shows the app's picture on the desktop and feeds its input. Without a window the app runs the
// same; ScreenPicture has the picture then.
class Window {
 public:
  struct Options {
    std::string Title = "Zorvan";
    // 0 fits the screen of the machine.
    int Width = 0;
    int Height = 0;
    // A file that remembers where the user has left the window; none if empty.
    std::string Memory;
    // It takes gamepads, and does not open without OpenGL.
    bool ShowsWorld = true;
  };

  explicit Window(App& app, Options options);
  ~Window();
  Window(const Window&) = delete;

  // Whether there is a display to open a window on.
  static bool IsPossible();

  // Feeds what has happened since the last call; false when the user has closed the window.
  bool Pump();
  // Shows what the last frame has changed and waits for the display's next picture.
  void Present();
  // Frames until the window is closed or the app quits. `beside` runs before each, and also while
  // the app is put away.
  void Run(const std::function<void()>& beside = nullptr);
  // Brings it back and to the front, as far as the desktop allows.
  void Raise();

 private:
  struct State;
  std::unique_ptr<State> _state;
};

}  // namespace Zorvan
