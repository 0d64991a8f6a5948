#pragma once

#include <cstdint>

#include "engine/core/Component.h"
#include "engine/core/Tween.h"
#include "engine/graphics/Color.h"
#include "engine/graphics/Rect.h"
#include "engine/ui/RectTransform.h"

namespace Zorvan {

class Painter;

// What shows on a canvas; one for an object. By itself it draws nothing and only catches touches.
class Graphic : public Component {
 public:
  Graphic();

  RectTransform* Rect() const { return RectTransform::Of(Owner()); }

  const Color& GetColor() const { return _color; }
  void SetColor(const Color& color);
  void SetAlpha(float alpha) { SetColor(_color.WithAlpha(alpha)); }

  // Touches stop here and go to the nearest handler, on this object or above it.
  bool RaycastTarget = true;
  // A narrower answer than the rectangle; the point is the rectangle's own.
  virtual bool IsHit(Vector2 point) const { return true; }

  // Asks for a new drawing; whatever changes the look must call it.
  void Redraw();
  // Into `area`, which begins at (0, 0), the rectangle's top left, y down, in canvas units.
  virtual void Draw(Painter& painter, const Zorvan::Rect& area) {}
  // What drawing may touch, shadows and overhang included.
  virtual Zorvan::Rect DrawnArea(const Zorvan::Rect& area) { return area; }
  virtual bool DrawsNothing() const { return true; }
  // True only when every pixel of the rectangle is covered fully: what lies below need not be
  // drawn.
  virtual bool IsOpaque() const { return false; }

  // What layouts give it; below 0 means no wish.
  virtual float PreferredSize(Axis axis) { return -1; }

  // A second colour on top, which controls use to show their state.
  const Color& Tint() const { return _tint; }
  void SetTint(const Color& tint);
  void FadeTint(const Color& tint, double seconds);

  std::uint64_t Version() const { return _version; }

 protected:
  Color ShownColor() const { return _color * _tint; }

 private:
  void ShowTint(const Color& tint);

  Color _color;
  Color _tint;
  Tween _tintFade;
  std::uint64_t _version = 0;
};

}  // namespace Zorvan
