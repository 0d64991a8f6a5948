/*
 * Builds sprites that share a texture and copy its name once, so renaming the texture later does
 * not reach them.
 */
#include "engine/graphics/Sprite.h"

namespace Zorvan {

Sprite::Sprite(std::shared_ptr<Zorvan::Texture> texture)
    : _texture(std::move(texture)), _pivot{0, 0} {
  // Without a texture the area stays 0 × 0.
  if (!_texture) return;
  Name = _texture->Name;
  _area = {0, 0, float(_texture->Width()), float(_texture->Height())};
}

Sprite::Sprite(std::shared_ptr<Zorvan::Texture> texture, const Rect& area, Vector2 pivot,
               const SpriteBorder& border)
    : _texture(std::move(texture)), _area(area), _pivot(pivot), _border(border) {
  if (_texture) Name = _texture->Name;
}

}  // namespace Zorvan
