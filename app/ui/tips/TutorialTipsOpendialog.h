#pragma once

#include "engine/assets/Element.h"
#include "engine/core/Component.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

namespace Zorvan {

struct TipsPage;

// The page behind a page of tips, over it.
class TutorialTipsOpendialog : public Component {
 public:
  void SetInit(const TipsPage& page, std::function<void()> onClosed);
  // Like a tap on its button.
  void Leave() { _subCloseButton->Click(); }

 private:
  ELEMENT(Text, _titleText);
  ELEMENT(Image, _tipsImage);
  ELEMENT(Text, _descriptionText);
  ELEMENT(Button, _subCloseButton);
};

}  // namespace Zorvan
