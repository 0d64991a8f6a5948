#pragma once

#include "app/social/records/UserScrollData.h"
#include "app/ui/dialogs/BaseDialog.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"

namespace Zorvan {

// Offers a user's stream or profile. Only the profile leads somewhere; this dialog stays below it.
class UserLiveDialog : public BaseDialog<UserLiveDialog> {
 public:
  enum class ResultType { Live, Profile };

  struct Argument {
    UserScrollData UserData;
  };
  struct Result {
    ResultType Type = ResultType::Live;
  };

  static DialogOptions DefaultOptions() { return {.DialogType = EDialogType::Leave}; }

  void OnClickLiveButton() {}
  void OnClickProfileButton();

 protected:
  void Initialize(const Argument& argument);

 private:
  UserScrollData _data;

  ELEMENT(Text, _nameText);
  ELEMENT(Button, _liveButton);
  ELEMENT(Button, _profileButton);
  ELEMENT(Button, _closeButton);
};

}  // namespace Zorvan
