#include "engine/window/WindowMemory.h"

#include <SDL_video.h>

#include <algorithm>
#include <fstream>

namespace Zorvan {

namespace {

// One that would hang over the edge, as when a larger display is gone, goes to the middle. The rest
// is for its frame.
void Fit(int& place, int& size, int from, int length) {
  if (place >= from && place + size <= from + length) return;
  size = std::min(size, length * 9 / 10);
  place = from + (length - size) / 2;
}

}  // namespace

WindowMemory::WindowMemory(std::string path) : _path(std::move(path)) {
  std::ifstream file(_path);
  SDL_Rect area{};
  bool isMaximized = false;
  if (!(file >> area.x >> area.y >> area.w >> area.h >> isMaximized)) return;
  _area = area;
  _isMaximized = isMaximized;
}

WindowMemory::~WindowMemory() {
  std::ofstream(_path) << _area.x << ' ' << _area.y << ' ' << _area.w << ' ' << _area.h << ' '
                       << _isMaximized << '\n';
}

bool WindowMemory::Recall(SDL_Rect& area) const {
  const SDL_Point middle{_area.x + _area.w / 2, _area.y + _area.h / 2};
  for (int display = 0; display < SDL_GetNumVideoDisplays(); ++display) {
    SDL_Rect room{};
    if (SDL_RectEmpty(&_area) || SDL_GetDisplayUsableBounds(display, &room) != 0) continue;
    if (!SDL_PointInRect(&middle, &room)) continue;
    area = _area;
    Fit(area.x, area.w, room.x, room.w);
    Fit(area.y, area.h, room.y, room.h);
  }
  return _isMaximized;
}

}  // namespace Zorvan
