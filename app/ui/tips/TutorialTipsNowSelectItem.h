#pragma once

#include <memory>

#include "engine/ui/Image.h"

namespace Zorvan {

// The dot of one page of tips.
class TutorialTipsNowSelectItem : public Component {
 public:
  // Without sprites it is a plain dot.
  void SetShowSprite(std::shared_ptr<const Sprite> sprite) { _showSprite = std::move(sprite); }
  void SetHideSprite(std::shared_ptr<const Sprite> sprite) { _hideSprite = std::move(sprite); }

  void IsShowState(bool selected) {
    auto* image = Get<Image>();
    image->SetColor(Color::White().WithAlpha(selected ? 1 : 0.5f));
    image->SetSprite(selected ? _showSprite : _hideSprite);
  }

 private:
  std::shared_ptr<const Sprite> _showSprite, _hideSprite;
};

}  // namespace Zorvan
