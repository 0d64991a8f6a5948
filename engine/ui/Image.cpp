/*
 * Draws a rectangle as an icon, a sprite, a gradient or a plain colour, with an optional shadow
 * below and border on top. The setters store a part of the look and ask for a redraw. DrawnArea
 * and IsOpaque describe what Draw does without drawing, so a change to Draw must be carried over
 * to them.
 */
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
  // Clamped before comparing, so 1.5 on an image that is already full causes no redraw.
  amount = std::clamp(amount, 0.f, 1.f);
  if (amount == _fill.Amount) return;
  _fill.Amount = amount;
  Redraw();
}

void Image::SetNativeSize() {
  // Without a sprite the size stays as it was.
  if (_sprite) Rect()->SetSize(_sprite->NativeSize());
}

void Image::SetIcon(std::string name) {
  if (name == _icon) return;
  _icon = std::move(name);
  Redraw();
}

void Image::SetLook(const ImageLook& look) {
  if (look == _look) return;
  _look = look;
  Redraw();
}

void Image::SetCorners(const Corners& corners) {
  _look.Corners = corners;
  Redraw();
}

void Image::SetGradient(const Color& bottom) {
  _look.Gradient = bottom;
  Redraw();
}

void Image::SetBorder(const Color& color, float width) {
  if (color == _look.BorderColor && width == _look.BorderWidth) return;
  _look.BorderColor = color;
  _look.BorderWidth = width;
  Redraw();
}

void Image::SetShadow(const ImageShadow& shadow) {
  _look.Shadow = shadow;
  Redraw();
}

void Image::Draw(Painter& painter, const Zorvan::Rect& area) {
  const Color color = ShownColor();
  const auto& [corners, gradient, borderColor, borderWidth, shadow] = _look;
  // Through a see-through sheet its own shadow would look like dirt.
  if (shadow.Tint.A > 0 && color.A >= 1) {
    // The offset counts y upwards but drawing counts it downwards, hence the minus: an offset of
    // -4 puts the shadow 4 lower.
    painter.Shadow(area.Moved({shadow.Offset.X, -shadow.Offset.Y}), shadow.Tint, shadow.Blur,
                   corners);
  }
  // The first that applies wins: an icon hides the sprite, and a sprite or a partial fill hides
  // the gradient.
  if (!_icon.empty()) {
    painter.DrawIcon(_icon, area, color);
  } else if (_sprite || _fill.Way != ImageFill::Direction::None) {
    DrawSprite(painter, area);
  } else if (gradient) {
    // ShownColor already holds the tint; the lower colour needs it too, or only the top would show
    // the state.
    painter.FillGradient(area, color, *gradient * Tint(), corners);
  } else {
    painter.Fill(area, color, corners);
  }
  if (borderWidth > 0) painter.Stroke(area, borderColor * Tint(), borderWidth, corners);
}

// A fill direction without a sprite is drawn with a white one, which takes on the image's colour.
void Image::DrawSprite(Painter& painter, const Zorvan::Rect& area) {
  static const Sprite White(Texture::White());
  const Sprite& sprite = _sprite ? *_sprite : White;
  if (sprite.IsDestroyed()) return;
  Zorvan::Rect place = area;
  // Empty sprites are left out to avoid dividing by zero. A sprite of 100 by 50 in an area of 200
  // by 200 is scaled by 2 and centred, so it begins 50 down.
  if (_preserveAspect && _sprite && sprite.NativeSize().X > 0 && sprite.NativeSize().Y > 0) {
    const Vector2 native = sprite.NativeSize();
    const Vector2 size = native * std::min(area.Width / native.X, area.Height / native.Y);
    const Vector2 corner = area.Center() - size / 2;
    place = {corner.X, corner.Y, size.X, size.Y};
  }
  const bool isRound = _look.Corners != Corners();
  // The clip is kept between Push and Pop, so it does not cut off the border drawn afterwards.
  if (isRound) {
    painter.Push();
    painter.Clip(place, _look.Corners);
  }
  painter.Draw(sprite, place, ShownColor(), _stretch, _fill);
  if (isRound) painter.Pop();
}

Zorvan::Rect Image::DrawnArea(const Zorvan::Rect& area) {
  const ImageShadow& shadow = _look.Shadow;
  // A see-through colour makes Draw skip the shadow, but it is still counted here; the area is
  // then only larger than needed.
  if (shadow.Tint.A <= 0) return area;
  return area.Union(area.Moved({shadow.Offset.X, -shadow.Offset.Y}).Grown(shadow.Blur));
}

bool Image::IsOpaque() const {
  // A sprite, icon, gradient, partial fill or rounded corner may leave pixels uncovered, so only a
  // plain, full rectangle qualifies.
  return !_sprite && _icon.empty() && _fill.Way == ImageFill::Direction::None && !_look.Gradient &&
         ShownColor().A >= 1 && _look.Corners == Corners();
}

float Image::PreferredSize(Axis axis) {
  // An image that was given a size keeps it.
  if (!_sprite || Rect()->HasGivenSize()) return -1;
  return axis == Axis::Horizontal ? _sprite->NativeSize().X : _sprite->NativeSize().Y;
}

}  // namespace Zorvan
