#include "engine/ui/Graphic.h"

#include "engine/core/AppStatic.h"
#include "engine/core/SceneObject.h"

namespace Zorvan {

Graphic::Graphic() {
  Redraw();
}

// No two looks of an app share a number, so a picture can tell them apart.
void Graphic::Redraw() {
  static AppStatic<std::uint64_t> latest;
  _version = ++*latest;
}

void Graphic::SetColor(const Color& color) {
  if (color == _color) return;
  _color = color;
  Redraw();
}

void Graphic::SetTint(const Color& tint) {
  _tintFade.Stop();
  ShowTint(tint);
}

void Graphic::ShowTint(const Color& tint) {
  if (tint == _tint) return;
  _tint = tint;
  Redraw();
}

void Graphic::FadeTint(const Color& tint, double seconds) {
  _tintFade.Stop();
  _tintFade =
      Animate(this, seconds,
              [this, from = _tint, tint](float way) { ShowTint(Color::Lerp(from, tint, way)); },
              {.Ease = Ease::Linear, .Clock = TimeKind::Unscaled});
}

}  // namespace Zorvan
