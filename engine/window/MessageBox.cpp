#include "engine/window/MessageBox.h"

#include <SDL.h>

#include "engine/window/Window.h"

namespace Zorvan {

bool ShowMessageBox(const std::string& title, const std::string& text) {
  return Window::IsPossible() && SDL_ShowSimpleMessageBox(SDL_MESSAGEBOX_ERROR, title.c_str(),
                                                          text.c_str(), nullptr) == 0;
}

}  // namespace Zorvan
