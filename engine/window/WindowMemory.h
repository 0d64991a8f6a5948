#pragma once

#include <SDL_rect.h>

#include <string>

namespace Zorvan {

// Keeps in a file where the user has left a window, so that the next one opens there.
class WindowMemory {
 public:
  explicit WindowMemory(std::string path);
  ~WindowMemory();
  WindowMemory(const WindowMemory&) = delete;

  // The place and the size, if a display still has them; whether the window is maximised.
  bool Recall(SDL_Rect& area) const;
  void Keep(const SDL_Rect& area) { _area = area; }
  void KeepMaximized(bool isMaximized) { _isMaximized = isMaximized; }

 private:
  std::string _path;
  SDL_Rect _area{};
  bool _isMaximized = false;
};

}  // namespace Zorvan
