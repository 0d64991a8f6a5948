#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/graphics/Color.h"
#include "engine/graphics/Painter.h"
#include "engine/graphics/Rect.h"

namespace Zorvan {

class Texture;
class RectTransform;

// All canvases as one picture, of which only what has changed is drawn anew. It is drawn in every
// frame while a window shows it, else when somebody asks for it.
class ScreenPicture {
 public:
  ScreenPicture();
  ~ScreenPicture();
  static ScreenPicture& Current();

  // Behind all canvases, unless a camera shows the world there.
  void SetBackground(const Color& color);
  void SetLive(bool isLive) { _isLive = isLive; }

  // The canvases as they are now; transparent where the world shows.
  Painter& Update();
  // Where it has changed since the last call, y down.
  std::vector<Rect> TakeChanges();
  // Whether a camera draws to the screen and the last update left room for it.
  bool ShowsWorld() const;
  // All that the user sees: the canvases over the world.
  std::shared_ptr<Texture> Take();
  void SavePng(const std::string& path);

  // One rectangle with all below it, alone, as large as it is on the canvas.
  static std::shared_ptr<Texture> Capture(RectTransform* rect, int width = 0, int height = 0);

 private:
  struct State;
  std::unique_ptr<State> _state;
  bool _isLive = false;
};

}  // namespace Zorvan
