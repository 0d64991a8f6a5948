#pragma once

#include "app/text/LocalizedTextList.h"
#include "app/text/UserLanguage.h"
#include "engine/ui/Text.h"

namespace Zorvan {

// Keeps the two buttons of the cropping screen in the user's language.
class ImageCropperTextLocalizer : public Component {
 public:
  ImageCropperTextLocalizer(Text* cancelButtonText, Text* oKButtonText)
      : _cancelButtonText(cancelButtonText), _oKButtonText(oKButtonText) {}

  void UpdateLocalizedTexts() {
    _cancelButtonText->SetText(Texts::CancelText());
    _oKButtonText->SetText(Texts::AdoptionText());
  }

 protected:
  void OnFirstFrame() override {
    UserLanguage().Subscribe(this, [this](SystemLanguage) { UpdateLocalizedTexts(); });
  }

 private:
  Ref<Text> _cancelButtonText;
  Ref<Text> _oKButtonText;
};

}  // namespace Zorvan
