#pragma once

#include <string>

#include "app/social/invite/InviteController.h"
#include "app/social/rows/UserScrollItemNewFollow.h"
#include "app/ui/dialogs/BaseDialog.h"
#include "app/ui/lists/LoopList.h"
#include "engine/ui/Button.h"
#include "engine/ui/InputField.h"

namespace Zorvan {

// Finds users by their name; a row leads to the profile, where a request is sent.
class NewFriendDialog : public BaseDialog<NewFriendDialog> {
 public:
  static DialogOptions DefaultOptions() { return {.DialogType = EDialogType::Leave}; }

  // An empty text leaves the last result on the screen.
  void SearchInput_OnEnd(const std::string& text);
  Task<> SearchCharacter();

 protected:
  void Initialize();
  bool CanCloseByBackKey() const override { return true; }
  void OnClose() override;

 private:
  void SearchAgain();

  std::string _characterName;
  double _searchedAt = 0;
  bool _isOpen = true;

  ELEMENT(Text, _addNewFriendText);
  ELEMENT(Button, _closeButton);
  ELEMENT(InputField, _searchInputField);
  ELEMENT(Button, _searchButton);
  // Stands where the results will be.
  ELEMENT(SceneObject, _beforeSearch);
  ELEMENT(Text, _userNotFoundText);
  ELEMENT(SceneObject, _results);
  ELEMENT(LoopList<UserScrollItemNewFollow>, _userScroll);
  ELEMENT(InviteController, _searchInvitePanel);
};

}  // namespace Zorvan
