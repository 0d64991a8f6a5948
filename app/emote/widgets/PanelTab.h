#pragma once

#include <string>

#include "app/text/LocalizedText.h"
#include "engine/assets/Element.h"
#include "engine/core/SceneObject.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "engine/ui/Toggle.h"

namespace Zorvan {

// A toggle with an icon over a word, filled while it is on, and with a mark for what is new.
class PanelTab : public Toggle {
 public:
  static PanelTab* Create(std::string name, std::string icon, LocalizedText::CatalogueText caption,
                          SceneObject* parent);

  void SetCaption(LocalizedText::CatalogueText caption) {
    LocalizedText::Show(_captionText, caption);
  }
  void SetUsable(bool isUsable);
  SceneObject* GetNotification() const { return _notification; }
  void SetNotificationShowState(bool isShown) { _notification->SetActive(isShown); }

 protected:
  void ShowValue() override;

 private:
  ELEMENT(Image, _ground);
  OPTIONAL_ELEMENT(Image, _icon);
  ELEMENT(Text, _captionText);
  ELEMENT(SceneObject, _notification);
};

}  // namespace Zorvan
