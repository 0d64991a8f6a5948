#pragma once

#include <string>

#include "engine/graphics/Vector2.h"
#include "engine/render/Renderer.h"
#include "engine/render/frame/PixelShare.h"
#include "engine/text/TextStyle.h"

namespace Zorvan {

// A text that stands in the world, centred on its object and read from -z. It shows as it is
// written, without tags. Its material has the shader "Text": "_FaceColor" and "_GlowColor".
//   auto* label = SceneObject::Create("label", portal)->Add<WorldText>();
//   label->FontSize = 0.3f;  label->SetText("Minamo Plaza");
//   label->OwnMaterial()->SetColor("_GlowColor", Color::Rgb(0x66ccff));
class WorldText final : public Renderer {
 public:
  WorldText();

  const std::string& GetText() const { return _text; }
  void SetText(std::string text) { _text = std::move(text); }

  // Metres.
  float FontSize = 0.25f;
  // Lines are wrapped at this width; 0 is none.
  float MaxWidth = 0;
  FontWeight Weight = FontWeight::Bold;
  HorizontalAlignment Alignment = HorizontalAlignment::Center;
  bool RichText = false;

  // Of the text as it is laid out, in the object's units.
  Vector2 Size() const;
  Bounds WorldBounds() const override;

 private:
  struct Content {
    std::string Text;
    float Width = 0;
    FontWeight Weight = FontWeight::Bold;
    HorizontalAlignment Alignment = HorizontalAlignment::Center;
    bool RichText = false;

    bool operator==(const Content&) const = default;
  };

  void Record(FrameRecorder& recorder) override;
  void Measure() const;
  TextStyle Style() const;
  Matrix4 Place() const;

  std::string _text;
  mutable Content _measured;
  mutable Vector2 _pixels;
  mutable bool _isPainted = false;
  PixelShare _share;
};

}  // namespace Zorvan
