#pragma once

#include <vector>

struct _SDL_GameController;
union SDL_Event;

namespace Zorvan {

// The gamepads that are plugged in, as one: its sticks, and B as the back key.
class Gamepads {
 public:
  Gamepads();
  ~Gamepads();
  Gamepads(const Gamepads&) = delete;

  // Feeds the current app's input; other events are left alone.
  void Handle(const SDL_Event& event);

 private:
  void FeedSticks() const;

  std::vector<_SDL_GameController*> _pads;
  bool _isAvailable;
};

}  // namespace Zorvan
