#pragma once

#include "app/text/LocalizedText.h"
#include "engine/assets/Element.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "engine/ui/Theme.h"
#include "engine/ui/Toggle.h"

namespace Zorvan {

// The heading of one of the editor's lists.
class RoomEditorTab : public Toggle {
 public:
  void SetLook(std::string icon, LocalizedText::CatalogueText caption) {
    _icon->SetIcon(std::move(icon));
    LocalizedText::Show(_captionText, caption);
    ShowValue();
  }
  // Its look is all in its template.
  void BuildParts() override { Owner()->GetOrAdd<Graphic>(); }

 protected:
  void ShowValue() override {
    const Color ink = IsOn() ? Theme::Current().Accent : Theme::Current().InkSoft;
    _ground->SetActive(IsOn());
    _icon->SetColor(ink);
    _captionText->SetColor(ink);
  }

 private:
  ELEMENT(SceneObject, _ground);
  ELEMENT(Image, _icon);
  ELEMENT(Text, _captionText);
};

}  // namespace Zorvan
