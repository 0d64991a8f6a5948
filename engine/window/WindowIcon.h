#pragma once

struct SDL_Window;

namespace Zorvan {

// Gives a window the app's picture, "icon.png" of its own files, by which task bars show it.
// Without that file the desktop shows its usual one.
void ShowIcon(SDL_Window* window);

}  // namespace Zorvan
