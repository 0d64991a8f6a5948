/*
 * Draws a sprite as the common quad, stretched and shifted by Place. Sprite, tint and texture area
 * are written into the properties at each Record, so changes need no call of their own.
 */
#include "engine/render/SpriteRenderer.h"

#include "engine/graphics/Sprite.h"
#include "engine/render/frame/FrameRecorder.h"

namespace Zorvan {

SpriteRenderer::SpriteRenderer() {
  const auto material = Material::Create("Unlit", "sprite");
  material->EnableKeyword(Material::AlphaBlend);
  material->EnableKeyword(Material::DoubleSided);
  material->SetFloat("_Clamp", 1);
  SetMaterial(material);
}

Matrix4 SpriteRenderer::Place() const {
  const Vector2 size = _sprite ? _sprite->NativeSize() / PixelsPerUnit : Vector2();
  // Moves the quad's middle so that the pivot falls on the object: a size of (2, 1) with the pivot
  // at (0.5, 0) gives (0, 0.5).
  const Vector2 middle = _sprite ? size * (Vector2{0.5f, 0.5f} - _sprite->Pivot()) : Vector2();
  return Owner()->LocalToWorld() * Matrix4::TRS({middle.X, middle.Y, 0}, {}, {size.X, size.Y, 1});
}

Bounds SpriteRenderer::WorldBounds() const {
  return Mesh::Quad()->LocalBounds().Transformed(Place());
}

void SpriteRenderer::Record(FrameRecorder& recorder) {
  if (!_sprite || _sprite->IsDestroyed()) return;
  const Rect& area = _sprite->Area();
  const float width = _sprite->Texture()->Width(), height = _sprite->Texture()->Height();
  Properties().SetTexture("_MainTex", _sprite->Texture());
  // Scale, then offset: an area 64 wide at 128 in a texture of 256 gives 0.25 and 0.5.
  Properties().SetVector(
      "_MainTex_ST", {area.Width / width, area.Height / height, area.X / width, area.Y / height});
  Properties().SetColor("_Color", Tint);
  recorder.AddMesh(Mesh::Quad(), Place());
}

}  // namespace Zorvan
