#pragma once

#include <memory>
#include <string>

#include "engine/graphics/Rect.h"
#include "engine/graphics/Texture.h"

namespace Zorvan {

/// Widths of the edges that keep their size when a sprite is stretched.
struct SpriteBorder {
  float Left = 0;
  float Top = 0;
  float Right = 0;
  float Bottom = 0;

  bool operator==(const SpriteBorder&) const = default;
  bool IsEmpty() const { return *this == SpriteBorder{}; }
};

/// A part of a texture, ready to be shown.
class Sprite {
 public:
  /// The whole texture, pivot at its lower left corner; named like the texture.
  explicit Sprite(std::shared_ptr<Zorvan::Texture> texture);
  /// `area` in the texture's pixels from its lower left corner, `pivot` from 0 to 1 within it.
  Sprite(std::shared_ptr<Zorvan::Texture> texture, const Rect& area, Vector2 pivot = {0.5f, 0.5f},
         const SpriteBorder& border = {});

  std::string Name;

  const std::shared_ptr<Zorvan::Texture>& Texture() const { return _texture; }
  const Rect& Area() const { return _area; }
  Vector2 Pivot() const { return _pivot; }
  const SpriteBorder& Border() const { return _border; }
  Vector2 NativeSize() const { return _area.Size(); }

  /// Lets go of the texture without destroying it; the sprite draws nothing from then on.
  void Destroy() { _texture = nullptr; }
  bool IsDestroyed() const { return !IsUsable(_texture); }

 private:
  std::shared_ptr<Zorvan::Texture> _texture;
  Rect _area;
  Vector2 _pivot;
  SpriteBorder _border;
};

}  // namespace Zorvan
