#pragma once

#include <memory>
#include <optional>
#include <string>

#include "engine/graphics/Painter.h"
#include "engine/ui/Graphic.h"

namespace Zorvan {

struct ImageShadow {
  Color Tint = Color::Clear();
  float Blur = 0;
  Vector2 Offset;  // y up

  bool operator==(const ImageShadow&) const = default;
};

// How an image is dressed, whatever it shows.
struct ImageLook {
  Zorvan::Corners Corners;
  // The colour runs to this one at the bottom.
  std::optional<Color> Gradient;
  Color BorderColor;
  float BorderWidth = 0;
  ImageShadow Shadow;

  bool operator==(const ImageLook&) const = default;
};

// A sprite, an icon or, with neither, a filled rectangle; its corners may be round.
class Image : public Graphic {
 public:
  const std::shared_ptr<const Sprite>& GetSprite() const { return _sprite; }
  void SetSprite(std::shared_ptr<const Sprite> sprite);
  void SetStretch(SpriteStretch stretch);
  void SetPreserveAspect(bool preserve);
  const ImageFill& Fill() const { return _fill; }
  void SetFill(const ImageFill& fill);
  float FillAmount() const { return _fill.Amount; }
  void SetFillAmount(float amount);
  // Takes the sprite's own size.
  void SetNativeSize();

  // A built-in icon in the image's colour.
  const std::string& Icon() const { return _icon; }
  void SetIcon(std::string name);

  const ImageLook& Look() const { return _look; }
  void SetLook(const ImageLook& look);
  void SetCorners(const Corners& corners);
  void SetGradient(const Color& bottom);
  void SetBorder(const Color& color, float width);
  void SetShadow(const ImageShadow& shadow);

  void Draw(Painter& painter, const Zorvan::Rect& area) override;
  Zorvan::Rect DrawnArea(const Zorvan::Rect& area) override;
  bool DrawsNothing() const override { return false; }
  bool IsOpaque() const override;
  float PreferredSize(Axis axis) override;

 private:
  void DrawSprite(Painter& painter, const Zorvan::Rect& area);

  std::shared_ptr<const Sprite> _sprite;
  SpriteStretch _stretch = SpriteStretch::Simple;
  bool _preserveAspect = false;
  ImageFill _fill;
  std::string _icon;
  ImageLook _look;
};

}  // namespace Zorvan
