#pragma once

#include "app/text/LocalizedText.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/dialogs/BaseDialog.h"
#include "app/ui/sound/Se.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"

namespace Zorvan {

// A collaboration's picture, large.
class CollaboAppealDialog : public BaseDialog<CollaboAppealDialog> {
 public:
  struct Argument {
    std::shared_ptr<const Sprite> appealSprite;
  };
  struct Result {
    bool IsOk = false;
  };

 protected:
  void Initialize(const Argument& argument) {
    if (argument.appealSprite) _appealImage->SetSprite(argument.appealSprite);
    _appealImage->SetPreserveAspect(true);
    LocalizedText::Show(_okButton->Label(), Texts::OKText);
    _okButton->AddClickWithAnimation([this] { CloseWith({.IsOk = true}); }, Se::Ok);
  }
  bool CanCloseByBackKey() const override { return true; }

 private:
  ELEMENT(Image, _appealImage);
  ELEMENT(Button, _okButton);
};

}  // namespace Zorvan
