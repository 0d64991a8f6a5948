#pragma once

#include <map>

#include "engine/input/Input.h"

struct SDL_KeyboardEvent;

namespace Zorvan {

// The keys of the desktop as the app knows them. Who types means what is written on a key. Who
// walks means its place: W, A, S and D lie together on every keyboard, whatever they write.
class WindowKeys {
 public:
  static Key Labelled(const SDL_KeyboardEvent& event);

  void Feed(const SDL_KeyboardEvent& event);

 private:
  // By their places, what each of them went down as.
  std::map<int, Key> _held;
};

}  // namespace Zorvan
