#pragma once

#include "engine/render/Renderer.h"

namespace Zorvan {

class Sprite;

// A sprite in the world, with its pivot on the object and read from -z; no light changes it.
//   auto* digit = object->Add<SpriteRenderer>();
//   digit->SetSprite(digits[7]);
//   digit->Tint = Color::Rgb(0x7cffb0);
class SpriteRenderer final : public Renderer {
 public:
  SpriteRenderer();

  const std::shared_ptr<const Sprite>& GetSprite() const { return _sprite; }
  void SetSprite(std::shared_ptr<const Sprite> sprite) { _sprite = std::move(sprite); }

  Color Tint;
  float PixelsPerUnit = 100;

  Bounds WorldBounds() const override;

 private:
  void Record(FrameRecorder& recorder) override;
  Matrix4 Place() const;

  std::shared_ptr<const Sprite> _sprite;
};

}  // namespace Zorvan
