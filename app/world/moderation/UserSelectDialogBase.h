/*
 * Keeps the complete list of users for a dialog and lets its confirm button work only while one of
 * them is ticked. A derived class calls SetUpUsers first, then AddUser for its users and
 * RefreshList to show them. Filtering works on copies that share their ticks with the stored rows,
 * so a tick in the visible list reaches the button and SelectedUsers.
 */
#pragma once

#include <algorithm>

#include "app/realtime/RealtimeTexts.h"
#include "app/ui/global/GlobalUIManager.h"
#include "app/world/moderation/ModeratorSearchDialog.h"
#include "app/world/moderation/UserInfoScrollItemObject.h"

namespace Zorvan {

// Users to tick, and a button that works while somebody is ticked.
template <class T>
class UserSelectDialogBase : public ModeratorSearchDialog<T> {
 public:
  static DialogOptions DefaultOptions() {
    DialogOptions options = ModeratorSearchDialog<T>::DefaultOptions();
    options.Template = "UserSelectDialog";
    return options;
  }

 protected:
  using User = UserInfoScrollItemDataBase;

  virtual void OnConfirmButtonClicked() = 0;

  void SetUpUsers(std::string title, std::string confirmLabel) {
    this->SetUpSearch(std::move(title), Texts::SearchWordByUserInfoText());
    _confirmButton->SetLabel(std::move(confirmLabel));
    _confirmButton->AddClickWithAnimation([this] { OnConfirmButtonClicked(); }, Se::Ok);
    // No users have been added yet, so this switches the button off.
    OnUserItemSelectedChanged();
  }
  // Does not redraw; the caller follows with RefreshList. The parameter shares its tick with the
  // stored copy, so watching it watches both.
  void AddUser(User user) {
    _users.push_back(user);
    user.IsSelectedObservable().Subscribe(this, [this] { OnUserItemSelectedChanged(); });
  }
  // The visible rows stay until the next RefreshList; only the button reacts at once.
  void ClearUsers() {
    _users.clear();
    OnUserItemSelectedChanged();
  }
  std::vector<User> SelectedUsers() const {
    std::vector<User> users = _users;
    std::erase_if(users, [](const User& user) { return !user.IsSelected(); });
    return users;
  }

  void RefreshList() override {
    std::vector<User> shown = _users;
    std::erase_if(shown, [this](const User& user) { return !user.IsMatch(this->Keyword()); });
    _userInfoLoopList->Refill(std::move(shown));
  }
  void OnClose() override {
    // The base has to run, as it cancels the loads still under way.
    ModeratorSearchDialog<T>::OnClose();
    GlobalUIManager::Current().TryApplyForceLandscapeAsync().Forget();
  }

 private:
  void OnUserItemSelectedChanged() {
    _confirmButton->SetInteractable(std::ranges::any_of(_users, &User::IsSelected));
  }

  std::vector<User> _users;

  ELEMENT(UserInfoLoopList, _userInfoLoopList);
  ELEMENT(Button, _confirmButton);
};

}  // namespace Zorvan
