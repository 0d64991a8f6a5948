/*
 * Loads the picture of a banner in the background and keeps the collaboration's id beside it, by
 * which the manager picks the banner to show.
 */
#pragma once

#include "app/avatar/assembly/LoadFor.h"
#include "engine/assets/Element.h"
#include "engine/ui/Image.h"

namespace Zorvan {

// The banner of one collaboration.
class CollaboAppeal : public Component {
 public:
  std::int64_t CollaboId() const { return _collaboId; }

  void SetData(const std::string& buttonImagePath, std::int64_t collaboId) {
    _collaboId = collaboId;
    ShowAsync(buttonImagePath).Forget();
  }

 private:
  // Takes the path by value, since the coroutine may outlive the caller's string.
  Task<> ShowAsync(std::string buttonImagePath) {
    const auto banner = co_await LoadForAsync<Sprite>(Owner(), buttonImagePath, LifeToken());
    _buttonImage->SetSprite(banner);
    _buttonImage->SetPreserveAspect(true);
  }

  ELEMENT(Image, _buttonImage);
  std::int64_t _collaboId = 0;
};

}  // namespace Zorvan
