/*
 * Draws a number as a row of digit images. Cut makes the ten sprites, SetValueSprite stores them,
 * and SetValue hides all images, then shows and places as many as the number has digits. Images
 * are kept in `_imageList` from value to value and only added when a longer number comes.
 */
#include "app/events/halloween/screens/ValueToImageConvertController.h"

#include <algorithm>
#include <string>

namespace Zorvan {

ValueToImageConvertController::Digits ValueToImageConvertController::Cut(
    const std::shared_ptr<Texture>& picture) {
  Digits digits;
  if (!IsUsable(picture)) return digits;
  // Ten equal columns: a picture 640 wide gives 64 each, so digit 3 starts at 192. The index in
  // the list is the digit itself.
  const float width = picture->Width() / 10.f;
  for (int i = 0; i < 10; ++i) {
    const Rect area{i * width, 0, width, static_cast<float>(picture->Height())};
    digits.push_back(std::make_shared<Sprite>(picture, area));
  }
  return digits;
}

void ValueToImageConvertController::SetValue(int value, bool filling) {
  // Hiding comes first, so a negative value or fewer than ten sprites leaves the number blank
  // instead of showing the old one.
  if (!HideObjects() || _numberImageList.size() < 10 || value < 0) return;
  std::string text = std::to_string(value);
  // 7 becomes "07" and 0 becomes "00"; 12 stays as it is.
  if (filling && text.size() < 2) text.insert(0, "0");

  if (!_baseImage) _baseImage.Set(CreateImageBaseObject());
  if (_imageList.empty()) _imageList.emplace_back(_baseImage.Get());
  // With sprites 50 wide and a factor of 0.8 the step is -40, so the digits of 123 lie at -80, -40
  // and 0.
  _adjustSpace = -_numberImageList[0]->NativeSize().X * _adjustSpaceValue;
  while (_imageList.size() < text.size()) _imageList.emplace_back(CreateImageBaseObject());

  // Index 0 is the leftmost digit. Images beyond the text's length stay hidden.
  for (std::size_t i = 0; i < text.size(); ++i) {
    Image& image = *_imageList[i];
    image.SetActive(true);
    const float place = _adjustSpace * static_cast<float>(text.size() - 1 - i);
    image.Owner()->SetLocalPosition({place, 0, 0});
    image.SetSprite(_numberImageList[text[i] - '0']);
    image.SetNativeSize();
    image.SetColor(_setImageColor);
  }
  UpdateTitleObjectPos();
}

Image* ValueToImageConvertController::CreateImageBaseObject() {
  SceneObject* parent = _baseImage ? _baseImage->Owner()->Parent() : Owner();
  auto* image = CreateUi("digit", parent)->Add<Image>();
  image->RaycastTarget = false;
  return image;
}

// Reads the first image, so it may only run once SetValue has filled the list.
void ValueToImageConvertController::UpdateTitleObjectPos() {
  if (!_titleObject) return;
  Vector3 place = _titleObject->LocalPosition();
  place.X = _imageList[0]->Owner()->LocalPosition().X + _imageList[0]->Rect()->Width() +
            _titleObjectAdjustValue;
  _titleObject->SetLocalPosition(place);
}

void ValueToImageConvertController::SetImageColor(const Color& color, bool update) {
  if (color == _setImageColor) return;
  _setImageColor = color;
  // Without `update` the images keep their old colour until SetValue next shows them.
  if (!update) return;
  for (const Ref<Image>& image : _imageList) {
    if (image) image->SetColor(color);
  }
}

int ValueToImageConvertController::GetShowObjectCount() const {
  return static_cast<int>(std::ranges::count_if(
      _imageList, [](const Ref<Image>& image) { return image && image->Owner()->IsActiveSelf(); }));
}

bool ValueToImageConvertController::HideObjects() {
  for (const Ref<Image>& image : _imageList) {
    if (!image) return false;
    image->SetActive(false);
  }
  return true;
}

void ValueToImageConvertController::DeleteObjects() {
  // The list is emptied before the first object is destroyed.
  for (const Ref<Image>& image : std::exchange(_imageList, {})) {
    if (image) Destroy(image->Owner());
  }
}

}  // namespace Zorvan
