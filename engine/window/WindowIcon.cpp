/*
 * Makes the window's icon out of an asset picture; if the file, its decoding or the surface fails,
 * the window is left as it was.
 */
#include "engine/window/WindowIcon.h"

#include <SDL.h>

#include <algorithm>
#include <memory>

#include "engine/assets/AssetFolder.h"
#include "engine/graphics/Texture.h"

namespace Zorvan {

void ShowIcon(SDL_Window* window) {
  const auto file = ReadAssetFile("icon.png");
  const auto picture = file ? Texture::Decode(*file) : nullptr;
  if (!picture) return;
  const int width = picture->Width(), height = picture->Height();
  const std::unique_ptr<SDL_Surface, decltype(&SDL_FreeSurface)> icon(
      SDL_CreateRGBSurfaceWithFormat(0, width, height, 32, SDL_PIXELFORMAT_RGBA32),
      &SDL_FreeSurface);
  if (!icon) return;
  // The picture starts at its bottom row, the surface at its top: of 64 rows, row 0 takes row 63.
  for (int row = 0; row < height; ++row) {
    std::ranges::copy(
        picture->Pixels().subspan((height - 1 - row) * width, width),
        reinterpret_cast<Color32*>(static_cast<char*>(icon->pixels) + row * icon->pitch));
  }
  SDL_SetWindowIcon(window, icon.get());
}

}  // namespace Zorvan
