#include "engine/ui/Image.h"

#include <algorithm>

#include "engine/core/SceneObject.h"
#include "engine/graphics/Sprite.h"

namespace Zorvan {

void Image::SetSprite(std::shared_ptr<const Sprite> sprite) {
  if (sprite == _sprite) return;
  _sprite = std::move(sprite);
  Redraw();
}

void Image::SetStretch(SpriteStretch stretch) {
  _stretch = stretch;
  Redraw();
}

void Image::SetPreserveAspect(bool preserve) {
  _preserveAspect = preserve;
  Redraw();
}

void Image::SetFill(const ImageFill& fill) {
  _fill = fill;
  Redraw();
}

void Image::SetFillAmount(float amount) {
  amount = std::clamp(amount, 0.f, 1.f);
  if (amount == _fill.Amount) return;
  _fill.Amount = amount;
  Redraw();
}

void Image::SetNativeSize() {
  if (_sprite) Rect()->SetSize(_sprite->NativeSize());
}

void Image::SetIcon(std::string name) {
  if (name == _icon) return;
  _icon = std::move(name);
  Redraw();
}

void Image::SetCorners(const Corners& corners) {
  _corners = corners;
  Redraw();
}

void Image::SetGradient(const Color& bottom) {
  _gradient = bottom;
  _hasGradient = true;
  Redraw();
}

void Image::SetBorder(const Color& color, float width) {
  if (color == _borderColor && width == _borderWidth) return;
  _borderColor = color;
  _borderWidth = width;
  Redraw();
}

void Image::SetShadow(const ImageShadow& shadow) {
  _shadow = shadow;
  Redraw();
}

void Image::Draw(Painter& painter, const Zorvan::Rect& area) {
  const Color color = ShownColor();
  // Through a see-through sheet its own shadow would look like dirt.
  if (_shadow.Tint.A > 0 && color.A >= 1) {
    painter.Shadow(area.Moved({_shadow.Offset.X, -_shadow.Offset.Y}), _shadow.Tint, _shadow.Blur,
                   _corners);
  }
  if (!_icon.empty()) {
    painter.DrawIcon(_icon, area, color);
  } else if (_sprite || _fill.Way != ImageFill::Direction::None) {
    DrawSprite(painter, area);
  } else if (_hasGradient) {
    painter.FillGradient(area, color, _gradient * Tint(), _corners);
  } else {
    painter.Fill(area, color, _corners);
  }
  if (_borderWidth > 0) painter.Stroke(area, _borderColor * Tint(), _borderWidth, _corners);
}

void Image::DrawSprite(Painter& painter, const Zorvan::Rect& area) {
  static const Sprite White(Texture::White());
  const Sprite& sprite = _sprite ? *_sprite : White;
  if (sprite.IsDestroyed()) return;
  Zorvan::Rect place = area;
  if (_preserveAspect && _sprite && sprite.NativeSize().X > 0 && sprite.NativeSize().Y > 0) {
    const Vector2 native = sprite.NativeSize();
    const Vector2 size = native * std::min(area.Width / native.X, area.Height / native.Y);
    const Vector2 corner = area.Center() - size / 2;
    place = {corner.X, corner.Y, size.X, size.Y};
  }
  const bool isRound = _corners != Corners();
  if (isRound) {
    painter.Push();
    painter.Clip(place, _corners);
  }
  painter.Draw(sprite, place, ShownColor(), _stretch, _fill);
  if (isRound) painter.Pop();
}

Zorvan::Rect Image::DrawnArea(const Zorvan::Rect& area) {
  if (_shadow.Tint.A <= 0) return area;
  return area.Union(area.Moved({_shadow.Offset.X, -_shadow.Offset.Y}).Grown(_shadow.Blur));
}

bool Image::IsOpaque() const {
  return !_sprite && _icon.empty() && _fill.Way == ImageFill::Direction::None && !_hasGradient &&
         ShownColor().A >= 1 && _corners == Corners();
}

float Image::PreferredSize(Axis axis) {
  // An image that was given a size keeps it.
  if (!_sprite || Rect()->HasGivenSize()) return -1;
  return axis == Axis::Horizontal ? _sprite->NativeSize().X : _sprite->NativeSize().Y;
}

}  // namespace Zorvan
