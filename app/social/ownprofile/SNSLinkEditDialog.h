#pragma once

#include "app/social/ownprofile/SNSLinkEditDialogItem.h"
#include "app/ui/dialogs/BaseDialog.h"
#include "app/ui/lists/LoopList.h"
#include "engine/ui/InputField.h"

namespace Zorvan {

// Lists, adds, opens and deletes the links on the user's profile. The server judges names and
// addresses, and is asked for the list again after each change.
class SNSLinkEditDialog : public BaseDialog<SNSLinkEditDialog> {
 public:
  static constexpr int MAX_REGISTER_COUNT = 6;
  // In text elements.
  static constexpr int MAX_SNS_LINK_NAME_LENGTH = 15;
  static constexpr int MAX_URL_LENGTH = 500;

  static DialogOptions DefaultOptions() {
    return {.DialogType = EDialogType::Leave, .HasPopUpAnimation = false};
  }

 protected:
  void OnCreate() override;
  void Initialize();

 private:
  Task<> UpdateSNSLinkScroll();
  void ShowCount(int count);
  void InteractableRegisterButton();
  bool IsRegistrationMax() const { return _currentRegisterCount >= MAX_REGISTER_COUNT; }

  void OnClickRegisterButton();
  Task<> RegisterAsync();
  void OnClickUnsetButton(std::int64_t externalLinkId);
  Task<> UnsetAsync(std::int64_t externalLinkId);
  void OnClickLinkButton(const std::string& url);
  static void OnClickHelpButton();

  ELEMENT(Text, _externalLinkSettingsText);
  ELEMENT(Text, _externalLinkNameText);
  ELEMENT(Text, _externalLinksText);
  ELEMENT(Button, _closeButton);
  ELEMENT(Button, _helpButton);
  ELEMENT(InputField, _snsLinkNameInputField);
  ELEMENT(InputField, _urlInputField);
  ELEMENT(Text, _registerCountText);
  ELEMENT(Button, _registerButon);
  ELEMENT(LoopList<SNSLinkEditDialogItem>, _snsLinkList);
  ELEMENT(SceneObject, _noLinks);
  ELEMENT(Text, _noLinksText);

  int _currentRegisterCount = 0;
};

}  // namespace Zorvan
