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

  // Behind all canvases; what the 3D world draws shows through a clear one.
  void SetBackground(const Color& color);
  void SetLive(bool isLive) { _isLive = isLive; }

  // The picture as it is now.
  Painter& Update();
  // Where it has changed since the last call, y down.
  std::vector<Rect> TakeChanges();
  void SavePng(const std::string& path);

  // One rectangle with all below it, alone, as large as it is on the canvas.
  static std::shared_ptr<Texture> Capture(RectTransform* rect, int width = 0, int height = 0);

 private:
  struct State;
  std::unique_ptr<State> _state;
  bool _isLive = false;
};

}  // namespace Zorvan
