#include "engine/window/WindowShape.h"

#include <SDL.h>

#include <algorithm>

#include "engine/window/Screen.h"
#include "engine/window/WindowMemory.h"

namespace Zorvan {

namespace {

constexpr Uint32 FillsDesktop = SDL_WINDOW_MAXIMIZED | SDL_WINDOW_FULLSCREEN_DESKTOP;

bool AreEqual(SDL_Point a, SDL_Point b) {
  return a.x == b.x && a.y == b.y;
}

}  // namespace

SDL_Point WindowShape::UsualSize(int display) {
  SDL_Rect room{0, 0, 1080, 1920};
  SDL_GetDisplayUsableBounds(display, &room);
  const int height = std::min({1920, room.h * 9 / 10, room.w * 16 / 9});
  return {height * 9 / 16, height};
}

SDL_Point WindowShape::Size() const {
  SDL_Point size{};
  SDL_GetWindowSize(_window, &size.x, &size.y);
  return size;
}

void WindowShape::Follow(const Screen& screen) {
  const bool isLandscape = screen.IsLandscape();
  if (isLandscape == _wasLandscape) return;
  _wasLandscape = isLandscape;
  if (!screen.IsInset() || SDL_GetWindowFlags(_window) & FillsDesktop) return;
  if (isLandscape) {
    _former = Size();
    _widened = Fitting({_former.y, _former.x});
    ResizeAboutMiddle(_widened);
  } else if (AreEqual(Size(), _widened)) {
    ResizeAboutMiddle(_former);
  }
}

void WindowShape::ToggleFullScreen() {
  const bool isFull = SDL_GetWindowFlags(_window) & SDL_WINDOW_FULLSCREEN_DESKTOP;
  SDL_SetWindowFullscreen(_window, isFull ? 0 : SDL_WINDOW_FULLSCREEN_DESKTOP);
}

void WindowShape::TellTo(WindowMemory& memory) const {
  const Uint32 flags = SDL_GetWindowFlags(_window);
  if (flags & (SDL_WINDOW_MINIMIZED | SDL_WINDOW_FULLSCREEN_DESKTOP)) return;
  memory.KeepMaximized(flags & SDL_WINDOW_MAXIMIZED);
  if (flags & SDL_WINDOW_MAXIMIZED) return;
  const SDL_Point now = Size();
  const SDL_Point size = _wasLandscape && AreEqual(now, _widened) ? _former : now;
  SDL_Point place{};
  SDL_GetWindowPosition(_window, &place.x, &place.y);
  // A window is placed by its frame.
  int top = 0, left = 0;
  SDL_GetWindowBordersSize(_window, &top, &left, nullptr, nullptr);
  memory.Keep({place.x - left + (now.x - size.x) / 2, place.y - top + (now.y - size.y) / 2, size.x,
               size.y});
}

SDL_Point WindowShape::Fitting(SDL_Point size) const {
  SDL_Rect room{};
  if (SDL_GetDisplayUsableBounds(SDL_GetWindowDisplayIndex(_window), &room) != 0) return size;
  int top = 0, left = 0, bottom = 0, right = 0;
  SDL_GetWindowBordersSize(_window, &top, &left, &bottom, &right);
  const float scale = std::min({1.f, static_cast<float>(room.w - left - right) / size.x,
                                static_cast<float>(room.h - top - bottom) / size.y});
  return {static_cast<int>(size.x * scale), static_cast<int>(size.y * scale)};
}

void WindowShape::ResizeAboutMiddle(SDL_Point size) {
  const SDL_Point before = Size();
  SDL_Point place{};
  SDL_GetWindowPosition(_window, &place.x, &place.y);
  SDL_SetWindowSize(_window, size.x, size.y);
  SDL_Rect room{};
  if (SDL_GetDisplayUsableBounds(SDL_GetWindowDisplayIndex(_window), &room) != 0) return;
  int top = 0, left = 0, bottom = 0, right = 0;
  SDL_GetWindowBordersSize(_window, &top, &left, &bottom, &right);
  const auto within = [](int wanted, int size, int from, int to) {
    return std::max(std::min(wanted, to - size), from);
  };
  SDL_SetWindowPosition(_window,
                        within(place.x + (before.x - size.x) / 2, size.x, room.x + left,
                               room.x + room.w - right),
                        within(place.y + (before.y - size.y) / 2, size.y, room.y + top,
                               room.y + room.h - bottom));
}

}  // namespace Zorvan
