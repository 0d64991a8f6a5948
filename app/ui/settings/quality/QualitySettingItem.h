#pragma once

#include "app/text/LocalizedText.h"
#include "engine/assets/Element.h"
#include "engine/ui/Button.h"
#include "engine/ui/Dropdown.h"
#include "engine/ui/Text.h"
#include "engine/ui/Toggle.h"

namespace Zorvan {

class QualitySetting;

// A row of the quality page: a switch or a choice, and a button that explains it.
class QualitySettingItem : public Component {
 public:
  // Without options it is a switch.
  void Init(QualitySetting& setting, LocalizedText::CatalogueText title,
            LocalizedText::CatalogueText explanation, const std::vector<std::string>& options);
  void OnButtonHelp();
  void HidePopup() { _popupInfo->SetActive(false); }

 protected:
  // The explanation goes as soon as something else is touched.
  void OnEachFrame() override;

 private:
  ELEMENT(Text, _nameText);
  ELEMENT(Toggle, _toggle);
  ELEMENT(Dropdown, _dropdown);
  ELEMENT(Button, _buttonHelp);
  ELEMENT(SceneObject, _popupInfo);
  ELEMENT(RectTransform, _tail);
  ELEMENT(Text, _faqText);
};

}  // namespace Zorvan
