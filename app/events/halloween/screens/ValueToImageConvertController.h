#pragma once

#include <memory>
#include <vector>

#include "engine/assets/Element.h"
#include "engine/graphics/Sprite.h"
#include "engine/ui/Image.h"

namespace Zorvan {

// A number in pictures of its digits. The last one lies on the component's own origin, the others
// to the left of it.
class ValueToImageConvertController : public Component {
 public:
  using Digits = std::vector<std::shared_ptr<const Sprite>>;

  // The ten digits of a picture that shows them side by side; none without a picture.
  static Digits Cut(const std::shared_ptr<Texture>& picture);

  // `filling`: with at least two digits. Below 0 there is nothing to show.
  void SetValue(int value, bool filling);
  void SetTestValue(int value) { SetValue(value, false); }
  // From the next value on.
  void SetValueSprite(const Digits& digits) { _numberImageList = digits; }
  void SetImageColor(const Color& color, bool update);

  int GetShowObjectCount() const;
  // False when one of the pictures is gone.
  bool HideObjects();
  void DeleteObjects();

 private:
  Image* CreateImageBaseObject();
  void UpdateTitleObjectPos();

  Digits _numberImageList;
  std::vector<Ref<Image>> _imageList;
  Color _setImageColor = Color::White();
  float _adjustSpace = 0;

  OPTIONAL_ELEMENT(Image, _baseImage);
  // Beside the number.
  OPTIONAL_ELEMENT(SceneObject, _titleObject);
  // From digit to digit, as a part of a digit's width.
  TUNED(float, _adjustSpaceValue, 0.8f);
  TUNED(float, _titleObjectAdjustValue, 0);
};

}  // namespace Zorvan
