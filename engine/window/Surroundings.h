#pragma once

#include <SDL_rect.h>

#include <array>

struct SDL_Renderer;
struct SDL_Texture;

namespace Zorvan {

class Painter;
class Texture;

// What lies beside an upright screen in a wide window: its own colours, soft and darker.
class Surroundings {
 public:
  explicit Surroundings(SDL_Renderer* renderer);

  // Around `place`, from the picture that is shown there. The world may be none.
  void Draw(const Painter& canvases, const Texture* world, const SDL_Rect& place);
  // The picture fills the window.
  void Cover() { _place = {}; }

 private:
  static constexpr int Cells = 9;
  struct Tone {
    float R = 0, G = 0, B = 0;
  };

  // They follow the picture slowly.
  void TakeTones(const Painter& canvases, const Texture* world);
  void Upload();

  SDL_Renderer* _renderer;
  SDL_Texture* _texture = nullptr;
  SDL_Rect _place{};
  std::array<Tone, Cells * Cells> _tones;
  int _frames = 0;
  bool _staysOnWindow;
};

}  // namespace Zorvan
