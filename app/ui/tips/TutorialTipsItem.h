#pragma once

#include <functional>

#include "engine/assets/Element.h"
#include "engine/core/Component.h"
#include "engine/core/SceneObject.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

namespace Zorvan {

struct TipsPage;

// The card of one page of tips.
class TutorialTipsItem : public Component {
 public:
  // The button that leads to the page behind this one was tapped.
  std::function<void()> OnOpenSubPage;

  void SetTextData(const TipsPage& page, bool isKaraoke);
  // Where the row of dots belongs under this page.
  float DotRowY() const { return _dotRowY; }

 protected:
  void OnCreate() override;

 private:
  void Arrange(const TipsPage& page, bool isKaraoke);

  float _dotRowY = 0;

  ELEMENT(Image, _panelImage);
  ELEMENT(Image, _speechBalloon);
  ELEMENT(Text, _largeTitleText);
  ELEMENT(Image, _iconImage);
  ELEMENT(Text, _titleText);
  ELEMENT(Image, _tipsImage);
  ELEMENT(Text, _descriptionText);
  ELEMENT(Button, _subPageButton);
  ELEMENT(Button, _faqButton);
};

}  // namespace Zorvan
