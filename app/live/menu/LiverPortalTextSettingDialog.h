#pragma once

#include "app/ui/dialogs/BaseDialog.h"
#include "engine/ui/Button.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Text.h"

namespace Zorvan {

// The name of the stream, which stands at the door of the performer's room.
class LiverPortalTextSettingDialog : public BaseDialog<LiverPortalTextSettingDialog> {
 public:
  static constexpr int MaxLength = 26;

  static DialogOptions DefaultOptions() {
    return {.DialogType = EDialogType::Leave, .HasPopUpAnimation = false};
  }

 protected:
  void OnCreate() override;
  void Initialize() { LoadAsync().Forget(); }
  bool CanCloseByBackKey() const override { return true; }

 private:
  Task<> LoadAsync();
  void UpdateTextLengthDisplay(const std::string& text);
  // Shows the text as the door will break it.
  Task<> OnEditEndPortalTextValue(std::string text);
  void OnClickDecideButton();
  Task<> SaveAsync();

  ELEMENT(Text, _titleText);
  ELEMENT(InputField, _portalTextInput);
  ELEMENT(Text, _portalTextAmountText);
  ELEMENT(Text, _warningText);
  ELEMENT(Text, _helpText);
  ELEMENT(Button, _closeButton);
  ELEMENT(Button, _decideButton);
};

}  // namespace Zorvan
