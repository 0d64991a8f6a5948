/*
 * Fills the renderer's target with a blurred, darkened likeness of the picture. Draw samples the
 * canvases and the world into a coarse grid of tones, which persists between calls so that colours
 * can glide, and uploads the grid as a tiny texture that is stretched over everything. The place
 * of the picture is covered too, so the picture has to be drawn afterwards.
 */
#include "engine/window/Surroundings.h"

#include <SDL.h>

#include <algorithm>
#include <cmath>
#include <cstdint>

#include "engine/graphics/Painter.h"
#include "engine/graphics/Texture.h"

namespace Zorvan {

namespace {

// Of each cell so many points along each side count.
constexpr int Points = 4;
constexpr float Follow = 0.15f;
constexpr float Brightness = 0.5f;
constexpr float Variety = 0.45f;
constexpr int FramesBetween = 5;
// White screens would have grey sides.
constexpr Color32 Dusk{58, 48, 112, 255};
constexpr float DuskShare = 0.4f;

}  // namespace

Surroundings::Surroundings(SDL_Renderer* renderer) : _renderer(renderer) {
  SDL_RendererInfo info{};
  SDL_GetRendererInfo(renderer, &info);
  _staysOnWindow = info.flags & SDL_RENDERER_SOFTWARE;
}

void Surroundings::Draw(const Painter& canvases, const Texture* world, const SDL_Rect& place) {
  const bool isNew = !SDL_RectEquals(&place, &_place);
  // Black tones make TakeTones accept the next colours whole instead of gliding from those of the
  // old place.
  if (isNew) _tones = {};
  _place = place;
  // Only the world goes on by itself; a still screen may not show another picture for long.
  if (_staysOnWindow && world && !isNew && ++_frames % FramesBetween != 0) return;
  // With a software renderer and a world in an unchanged place, only every fifth call gets here;
  // the others leave the target as it is.
  TakeTones(canvases, world);
  Upload();
  SDL_RenderCopy(_renderer, _texture, nullptr, nullptr);
}

void Surroundings::TakeTones(const Painter& canvases, const Texture* world) {
  constexpr int across = Cells * Points;
  std::array<Tone, Cells * Cells> now;
  // The middle of each of the equal strips, which stays below the length: at ten pixels a point it
  // gives 5, 15, 25.
  const auto at = [](int point, int length) { return (2 * point + 1) * length / (2 * across); };
  for (int y = 0; y < across; ++y) {
    const std::uint32_t* row =
        canvases.Pixels() + static_cast<std::size_t>(at(y, canvases.Height())) * canvases.Width();
    for (int x = 0; x < across; ++x) {
      const std::uint32_t pixel = row[at(x, canvases.Width())];
      // Whole division finds the cell: the point at x 5, y 9 falls into column 1 of row 2.
      Tone& tone = now[y / Points * Cells + x / Points];
      tone.R += pixel >> 16 & 255;
      tone.G += pixel >> 8 & 255;
      tone.B += pixel & 255;
      if (!world) continue;
      // The canvas colour is added in full and the world by what the alpha lets through, which
      // suits premultiplied colours. An alpha of 51 lets 0.8 through.
      const float through = (255 - (pixel >> 24)) / 255.f;
      // The rows of the world run from the bottom up, those of the canvases from the top down.
      const int down = world->Height() - 1 - at(y, world->Height());
      const Color32 behind =
          world->Pixels()[static_cast<std::size_t>(down) * world->Width() + at(x, world->Width())];
      tone.R += behind.R * through;
      tone.G += behind.G * through;
      tone.B += behind.B * through;
    }
  }
  // Bright buttons would draw the eye to where nothing is.
  Tone all;
  for (const Tone& tone : now) {
    all.R += tone.R / now.size();
    all.G += tone.G / now.size();
    all.B += tone.B / now.size();
  }
  for (Tone& tone : now) {
    // Draws each cell towards the average: with an average of 100, 200 becomes 145.
    tone = {std::lerp(all.R, tone.R, Variety), std::lerp(all.G, tone.G, Variety),
            std::lerp(all.B, tone.B, Variety)};
  }
  const bool isFirst =
      std::ranges::all_of(_tones, [](const Tone& t) { return t.R + t.G + t.B == 0; });
  // With a world each taking covers 0.15 of the difference, so 100 on its way to 200 goes to 115
  // and then to 127.75. Without one the tones are taken at once.
  const float share = isFirst || !world ? 1 : Follow;
  for (std::size_t i = 0; i < now.size(); ++i) {
    const auto follow = [share](float& tone, float sum) {
      // The sums hold 16 points a cell and are divided only here.
      tone += (sum / (Points * Points) - tone) * share;
    };
    follow(_tones[i].R, now[i].R);
    follow(_tones[i].G, now[i].G);
    follow(_tones[i].B, now[i].B);
  }
}

void Surroundings::Upload() {
  if (!_texture) {
    _texture = SDL_CreateTexture(_renderer, SDL_PIXELFORMAT_XRGB8888, SDL_TEXTUREACCESS_STATIC,
                                 Cells, Cells);
    SDL_SetTextureScaleMode(_texture, SDL_ScaleModeLinear);
  }
  std::array<std::uint32_t, Cells * Cells> pixels;
  std::ranges::transform(_tones, pixels.begin(), [](const Tone& tone) {
    const auto channel = [](float value, float dusk, int shift) {
      // Halves the tone, then mixes in the dusk: a red of 200 becomes 100 and then 83.
      const float mixed = std::lerp(value * Brightness, dusk, DuskShare);
      return static_cast<std::uint32_t>(std::clamp(mixed, 0.f, 255.f)) << shift;
    };
    return channel(tone.R, Dusk.R, 16) | channel(tone.G, Dusk.G, 8) | channel(tone.B, Dusk.B, 0);
  });
  SDL_UpdateTexture(_texture, nullptr, pixels.data(), Cells * sizeof(std::uint32_t));
}

}  // namespace Zorvan
