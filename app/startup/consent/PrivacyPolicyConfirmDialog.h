#pragma once

#include "app/startup/consent/AgreementRow.h"
#include "app/ui/dialogs/BaseDialog.h"
#include "engine/ui/Text.h"

namespace Zorvan {

// Asks for the consent to the terms of service, the privacy policy and the terms of the currency.
// Only all three together count.
class PrivacyPolicyConfirmDialog : public BaseDialog<PrivacyPolicyConfirmDialog> {
 public:
  struct Argument {
    // The user has never agreed to any version.
    bool IsFirstTime = false;
  };
  struct Result {
    bool SelectOK = false;
  };

  static DialogOptions DefaultOptions() { return {.DialogType = EDialogType::Leave}; }

 protected:
  void Initialize(const Argument& argument);

 private:
  void Add(const std::string& name, LocalizedText::CatalogueText label,
           std::function<void()> onView);
  void UpdateOkButton();

  ELEMENT(Text, _message);
  ELEMENT(Text, _descriptionText);
  ELEMENT(SceneObject, _agreementList);
  ELEMENT(Text, _warningText);
  ELEMENT(Button, _cancelButton);
  ELEMENT(Button, _okButton);

  std::vector<Ref<AgreementRow>> _agreements;
};

}  // namespace Zorvan
