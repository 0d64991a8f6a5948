#pragma once

#include <vector>

struct _SDL_GameController;
struct _SDL_Joystick;
union SDL_Event;

namespace Zorvan {

// The gamepads that are plugged in, as one: its sticks, its cross, and B as the back key. So are
// plain joysticks.
class Gamepads {
 public:
  Gamepads();
  ~Gamepads();
  Gamepads(const Gamepads&) = delete;

  // Feeds the current app's input; other events are left alone.
  void Handle(const SDL_Event& event);

 private:
  void OpenJoystick(int device);
  void DropUnplugged();
  void FeedSticks() const;

  std::vector<_SDL_GameController*> _pads;
  std::vector<_SDL_Joystick*> _joysticks;
  bool _isAvailable;
};

}  // namespace Zorvan
