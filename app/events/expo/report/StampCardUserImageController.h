#pragma once

#include <memory>

#include "engine/assets/Element.h"
#include "engine/core/Stream.h"
#include "engine/core/Task.h"
#include "engine/graphics/Sprite.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"

namespace Zorvan {

// A place for one of the user's pictures. Its button lets them choose one from the album and cut
// it to a square.
class StampCardUserImageController : public Component {
 public:
  using Picture = std::shared_ptr<const Sprite>;
  static constexpr int USER_IMAGE_WIDTH = 304, USER_IMAGE_HEIGHT = 304;

  // None until there is one; it never goes back to none.
  const Picture& UserImageSprite() const { return _userImageSprite.Value(); }
  ObservableValue<Picture>& UserImageSpriteObservable() { return _userImageSprite; }

  // Whether the user can choose here.
  void SetInteractable(bool isInteractable) { _selectButton->SetActive(isInteractable); }
  // None changes nothing.
  void SetImage(Picture sprite);

 protected:
  void OnCreate() override;

 private:
  Task<> SelectUserImageAsync();

  ObservableValue<Picture> _userImageSprite;

  ELEMENT(Image, _image);
  ELEMENT(Button, _selectButton);
};

}  // namespace Zorvan
