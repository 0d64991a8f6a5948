#pragma once

#include <array>

struct SDL_Cursor;

namespace Zorvan {

// The mouse tells by its shape what a click there would do: press something, or put the caret into
// a text.
class MouseCursor {
 public:
  enum class Shape { Arrow, Hand, Beam };

  MouseCursor();
  ~MouseCursor();
  MouseCursor(const MouseCursor&) = delete;

  // By what lies under it.
  static Shape Wanted();
  void Follow();

 private:
  std::array<SDL_Cursor*, 3> _cursors;
  Shape _shown = Shape::Arrow;
};

}  // namespace Zorvan
