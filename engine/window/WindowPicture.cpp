/*
 * Draws the window: the world's picture at the bottom, the painter's canvases over it, and the
 * surroundings where the screen leaves room beside it. Show uploads world and canvases into
 * streaming textures that are kept between calls, so of the canvases just the changed areas are
 * sent. When their texture is made anew, they are sent whole.
 */
#include "engine/window/WindowPicture.h"

#include <SDL.h>

#include <stdexcept>

#include "engine/graphics/Painter.h"
#include "engine/graphics/Texture.h"

namespace Zorvan {

namespace {

// Hands each row of an area of a texture to `fill`, from the top.
template <class F>
void FillRows(SDL_Texture* texture, const SDL_Rect& area, F fill) {
  void* pixels = nullptr;
  int pitch = 0;
  if (SDL_LockTexture(texture, &area, &pixels, &pitch) != 0)
    throw std::runtime_error(SDL_GetError());
  for (int row = 0; row < area.h; ++row) {
    fill(area.y + row, reinterpret_cast<std::uint32_t*>(static_cast<char*>(pixels) + row * pitch));
  }
  SDL_UnlockTexture(texture);
}

// The painter has alpha multiplied in, and not every renderer can blend that.
std::uint32_t Straight(std::uint32_t pixel) {
  // Divides by alpha in 16-bit fixed point: at alpha 128 the scale is 130560, and a red of 64
  // comes out as 128. The largest product, 255 * (255 << 16), still fits 32 bits with the rounding
  // added.
  const std::uint32_t alpha = pixel >> 24;
  if (alpha == 255 || alpha == 0) return pixel;
  const std::uint32_t scale = (255 << 16) / alpha;
  const auto channel = [&](int shift) {
    return std::min(((pixel >> shift & 255) * scale + 0x8000) >> 16, 255u) << shift;
  };
  return alpha << 24 | channel(16) | channel(8) | channel(0);
}

SDL_Renderer* CreateRenderer(SDL_Window* window, bool usesGraphicsCard) {
  const std::string_view desktop = SDL_GetCurrentVideoDriver();
  SDL_Renderer* renderer = nullptr;
  if (usesGraphicsCard) {
    renderer = SDL_CreateRenderer(window, -1, SDL_RENDERER_PRESENTVSYNC);
  } else if (desktop == "wayland") {
    // It has no plain copy. SDL's own way round goes through OpenGL too, and only in points.
    renderer = SDL_CreateRenderer(window, -1, 0);
  }
  // The graphics card may have been refused above; the plain renderer is the last try before
  // giving up.
  if (!renderer) {
    if (desktop == "x11") SDL_SetHint(SDL_HINT_FRAMEBUFFER_ACCELERATION, "0");
    renderer = SDL_CreateRenderer(window, -1, SDL_RENDERER_SOFTWARE);
  }
  if (!renderer) throw std::runtime_error(SDL_GetError());
  return renderer;
}

}  // namespace

// The surroundings are built with the renderer, so the class has to declare _renderer before them.
WindowPicture::WindowPicture(SDL_Window* window, bool usesGraphicsCard)
    : _renderer(CreateRenderer(window, usesGraphicsCard)), _surroundings(_renderer) {}

WindowPicture::~WindowPicture() {
  // SDL frees a renderer's textures with it, so the layers need no cleanup of their own. The
  // window must still exist here; State's destructor resets the picture first for that.
  SDL_DestroyRenderer(_renderer);
}

SDL_Point WindowPicture::Room() const {
  SDL_Window* window = SDL_RenderGetWindow(_renderer);
  SDL_RendererInfo info{};
  SDL_GetRendererInfo(_renderer, &info);
  SDL_Point room{};
  // The plain renderer is measured in points: at a density of 2, a window 800 points wide gives
  // 800 here, and 1600 with the graphics card.
  const bool isPlain = info.flags & SDL_RENDERER_SOFTWARE;
  (isPlain ? SDL_GetWindowSize : SDL_GetWindowSizeInPixels)(window, &room.x, &room.y);
  return room;
}

// True means that the old contents still hold; after false the caller has to fill the whole
// texture.
bool WindowPicture::Layer::Fit(SDL_Renderer* renderer, int width, int height, bool hasAlpha) {
  if (Handle && Width == width && Height == height) return true;
  if (Handle) SDL_DestroyTexture(Handle);
  Width = width;
  Height = height;
  Handle =
      SDL_CreateTexture(renderer, hasAlpha ? SDL_PIXELFORMAT_ARGB8888 : SDL_PIXELFORMAT_XRGB8888,
                        SDL_TEXTUREACCESS_STREAMING, width, height);
  if (!Handle) throw std::runtime_error(SDL_GetError());
  SDL_SetTextureScaleMode(Handle, SDL_ScaleModeLinear);
  return false;
}

void WindowPicture::UploadCanvases(const Painter& canvases, std::vector<Rect> changed) {
  const Rect all(0, 0, canvases.Width(), canvases.Height());
  if (!_canvases.Fit(_renderer, canvases.Width(), canvases.Height(), true)) changed = {all};
  for (const Rect& each : changed) {
    const Rect area = each.Intersection(all);
    if (area.IsEmpty()) continue;
    const SDL_Rect place{static_cast<int>(area.X), static_cast<int>(area.Y),
                         static_cast<int>(area.Width), static_cast<int>(area.Height)};
    FillRows(_canvases.Handle, place, [&](int y, std::uint32_t* row) {
      const std::uint32_t* from = canvases.Pixels() + y * _canvases.Width + place.x;
      std::transform(from, from + place.w, row, Straight);
    });
  }
}

void WindowPicture::UploadWorld(const Texture& world) {
  const int width = world.Width(), height = world.Height();
  _world.Fit(_renderer, width, height, false);
  FillRows(_world.Handle, {0, 0, width, height}, [&](int y, std::uint32_t* row) {
    // The world starts at its bottom row, SDL's texture at its top: of 1080 rows, row 0 takes row
    // 1079.
    const Color32* from = &world.Pixels()[static_cast<std::size_t>(height - 1 - y) * width];
    std::transform(from, from + width, row,
                   [](Color32 c) -> std::uint32_t { return c.R << 16 | c.G << 8 | c.B; });
  });
}

void WindowPicture::Show(const Painter& canvases, std::vector<Rect> changed, const Texture* world,
                         const SDL_Rect& place) {
  UploadCanvases(canvases, std::move(changed));
  if (place.x > 0 || place.y > 0) {
    _surroundings.Draw(canvases, world, place);
  } else {
    _surroundings.Cover();
  }
  if (world) {
    UploadWorld(*world);
    SDL_RenderCopy(_renderer, _world.Handle, nullptr, &place);
  }
  // Over a world the canvases must let it show through; without one they replace what lies below,
  // whatever their alpha.
  SDL_SetTextureBlendMode(_canvases.Handle, world ? SDL_BLENDMODE_BLEND : SDL_BLENDMODE_NONE);
  SDL_RenderCopy(_renderer, _canvases.Handle, nullptr, &place);
  SDL_RenderPresent(_renderer);
}

}  // namespace Zorvan
