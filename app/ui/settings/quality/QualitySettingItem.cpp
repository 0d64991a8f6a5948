/*
 * Binds one row of controls to a QualitySetting. Init fills both the toggle and the dropdown but
 * shows just one of them, and a change in either goes to the setting, which the listeners hold by
 * reference, so it has to outlive them. The help button opens and closes the explanation, whose
 * life depends on the button staying selected.
 */
#include "app/ui/settings/quality/QualitySettingItem.h"

#include "app/ui/settings/quality/QualitySetting.h"
#include "app/ui/sound/Se.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/TakesBack.h"

namespace Zorvan {

void QualitySettingItem::Init(QualitySetting& setting, LocalizedText::CatalogueText title,
                              LocalizedText::CatalogueText explanation,
                              const std::vector<std::string>& options) {
  LocalizedText::Show(_nameText, title);
  LocalizedText::Show(_faqText, explanation);

  _toggle->SetActive(options.empty());
  _toggle->SetIsOnWithoutNotify(setting.Value() == 1);
  _toggle->AddClickSeEventForNonGroup(Se::Checkbox);
  _toggle->OnValueChanged.AddListener([&setting](bool isOn) { setting.SetValue(isOn ? 1 : 0); });

  _dropdown->SetActive(!options.empty());
  _dropdown->AddOptions(options);
  _dropdown->SetValueWithoutNotify(setting.Value());
  _dropdown->OnValueChanged.AddListener([&setting](int index) { setting.SetValue(index); });

  _buttonHelp->Owner()->Add<TakesBack>();
  _buttonHelp->OnClick.AddListener([this] { OnButtonHelp(); });
  // It grows upwards, over the rows that were drawn before it.
  RectTransform::Of(_popupInfo)->SetPivot({0, 0});
  RectTransform::Of(_popupInfo)->SetAnchoredPosition({28, -16});
  HidePopup();
}

void QualitySettingItem::OnButtonHelp() {
  _popupInfo->SetActive(!_popupInfo->IsActiveSelf());
  // OnEachFrame hides the popup whenever this button isn't the selected element, so it has to be
  // selected for the popup to stay.
  _buttonHelp->Select();

  const auto* popup = RectTransform::Of(_popupInfo);
  // Puts the middle of the tail under the middle of the button: a button centre at 100 in the
  // popup's own space and a tail 20 wide give 90.
  const Vector2 button = RectTransform::Of(_buttonHelp->Owner())->WorldRect().Center();
  _tail->SetAnchoredPosition({popup->ToLocal(button).value_or(Vector2()).X - _tail->Width() / 2,
                              _tail->AnchoredPosition().Y});
}

void QualitySettingItem::OnEachFrame() {
  if (EventSystem::Current().Selected() != _buttonHelp->Owner()) HidePopup();
}

}  // namespace Zorvan
